import { ConfirmChatInfoPopup } from '#/consultation/popups/chat_info/ConfirmChatInfoPopup';
import { chatInfoSteps } from '#/consultation/popups/chat_info/chatInfoSteps';
import { QVRecallPopUp } from '#/consultation/popups/QVRecallPopUp';
import { QVRatingView, type RatingViewProps } from '#/consultation/popups/rating/QVRatingView';
import { getChatUserInfo } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Moment } from '#/core/records/moments';
import { updateModalView } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { themeValue } from '#/core/theme/styles';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import type { DoctorInfo } from './types';

/** Asks for a rating and, once that sheet has closed, for a check of what the doctor noted. */
export function showRatingView(props: RatingViewProps): void {
  QVActionSheet.show({
    customView: <QVRatingView {...props} />,
    disableScroll: true,
    callBackAction: () => void showConfirmChatInfoPopUp(props.consultationId),
  });
}

type ShortCall = {
  consultationId: number;
  question: string;
  doctorInfo: DoctorInfo;
  /** Seconds. */
  duration?: number | string | null;
  dateAdded?: Moment;
  /** Names the patient in the rating. */
  info?: RatingViewProps['info'];
  dispatch: AppDispatch;
};

/** Offers to repeat a call that ended too early. */
export function showRecallPopUp({ question, dateAdded, info, dispatch, ...call }: ShortCall): void {
  const duration = Number.parseFloat(String(call.duration));
  if (!question || Number.isNaN(duration)) return;
  const shown = { ...call, duration };
  const rate = () => showRatingView({ ...shown, info, medium: 'GSM', note: dateAdded });
  dispatch(updateModalView(<QVRecallPopUp {...shown} onDecline={rate} />));
}

/** Asks a member whom the doctor could not reach for the reasons. */
export function showReasonsView(consultationId: number): void {
  navigate('QVRejectReasons', {
    consultationId,
    mode: 'no_response',
    action: 'member_unreachable',
    icon: 'ic_cancel_doc',
    tintColor: themeValue('$primaryColor'),
  });
}

/** Asks the patient to confirm what the doctor noted during a chat, if there is anything left to confirm. */
export async function showConfirmChatInfoPopUp(consultationId: number | string): Promise<void> {
  const response = await getChatUserInfo({ consultation_id: consultationId });
  if (response.code !== 200 || !response.data) return;

  const steps = chatInfoSteps(response.data);
  if (steps.length === 0) return;
  QVActionSheet.show({ customView: <ConfirmChatInfoPopup steps={steps} consultationId={consultationId} /> });
}
