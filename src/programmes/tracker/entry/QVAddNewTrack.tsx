import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { addPhrLabResults } from '#/core/endpoints/health';
import type { PhrPerson } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { areMeasuresMeant } from '#/phr/shared/areMeasuresMeant';
import { measureRange } from '#/phr/shared/measures';
import { otherName } from '#/phr/shared/shortName';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { readingMeaning } from '#/programmes/shared/readingMeaning';
import { onceBackFromDoctor, tellDanger } from '#/programmes/shared/tellDanger';
import { isBloodPressure } from '#/programmes/shared/trackers';
import { askCondition, settleReading } from '#/programmes/shared/typedReading';
import { isWeight, recordWeight } from '#/programmes/shared/weight';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showToast } from '#/ui/overlays/toast';
import { announce } from '#/ui/text/announcements';
import { dayText } from '#/ui/text/dayText';
import { leftToRight } from '#/ui/text/leftToRight';
import { look } from '../look';
import { getPages, type ReadingQuery } from '../readings';
import type { EntryParams, TypedEntry } from './entryParams';
import { QVHypertensionNumeric, QVNumericTrackWithStatus } from './inputs';

/** Takes one reading of one person. */
export function QVAddNewTrack({ navigation, route }: ScreenProps<EntryParams>) {
  const { phrId, qvo_lab_id, unit, fromChat, onComplete, stopLoader } = route.params;
  const person = usePerson(phrId);
  const labToShow = withOwnLimits(route.params.labToShow, person);
  const isPressure = isBloodPressure(qvo_lab_id);
  const Input = isPressure ? QVHypertensionNumeric : QVNumericTrackWithStatus;

  useBlueBar(navigation, t('trackers'), () => {
    if (fromChat) stopLoader?.();
    navigation.goBack();
  });
  usePersonTitle(navigation, t('trackers'), phrId);

  const empty: TypedEntry = { value: '', diastolic: '', tag_id: '', day: '' };
  const { draft, change, drop, writtenAt } = useFormDraft('reading', `${phrId}/${qvo_lab_id}`, empty);
  const entry = { ...draft, day: draft.day || isoDay(writtenAt) };
  /** A condition that is chosen after midnight leaves the number its day. */
  const note = (fields: Partial<TypedEntry>) =>
    change('tag_id' in fields && entry.day !== isoDay() ? { day: entry.day, ...fields } : fields);

  const [save, isSaving] = useAction(async () => {
    const { value, diastolic } = entry;
    const typed = isPressure ? `${value}/${diastolic}` : value;
    const result = await settleReading(typed, { ...labToShow, qvo_lab_id, unit });
    if (!result) return;
    if (person && isWeight(labToShow) && !(await areMeasuresMeant(person, { weight: result }))) return;
    const measured = { qvo_lab_id, unit, result, lab_date: entry.day };
    const onceBack = onceBackFromDoctor();
    const isDanger = await tellDanger(phrId, measured, person);
    if (isDanger === undefined) return;
    const tags = isPressure || entry.tag_id ? [] : (labToShow.conditionTags ?? []);
    const condition = await askCondition(tags, isDanger);
    if (!condition) return;
    const { tag_id = entry.tag_id } = condition;
    const reading = isPressure ? measured : { ...measured, condition_tag_id: tag_id };
    const response = await addPhrLabResults({ ...reading, phr_id: phrId });
    if (response.code !== 200) {
      // It stays chosen when the reading has to be sent again.
      note({ tag_id });
      return onceBack(() => QVAlert.show({ title: getErrorMsg(response), style: styles.alertButton }));
    }

    drop();
    recordWeight(phrId, reading);

    trackEvent('Tracker Reading Logged', { Platform: device.os, 'lab name': labToShow.lab_test_message });
    if (fromChat) onComplete?.(isPressure ? result.split('/') : { value: result, tag_id }, entry.day);
    closeScreen({ navigation, route });
    // Whoever sees or hears nothing of it would enter it once more.
    const body = [otherName(phrId), leftToRight(`${result} ${unit ?? ''}`), dayText(entry.day)]
      .filter(Boolean)
      .join(' · ');
    showToast(t('readingSaved'), { body });
    if (!isDanger) tellMeaning({ phrId, qvo_lab_id, unit, from: entry.day, to: entry.day }, body);
  });

  return (
    <View style={[look.page, styles.page]}>
      {/* What was typed for one person or tracker never stays for another. */}
      <Input
        key={`${phrId} ${qvo_lab_id}`}
        item={{ ...route.params, labToShow }}
        entry={entry}
        onChange={note}
        isSaving={isSaving}
        onSave={save}
      />
    </View>
  );
}

/** The tracker's are those of adults, and a doctor may ask for a small child's weight. */
function withOwnLimits(tracker: TrackerLab, person?: PhrPerson): TrackerLab {
  if (!person || !isWeight(tracker)) return tracker;
  const { least, most } = measureRange('weight', person);
  return { ...tracker, min_result: least, max_result: most };
}

/** The server classes the value. What it makes of today's stands on the page below, and of no other. */
async function tellMeaning(query: ReadingQuery, body: string): Promise<void> {
  const [newest] = (await getPages(query)).data ?? [];
  const meaning = newest && readingMeaning(newest).text;
  if (!meaning) return;
  if (query.to === isoDay()) announce(`${meaning}.`);
  else showToast(meaning, { body });
}

const styles = createStyles({ page: { paddingHorizontal: 20 }, alertButton: { backgroundColor: '$blue6' } });
