import { Vibration } from 'react-native';
import { shownPhone } from '#/account/shared/phones';
import { ConfirmChatInfoPopup } from '#/consultation/popups/chat_info/ConfirmChatInfoPopup';
import { chatInfoSteps } from '#/consultation/popups/chat_info/chatInfoSteps';
import { showConsultationNotComplete } from '#/consultation/popups/QVActionSheetConsultationNotComplete';
import { QVRecallPopUp } from '#/consultation/popups/QVRecallPopUp';
import { QVRatingView } from '#/consultation/popups/rating/QVRatingView';
import type { Rated } from '#/consultation/popups/rating/sendRate';
import { consultationInfo, getChatUserInfo } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { type Consultation, heldAt } from '#/core/records/consultations';
import { atLogout } from '#/core/session/atLogout';
import { hasLeftFamily } from '#/core/session/family';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { keptQuestion, updateModalView } from '#/core/store/actions';
import { inOwnDirection } from '#/core/text/asWritten';
import { isSameText } from '#/core/text/datedText';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { askToRing } from '#/ui/overlays/askToRing';
import { isLayerOpen } from '#/ui/overlays/layers';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { announce } from '#/ui/text/announcements';
import { calledNumber } from './calledNumber';
import { IN_APP_CALLS, isCall, missedTitle, patientIdOf, questionOf } from './consultationRecord';
import { patientOf } from './PatientChip';
import { isAskedAnew } from './running';
import { whenFree } from './whenFree';

/** Asks for a rating and, once that sheet has closed, for a check of what the doctor noted. */
export function showRatingView(rated: Rated): void {
  QVActionSheet.show({
    customView: <QVRatingView {...rated} />,
    disableScroll: true,
    callBackAction: () => void showConfirmChatInfoPopUp(rated.consultation.consultation_id),
  });
}

/** Offers to repeat a call that ended too early. */
export function showRecallPopUp(record: Consultation): void {
  const duration = Number.parseFloat(String(record.doctorConference?.duration));
  if (!questionOf(record) || Number.isNaN(duration)) return;
  const rate = () => showRatingView({ consultation: record });
  const popUp = <QVRecallPopUp consultation={record} duration={duration} onDecline={rate} />;
  Constants.store?.dispatch(updateModalView(popUp));
}

/** Asks a member whom the doctor could not reach for the reasons. */
export function showReasonsView(record: Consultation): void {
  const { consultation_id, questionBody, medium, service_provider } = record;
  const { store } = Constants;
  const kept = store && keptQuestion(store.getState());
  const isKept = questionBody && isSameText(kept?.preQuestionBody, questionBody);
  const said = t(missedTitle(record));
  // It may have been days ago, and about anybody of the family.
  const at = heldAt(record);
  const about = inOwnDirection(listed([patientOf(record), at && namedDay(localMoment(at))]));
  const { phone } = calledNumber(record, store?.getState().loggedUser);
  const isByPhone = isCall(medium) && service_provider !== IN_APP_CALLS;
  // It may be an old one, and the next call would go there too.
  const number = isByPhone && phone && t('callsGoTo', shownPhone(phone));
  // Who still waits for the doctor may have put the phone down.
  announce(said);
  Vibration.vibrate();
  navigate('QVRejectReasons', {
    consultationId: consultation_id,
    headerLabel: said,
    details: [about, number, isKept && t('questionKept')].filter(Boolean).join('\n'),
    deed: t('sendReason'),
    async onClosed() {
      // Who has sent a reason may believe that a doctor is on the way again. One is, if they have asked anew.
      if (!isAskedAnew(record)) showConsultationNotComplete(record);
      // The phone may have had no leave to ring.
      await askToRing('doctorIsNotHeard');
    },
    // Nobody has served them yet.
    stopAutoRedirect: true,
    mode: 'no_response',
    action: 'member_unreachable',
    icon: 'ic_cancel_doc',
    tintColor: themeValue('$primaryColor'),
  });
}

/** What was asked about in this run. Who has put that away and reads the advice is left in peace. */
const askedAbout = new Set<string>();
atLogout(() => askedAbout.clear());

/**
 * Asks the patient to confirm what the doctor noted during a chat, if there is anything left to confirm. On a slow line
 * the member has gone on by then: `isStillHere` tells whether it may come once nothing lies over that screen, or else it
 * waits for the tabs.
 */
export async function showConfirmChatInfoPopUp(
  consultationId: number | string,
  isStillHere?: () => boolean,
): Promise<void> {
  if (isStillHere && askedAbout.has(String(consultationId))) return;
  const isSameMember = rememberMember();
  const response = await getChatUserInfo({ consultation_id: consultationId });
  if (response.code !== 200 || !response.data) return;

  const steps = chatInfoSteps(response.data);
  if (steps.length === 0) return;
  const { data: record } = await consultationInfo({
    id: consultationId,
    expand: 'phr,info,offlineChatService',
  });
  if (hasLeftFamily(record && patientIdOf(record))) return;
  const isDue = isStillHere ? whenFree(isStillHere, () => isLayerOpen()) : whenFree(isSameMember);
  if (!(await isDue)) return;
  askedAbout.add(String(consultationId));
  QVActionSheet.show({
    customView: <ConfirmChatInfoPopup steps={steps} consultationId={consultationId} record={record} />,
  });
}
