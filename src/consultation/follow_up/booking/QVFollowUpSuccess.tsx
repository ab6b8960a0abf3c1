import { Appointment, FollowUpSheet } from '#/consultation/follow_up/sheets/FollowUpSheet';
import { navigate, selectTab } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

const TO_MENU_MS = 100;
const TO_INBOX_MS = 200;

type Props = { editingMode: boolean; consultation: Consultation; onProceed: () => void };

/** However the confirmation closes, the filled form is left behind. */
export function showFollowUpSuccess(consultation: Consultation, editingMode: boolean): void {
  QVActionSheet.show({
    customView: (
      <QVFollowUpSuccess
        consultation={consultation}
        editingMode={editingMode}
        onProceed={QVActionSheet.hide}
      />
    ),
    innerClose: true,
    callBackAction: leaveForInbox,
  });
}

function QVFollowUpSuccess({ editingMode, consultation, onProceed }: Props) {
  return (
    <FollowUpSheet
      picture="ic_done_transparent_circles"
      title={t(editingMode ? 'followUpSuccessEditing' : 'followUpSuccessBooking')}
    >
      <Appointment consultation={consultation} />
      <QVButton label={t('consultationsNewKey')} onPress={onProceed} />
    </FollowUpSheet>
  );
}

/** Its timers outlive the booking screen, which the first of them closes. */
function leaveForInbox(): void {
  const phr = currentMember()?.myPhr;
  setTimeout(() => selectTab('QVMenuTab'), TO_MENU_MS);
  setTimeout(() => navigate('QVConsultationInbox', { phr, phrId: phr?.phr_id }), TO_INBOX_MS);
}
