import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { addPhrLabResults } from '#/core/endpoints/health';
import { events } from '#/core/events';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { changePerson } from '#/phr/shared/changePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { isBloodPressure } from '#/programmes/shared/trackers';
import { isWeight } from '#/programmes/shared/weight';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { look } from '../look';
import { dayAfter } from '../readings';
import type { EntryParams, ReadingAnswer } from './entryParams';
import { QVHypertensionNumeric, QVNumericTrackWithStatus } from './inputs';

/** Takes one reading of one person, dated today. */
export function QVAddNewTrack({ navigation, route }: ScreenProps<EntryParams>) {
  const { phrId, qvo_lab_id, labToShow, unit, fromChat, onComplete, stopLoader } = route.params;
  const Input = isBloodPressure(qvo_lab_id) ? QVHypertensionNumeric : QVNumericTrackWithStatus;

  useBlueBar(navigation, t('trackers'), () => {
    if (fromChat) stopLoader?.();
    navigation.goBack();
  });
  usePersonTitle(navigation, t('trackers'), phrId);

  const [save, isSaving] = useAction(async (answer: ReadingAnswer) => {
    const response = await addPhrLabResults({
      qvo_lab_id,
      phr_id: phrId,
      unit,
      lab_date: dayAfter(0),
      ...(Array.isArray(answer)
        ? { result: answer.join('/') }
        : { result: answer.value, condition_tag_id: answer.tag_id }),
    });
    if (response.code !== 200)
      return QVAlert.show({ title: getErrorMsg(response), style: styles.alertButton });

    // A doctor is told what stands in the record.
    if (isWeight(labToShow) && !Array.isArray(answer)) changePerson(phrId, { weight: answer.value });

    events.emit('updateTrackersBanner');
    trackEvent('Tracker Reading Logged', { Platform: device.os, 'lab name': labToShow.lab_test_message });
    if (fromChat) onComplete?.(answer);
    closeScreen({ navigation, route });
  });

  return (
    <View style={[look.page, styles.page]}>
      {/* What was typed for one person or tracker never stays for another. */}
      <Input key={`${phrId} ${qvo_lab_id}`} item={route.params} isSaving={isSaving} onAddAnswer={save} />
    </View>
  );
}

const styles = createStyles({ page: { paddingHorizontal: 20 }, alertButton: { backgroundColor: '$blue6' } });
