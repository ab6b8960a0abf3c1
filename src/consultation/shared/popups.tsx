import { ConfirmChatInfoPopup } from '#/consultation/popups/chat_info/ConfirmChatInfoPopup';
import { chatInfoSteps } from '#/consultation/popups/chat_info/chatInfoSteps';
import { QVRecallPopUp } from '#/consultation/popups/QVRecallPopUp';
import { QVRatingView } from '#/consultation/popups/rating/QVRatingView';
import type { Rated } from '#/consultation/popups/rating/sendRate';
import { getChatUserInfo } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateModalView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isChat } from './consultationRecord';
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
  if (!record.serviceQuestion?.question_body || Number.isNaN(duration)) return;
  const rate = () => showRatingView({ consultation: record });
  const popUp = <QVRecallPopUp consultation={record} duration={duration} onDecline={rate} />;
  Constants.store?.dispatch(updateModalView(popUp));
}

/** Asks a member whom the doctor could not reach for the reasons. */
export function showReasonsView({ consultation_id, medium }: Consultation): void {
  navigate('QVRejectReasons', {
    consultationId: consultation_id,
    ...(isChat(medium) && { details: t('doctorWaitedInChat') }),
    mode: 'no_response',
    action: 'member_unreachable',
    icon: 'ic_cancel_doc',
    tintColor: themeValue('$primaryColor'),
  });
}

/**
 * Asks the patient to confirm what the doctor noted during a chat, if there is anything left to confirm. On a slow line
 * the member has gone on by then: `isStillHere` tells whether it may come, or else it waits for the tabs.
 */
export async function showConfirmChatInfoPopUp(
  consultationId: number | string,
  isStillHere?: () => boolean,
): Promise<void> {
  const isSameMember = rememberMember();
  const response = await getChatUserInfo({ consultation_id: consultationId });
  if (response.code !== 200 || !response.data) return;

  const steps = chatInfoSteps(response.data);
  if (steps.length === 0) return;
  if (!(isStillHere?.() ?? (await whenFree(isSameMember)))) return;
  QVActionSheet.show({ customView: <ConfirmChatInfoPopup steps={steps} consultationId={consultationId} /> });
}
