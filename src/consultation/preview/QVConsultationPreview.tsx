/*
 * Presents the medical history for a last check and hands the request on as confirmed. While the
 * member edits, Preview holds a working copy that MedicalHistory changes through onChange;
 * otherwise the view is made from the record at each render. The main button runs one action for
 * both modes. When editing, it first deletes removed rows, then saves the other corrections, and
 * moves on only if all of that succeeded.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import { readPatient } from '#/consultation/pre_questions/missingAnswers';
import { Next } from '#/consultation/shared/Next';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import type { Navigation, ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { changePerson } from '#/phr/shared/changePerson';
import { recordLists } from '#/phr/shared/recordLists';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { usePinned } from '#/ui/hooks/usePinned';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { MedicalHistory } from './MedicalHistory';
import { correctionsOf, type WorkingCopy, workingCopyOf } from './workingCopy';

/** The last look at the patient's medical history, and the chance to correct it, before the waiting room. */
export function QVConsultationPreview({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const isMember = useAppSelector((state) => Boolean(state.loggedUser));
  const request = route.params ?? {};
  // Without a signed-in member or a patient id the frame stays empty. The id is also the key of
  // Preview, so another patient starts without the edits made for the last one.
  const phrId = request.patient?.phrId;
  return (
    <QVConsultationTemplate>
      {isMember && phrId ? (
        <Preview key={phrId} request={request} phrId={phrId} navigation={navigation} />
      ) : null}
    </QVConsultationTemplate>
  );
}

type Props = { request: ConsultationRequest; phrId: number; navigation: Navigation };

function Preview({ request, phrId, navigation }: Props) {
  const patient = useReply(() => readPatient(phrId), phrId, { onFailure: showAllResponseMessage });
  /** Only while the member is editing. The record below it may change meanwhile. */
  const [edited, setEdited] = useState<{ start: WorkingCopy; copy: WorkingCopy }>();

  // Reads the request without making it a dependency, so a new request object does not report the
  // step again.
  const announce = useEffectEvent(() => trackStep('Medical History Presented', request));
  useEffect(() => announce(), []);

  const edit = (person: PhrPerson) => {
    // Both begin as the same object. Changes replace copy and leave start alone, so comparing the
    // two yields just what the member corrected.
    const start = workingCopyOf(person);
    setEdited({ start, copy: start });
  };

  const [submitConsultation, isSubmitting] = useAction(async () => {
    if (edited) {
      const { start, copy } = edited;
      // Deletions run one at a time and stop at the first real failure. The edit is kept, so
      // another press goes through the same list again.
      for (const { list, id } of copy.removed) {
        const deleted = await recordLists[list].remove({ id });
        // After a failure further on it is gone already.
        if (deleted.code !== 204 && deleted.code !== 404) return showAllResponseMessage(deleted);
      }
      // Compared with the start of the edit and not with the latest record: a height that changed
      // from 160 to 164 on another phone is not sent back as 160.
      const response = await changePerson(phrId, correctionsOf(start, copy));
      // A failure leaves the edit as it was, ready to be sent again. After a success the lists and
      // removals are emptied, so a press that follows a failed hand-over does not add or delete
      // the same entries twice.
      if (response.code !== 200) return showAllResponseMessage(response);
      // What was changed in the lists stands in the record now.
      setEdited((last) => last && { start: copy, copy: { ...last.copy, lists: {}, removed: [] } });
      trackStep('Predefined Questions Submitted', request, { source: 'medical_history' });
    }
    // The member may have left during the requests. What was saved stays saved, but the flow must
    // not move on from another screen.
    if (!navigation.isFocused()) return;
    await Next({ ...request, reached: 'confirmed' });
  });

  const isPinned = usePinned();
  // Stands among the actions when they are pinned and at the end of the scrolled content
  // otherwise. During a submission it does nothing, as Cancel does, so the mode cannot change
  // under a running save.
  const editButton = (person: PhrPerson) => (
    <QVButton secondary label={t('consPreviewEditCta')} onPress={() => !isSubmitting && edit(person)} />
  );
  return (
    <ReplyView reply={patient}>
      {(person) => (
        <StepFrame
          title={t('consPreviewTitle')}
          titleID="consPreviewTitle"
          isRead={!edited}
          actions={
            <>
              <QVButton
                label={t(edited ? 'consPreviewSaveCta' : 'consPreviewAgreeCta')}
                loading={isSubmitting}
                onPress={submitConsultation}
              />
              {edited ? (
                <TextButton
                  label={t('consPreviewCancelEditCta')}
                  onPress={() => !isSubmitting && setEdited(undefined)}
                />
              ) : (
                isPinned && editButton(person)
              )}
            </>
          }
        >
          <MedicalHistory
            person={person}
            copy={edited?.copy ?? workingCopyOf(person)}
            isEdit={edited !== undefined}
            onChange={(change) => setEdited((last) => last && { ...last, copy: { ...last.copy, ...change } })}
          />
          {!edited && !isPinned && editButton(person)}
        </StepFrame>
      )}
    </ReplyView>
  );
}
