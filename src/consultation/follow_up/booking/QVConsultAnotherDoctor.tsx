import { useState } from 'react';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { patientIdOf, questionOf, repeatedQuestion } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { PatientOf } from '#/consultation/shared/PatientChip';
import { trackEvent } from '#/core/analytics';
import type { BookedCall, Consultation, Medium } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { AttachmentsSection, SCROLL_AFTER_FILE_MS, sentWith } from './AttachmentsSection';
import { FollowUpForm, Section, useScrollToEnd } from './FollowUpForm';
import { MediumSection } from './MediumSection';
import { followedId } from './useBooking';

/** A follow-up that starts now, with whichever doctor is free. */
export function QVConsultAnotherDoctor({
  route,
  navigation,
}: ScreenProps<{ preConsultation: Consultation; replaces?: BookedCall }>) {
  const { preConsultation: record, ...params } = route.params;
  const isOthers = params.replaces?.phr_id && !isSameId(params.replaces.phr_id, patientIdOf(record));
  // Another patient's appointment stands beside a consultation that begins now.
  const replaces = isOthers ? undefined : params.replaces;
  const { phr, consultation_id } = record;
  const isScheduled = record.status === 'scheduled';
  const questionBody = repeatedQuestion(record, questionOf(record));
  const [medium, setMedium] = useState<Medium>();
  const [isAgreed, setIsAgreed] = useState(false);
  const [files, setFiles] = useState(() => sentWith(record));
  const [page, scrollToEnd] = useScrollToEnd();

  const selectMedium = (value: Medium) => {
    setMedium(value);
    scrollToEnd(0);
  };

  const [handleNewConsultation, isStarting] = useAction(async () => {
    trackEvent('FollowUp with another doctor confirmed');
    const request = {
      // The question is not asked a second time. What a new doctor reads of the patient is.
      recall: true,
      followUp: true,
      replaces: isScheduled ? { consultation_id } : replaces,
      questionBody,
      languageId: record.language_id,
      medium,
      patient: { phrId: patientIdOf(record), name: phr?.name },
      parentConsultationId: followedId(record),
      attachmentList: idsOf(files),
      attachments: files,
    };
    await Next(request);
  });

  return (
    <FollowUpForm
      ref={page}
      title={t('followUpNowTitle')}
      hint={t('followUpNowDescription')}
      replaces={replaces}
      buttons={
        <>
          <QVCheckBox
            testID="agreeToShare"
            checked={isAgreed}
            valueChanged={setIsAgreed}
            label={t(isScheduled ? 'cancelFollowUpWarning' : 'followUpWithOtherWarning')}
            labelStyle={styles.warning}
          />
          <QVButton
            label={t('we_accept_subscribe_now')}
            disabled={!medium || !isAgreed}
            loading={isStarting}
            onPress={handleNewConsultation}
          />
          <QVButton secondary label={t('back')} onPress={navigation.goBack} />
        </>
      }
    >
      <Section label={t('follow_up_question_label')} beside={<PatientOf consultation={record} />}>
        <Text style={styles.question}>{asWritten(questionBody)}</Text>
      </Section>
      <MediumSection selected={medium} onSelect={selectMedium} />
      <AttachmentsSection
        files={files}
        setFiles={setFiles}
        onAdded={() => medium && scrollToEnd(SCROLL_AFTER_FILE_MS)}
        navigation={navigation}
      />
    </FollowUpForm>
  );
}

const styles = createStyles({
  question: {
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$gray8',
    color: '$gray2',
    fontSize: '$14n',
    lineHeight: 26,
  },
  warning: { color: '$gray2', fontFamily: '$fontRegularNew', fontSize: '$12n', lineHeight: 24 },
});
