import { Appointment, FollowUpSheet } from '#/consultation/follow_up/sheets/FollowUpSheet';
import { bookedQuestionsOf, readForQuestions } from '#/consultation/pre_questions/missingAnswers';
import { patientIdOf } from '#/consultation/shared/consultationRecord';
import { useEvent } from '#/core/events';
import { goOnFromHere, navigate, selectTab } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

const TO_MENU_MS = 100;
const TO_INBOX_MS = 200;

type Props = { editingMode: boolean; consultation: Consultation };

/** However the confirmation closes, the filled form is left behind. */
export function showFollowUpSuccess(consultation: Consultation, editingMode: boolean): void {
  const phrId = patientIdOf(consultation);
  const reading = phrId ? readForQuestions(phrId) : undefined;
  QVActionSheet.show({
    customView: <QVFollowUpSuccess consultation={consultation} editingMode={editingMode} />,
    innerClose: true,
    callBackAction: () => leaveForInbox(phrId, reading),
  });
}

function QVFollowUpSuccess({ editingMode, consultation }: Props) {
  // Left open until after its hour, it would promise a call that was missed.
  useEvent('consultationClosed', (id) => {
    if (isSameId(id, consultation.consultation_id)) QVActionSheet.hide();
  });
  return (
    <FollowUpSheet
      picture="ic_done_transparent_circles"
      title={t(editingMode ? 'followUpSuccessEditing' : 'followUpSuccessBooking')}
    >
      <Appointment consultation={consultation} />
      <QVButton label={t('consultationsNewKey')} onPress={QVActionSheet.hide} />
    </FollowUpSheet>
  );
}

/**
 * Its timers outlive the booking screen, which the first of them closes. There the patient is asked what the doctor would lack:
 * before the booking, whoever leaves the questions would believe that it was made.
 */
function leaveForInbox(phrId: number | undefined, reading?: ReturnType<typeof readForQuestions>): void {
  const phr = currentMember()?.myPhr;
  setTimeout(() => selectTab('QVMenuTab'), TO_MENU_MS);
  setTimeout(async () => {
    navigate('QVConsultationInbox', { phr, phrId: phr?.phr_id });
    const goOn = goOnFromHere();
    const data = (await reading)?.data;
    if (data && bookedQuestionsOf(data).length > 0) goOn(() => navigate('QVFollowUpPreQ', { phrId }));
  }, TO_INBOX_MS);
}
