import { ConfirmChatInfoPopup } from '#/consultation/popups/chat_info/ConfirmChatInfoPopup';
import { chatInfoSteps } from '#/consultation/popups/chat_info/chatInfoSteps';
import { QVRecallPopUp } from '#/consultation/popups/QVRecallPopUp';
import { QVRatingView, type RatingViewProps } from '#/consultation/popups/rating/QVRatingView';
import { getChatUserInfo } from '#/core/endpoints';
import type { Moment } from '#/core/records/moments';
import { openRejectReasons } from '#/core/session/session';
import { updateModalView } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { themeValue } from '#/core/theme/styles';
import { keyValue } from '#/platform/storage/keyValue';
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
  consultationId?: number | string | null;
  question?: string;
  doctorInfo?: DoctorInfo | null;
  /** Seconds. */
  duration?: number | string | null;
  dateAdded?: Moment;
  /** Names the patient in the rating. */
  info?: RatingViewProps['info'];
  dispatch: AppDispatch;
};

/** Offers to repeat a call that ended too early, once for each consultation. */
export async function showRecallPopUp(call: ShortCall): Promise<void> {
  const { consultationId, question, doctorInfo, dateAdded, info, dispatch } = call;
  if (await wasHandled('lastRecall', consultationId)) return;

  if (!consultationId || !question || !doctorInfo || !isNumber(call.duration)) return;
  const shown = { consultationId, doctorInfo, duration: Number(call.duration) };
  const rate = () => showRatingView({ ...shown, info, medium: 'GSM', note: dateAdded });
  dispatch(updateModalView(<QVRecallPopUp {...shown} onDecline={rate} />));
}

type ReasonsViewProps = { consultationId: number | string; mode: string; dismissModal?: () => void };

/** Asks a member whom the doctor could not reach for the reasons, once for each consultation. */
export async function showReasonsView({
  consultationId,
  mode,
  dismissModal,
}: ReasonsViewProps): Promise<void> {
  if (await wasHandled('lastNotResponseCall', consultationId)) return;
  openRejectReasons({
    consultationId,
    mode,
    action: 'member_unreachable',
    dismissModal: () => dismissModal?.(),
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

/** Whether `key` names this consultation already. From now on it does. */
async function wasHandled(
  key: 'lastRecall' | 'lastNotResponseCall',
  consultationId: unknown,
): Promise<boolean> {
  const id = Number.parseInt(String(consultationId), 10);
  if (Number.isNaN(id)) return false;
  if (Number.parseInt((await keyValue.get(key)) ?? '', 10) === id) return true;
  await keyValue.set(key, String(consultationId));
  return false;
}

function isNumber(value: unknown): boolean {
  return value !== null && value !== undefined && value !== '' && !Number.isNaN(Number(value));
}
