import { useState } from 'react';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { Next } from '#/consultation/shared/Next';
import { PatientOf } from '#/consultation/shared/PatientChip';
import { trackEvent } from '#/core/analytics';
import type { Attachment } from '#/core/records/attachments';
import type { BookedCall, Consultation, Medium } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { AttachmentsSection, SCROLL_AFTER_FILE_MS } from './AttachmentsSection';
import { FollowUpForm, Section, useScrollToEnd } from './FollowUpForm';
import { MediumSection } from './MediumSection';
import { followedId } from './useCancelFirst';

/** A follow-up that starts now, with whichever doctor is free. */
export function QVConsultAnotherDoctor({
  route,
  navigation,
}: ScreenProps<{ preConsultation: Consultation; replaces?: BookedCall }>) {
  const { preConsultation: record, replaces } = route.params;
  const { phr, patient, consultation_id } = record;
  const isScheduled = record.status === 'scheduled';
  const questionBody = record.serviceQuestion?.question_body;
  const [medium, setMedium] = useState<Medium>();
  const [isAgreed, setIsAgreed] = useState(true);
  const [files, setFiles] = useState<Attachment[]>([]);
  const [page, scrollToEnd] = useScrollToEnd();

  const selectMedium = (value: Medium) => {
    setMedium(value);
    scrollToEnd(0);
  };

  const [handleNewConsultation, isStarting] = useAction(async () => {
    trackEvent('FollowUp with another doctor confirmed');
    const request = {
      // Nothing is asked a second time: the flow creates the consultation at once.
      recall: true,
      followUp: true,
      replaces: isScheduled ? { consultation_id } : replaces,
      questionBody,
      languageId: record.language_id,
      medium,
      patient: { phrId: phr?.phr_id ?? patient?.phr_id ?? record.info?.patient?.phr_id, name: phr?.name },
      parentConsultationId: followedId(record),
      attachmentList: idsOf(files),
    };
    await Next(request);
  });

  return (
    <FollowUpForm
      ref={page}
      title={t('followUpNowTitle')}
      hint={t('followUpNowDescription')}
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
