import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { trackStep } from '#/consultation/patient/trackStep';
import { mayBePregnant, readPatient } from '#/consultation/pre_questions/missingAnswers';
import { isCall } from '#/consultation/shared/consultationRecord';
import { useKnownFollowUp } from '#/consultation/shared/knownFollowUp';
import { MediumDetail } from '#/consultation/shared/MediumDetail';
import { Next } from '#/consultation/shared/Next';
import { fromHere } from '#/consultation/shared/whenFree';
import { questionIn } from '#/consultation/start/form/files';
import { CalledNumber } from '#/consultation/waiting_room/CalledNumber';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import type { Navigation, ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { changePerson } from '#/phr/shared/changePerson';
import { recordLists, rowIdOf } from '#/phr/shared/recordLists';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { followRemoval } from '#/reminders/shared/followAlarms';
import { offerToDeleteAllergic, removeAll } from '#/reminders/shared/stopMedicine';
import { hasOneLeft } from '#/subscriptions/shared/planRules';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { KeptFormContext, useFormDraft } from '#/ui/hooks/useDraft';
import { usePinned } from '#/ui/hooks/usePinned';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { Identity } from './Identity';
import { MedicalHistory } from './MedicalHistory';
import { TagNote, TagSection } from './tags';
import { correctionsOf, type WorkingCopy, workingCopyOf } from './workingCopy';

/** The last look at the patient's medical history, and the chance to correct it, before the waiting room. */
export function QVConsultationPreview({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const isMember = useAppSelector((state) => Boolean(state.loggedUser));
  const request = route.params ?? {};
  const phrId = request.patient?.phrId;
  return (
    <QVConsultationTemplate>
      {isMember && phrId ? (
        // Corrections from before a restart open with the editing, which says itself that they are not saved.
        <KeptFormContext value={undefined}>
          <Preview key={phrId} request={request} phrId={phrId} navigation={navigation} />
        </KeptFormContext>
      ) : null}
    </QVConsultationTemplate>
  );
}

type Props = { request: ConsultationRequest; phrId: number; navigation: Navigation };
type Edited = { start: WorkingCopy; copy: WorkingCopy };

function Preview({ request, phrId, navigation }: Props) {
  /** As whom the patient was asked the questions before. */
  const asked = useRef<PhrPerson>(undefined);
  const patient = useReply(() => readPatient(phrId), phrId, {
    onData: (person) => {
      asked.current = person;
    },
    onFailure: showAllResponseMessage,
  });
  /** From the first correction on. The record below it may change meanwhile. */
  const {
    draft: { edited },
    change,
    drop,
  } = useFormDraft('history', `preview/${request.id}/${phrId}`, { edited: undefined as Edited | undefined });
  const [isEdit, setIsEdit] = useState(edited !== undefined);

  const announce = useEffectEvent(() => trackStep('Medical History Presented', request));
  useEffect(() => announce(), []);

  const correct = (person: PhrPerson, correction: Partial<WorkingCopy>) =>
    change((last) => {
      const start = last.edited?.start ?? workingCopyOf(person);
      return { edited: { start, copy: { ...(last.edited?.copy ?? start), ...correction } } };
    });
  const cancelEditing = () => {
    if (isSubmitting) return;
    drop();
    setIsEdit(false);
  };

  /** Tells whether the record has them. */
  const save = async ({ start, copy }: Edited): Promise<boolean> => {
    const { isPregnant, lastPeriod } = start;
    const isOver =
      !isPregnant || copy.isPregnant || (await denyPregnancy({ ...patient.data, phr_id: phrId }));
    // It goes on, and the "no" was a slip.
    if (isOver === false) change({ edited: { start, copy: { ...copy, isPregnant, lastPeriod } } });
    if (!isOver) return false;
    for (const { list, row } of copy.removed)
      if (!(await removeAll([rowIdOf(row, list)], recordLists[list].remove))) return false;
    const response = await changePerson(phrId, correctionsOf(start, copy));
    if (response.code !== 200) showAllResponseMessage(response);
    return response.code === 200;
  };

  const [submitConsultation, isSubmitting] = useAction(async () => {
    const onceHere = fromHere();
    if (edited) {
      if (!(await save(edited))) return;
      drop();
      trackStep('Predefined Questions Submitted', request, { source: 'medical_history' });
    }
    // Nobody has asked a woman who stood there as a man, or as a child, whether she is pregnant.
    const isToAsk = mayBePregnant(patient.data ?? {}) && !mayBePregnant(asked.current ?? {});
    asked.current = patient.data;
    if (navigation.isFocused()) await Next({ ...request, reached: isToAsk ? 'checked' : 'confirmed' });
    for (const { list, row, told } of edited?.copy.removed ?? [])
      if (list === 'drug') followRemoval(phrId, row, told, onceHere);
    offerToDeleteAllergic(phrId, edited?.copy.added.allergy ?? [], undefined, onceHere);
  });

  const isPinned = usePinned();
  const editButton = (
    <QVButton secondary label={t('consPreviewEditCta')} onPress={() => !isSubmitting && setIsEdit(true)} />
  );
  return (
    <ReplyView reply={patient}>
      {(person) => (
        <StepFrame
          title={t(isEdit ? 'consPreviewEditCta' : 'consPreviewTitle')}
          titleID="consPreviewTitle"
          isRead={!isEdit}
          actions={
            <>
              <QVButton
                label={t(isEdit ? 'saveAndSend' : 'freeQuestionSubmitBtn')}
                loading={isSubmitting}
                onPress={submitConsultation}
              />
              {isEdit ? (
                <TextButton takesAway label={t('consPreviewCancelEditCta')} onPress={cancelEditing} />
              ) : (
                isPinned && editButton
              )}
            </>
          }
        >
          <LastOfPlan />
          <Identity person={person} isEdit={isEdit} />
          <MediumDetail medium={request.medium} />
          {isCall(request.medium) && (
            <CalledNumber
              isUnsent
              consultation={{ consultation_id: Number(request.id), phr_id: phrId, phr: person }}
            />
          )}
          {request.questionBody ? (
            <View style={styles.question}>
              <TagSection label="follow_up_question_label">
                <TagNote testID="previewQuestion" text={asWritten(request.questionBody)} />
                {questionIn(request).attachments.map((file) => (
                  <QVAttachmentCell
                    key={file.attachment_file_id ?? file.fileUrl}
                    item={file}
                    width={80}
                    onOpen={(item) => navigation.navigate('QVAttachmentView', { item })}
                  />
                ))}
              </TagSection>
              <Text style={styles.shared}>{t('accountReadsAlong')}</Text>
            </View>
          ) : null}
          <MedicalHistory
            person={person}
            copy={edited?.copy ?? workingCopyOf(person)}
            isEdit={isEdit}
            onChange={(correction) => correct(person, correction)}
          />
          {!isEdit && !isPinned && editButton}
        </StepFrame>
      )}
    </ReplyView>
  );
}

/** Whoever reads "1 left" beside a booked appointment takes that one for settled. */
function LastOfPlan() {
  const isLast = useAppSelector(({ loggedUser }) => hasOneLeft(loggedUser?.subscription));
  const booked = useKnownFollowUp();
  if (!isLast || !booked) return null;
  const day = namedDay(localMoment(booked.scheduled_to));
  return <AnnouncedText style={styles.last}>{t('lastBeforeBooked', day)}</AnnouncedText>;
}

const styles = createStyles({
  last: { marginBottom: 16, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  question: { gap: 4, marginBottom: 12 },
  shared: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
