/*
 * Lists the questionnaires a person has filled and opens one of them when its card is pressed. The
 * reply is split by position: the first form is the latest and opens as editable, the others open
 * for reading only. In both cases the form's answers go through groupAnswers before they are
 * handed to QVQuestionsAndAnsweredDetails.
 */
import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getAnswers } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { PhrEntry } from '#/core/records/programmes';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { DayAndTime } from '../parts/DayAndTime';
import { CardLines, LinkCard } from '../parts/LinkCard';
import { useBlueBar } from '../parts/useBlueBar';
import { groupAnswers } from './groupAnswers';
import { HeadingRow } from './HeadingRow';

/**
 * The details screen gets its questions and options from these nested records and does not fetch
 * the form again, so leaving out a path would leave its cards without texts or choices.
 */
const expand = [
  'phrEntryAnswers.twPatientCategoryQuestion.twPatientCategory',
  'phrEntryAnswers.twPatientCategoryQuestion.patientCategoryQuestionOptions',
].join();

/** A person's filled questionnaires: the latest, which can be updated, and the earlier ones. */
export function QVQuestionsAndAnswered({ navigation, route }: ScreenProps<{ phr_id: PhrId }>) {
  const { phr_id } = route.params;
  useBlueBar(navigation, t('Follow_up_on_healthcare_programs'));
  usePersonTitle(navigation, t('Follow_up_on_healthcare_programs'), phr_id);
  // The descending id puts the newest form first, and the split into latest and earlier relies on
  // that order.
  const read = () => getAnswers({ filter: { phr_id }, expand, sort: '-id' });
  const forms = useReply(read, phr_id, { onFailure: showAllResponseMessage });

  // The empty list sends the event once per mount, and void keeps React from taking the result for
  // a clean-up function.
  useEffect(() => void trackEvent('CDM Forms Presented', { Platform: device.os }), []);

  const open = (form: PhrEntry, title: string, editable = false) =>
    pushScreen('QVQuestionsAndAnsweredDetails', { newData: groupAnswers(form), editable, title, phr_id });
  const edit = (form: PhrEntry) => open(form, t('DiabetesRelatedQuestionsTitle'), true);
  // Only the button in the heading counts as a started update. A press on the latest card opens
  // the same editable form without the event.
  const startUpdate = (form: PhrEntry) => {
    trackEvent('CDM Data Update Started', { Platform: device.os });
    edit(form);
  };

  return (
    <View style={styles.screen}>
      <ReplyView reply={forms} empty={<EmptySection icon="ic_patient_data" title={t('noFilledForms')} />}>
        {([latest = {}, ...earlier]) => (
          <ScrollView contentContainerStyle={styles.content}>
            <HeadingRow
              title={t('DiabetesRelatedQuestionsTitle')}
              button={{ label: t('updateData'), onPress: () => startUpdate(latest) }}
            />
            <FormCard form={latest} title={t('DiabetesQuestionsForm')} onPress={() => edit(latest)} />
            {earlier.length > 0 && <HeadingRow title={t('previousUpdates')} />}
            {earlier.map((form, place) => {
              // Counts back from the newest of the earlier forms: of three forms the latest has no
              // number, the one before it is 1 and the oldest is 2. A form's number therefore
              // rises with each update.
              const title = `${t('formNumber')}  ${place + 1}`;
              return <FormCard key={title} form={form} title={title} onPress={() => open(form, title)} />;
            })}
          </ScrollView>
        )}
      </ReplyView>
    </View>
  );
}

function FormCard({ form, title, onPress }: { form: PhrEntry; title: string; onPress: () => void }) {
  const filled = localMoment(form.date);
  return (
    <LinkCard onPress={onPress}>
      <CardLines title={title}>
        <DayAndTime day={formatDate(filled, 'DD-MM-YYYY')} time={formatDate(filled, 'HH:mm')} />
      </CardLines>
    </LinkCard>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  content: { gap: 12, padding: 16, paddingBottom: 40 },
});
