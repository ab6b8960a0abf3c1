import { type ChatInfoAnswer, ConfirmChatInfoPopup } from '#/consultation/waiting_room/ConfirmChatInfoPopup';
import { QVRatingView, type RatingViewProps } from '#/consultation/waiting_room/QVRatingView';
import { QVRecallPopUp, type RecallPopUpProps } from '#/consultation/waiting_room/QVRecallPopUp';
import { getChatUserInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import { openRejectReasons } from '#/core/session/session';
import { updateModalView } from '#/core/store/actions';
import { themeValue } from '#/core/theme/styles';
import { keyValue } from '#/platform/keyValue';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/** Asks for a rating and, once that sheet has closed, for a check of what the doctor noted. */
export function showRatingView(props: RatingViewProps): void {
  if (props.goBack) events.emit('PopToTop');
  QVActionSheet.show({
    customView: <QVRatingView {...props} />,
    disableScroll: true,
    callBackAction: () => void showConfirmChatInfoPopUp(props.consultationId),
  });
}

/** Offers to repeat a call that ended too early, once for each consultation. */
export async function showRecallPopUp(props: RecallPopUpProps): Promise<void> {
  const { consultationId, question, doctorInfo, duration, dispatch } = props;
  if (await wasHandled('lastRecall', consultationId)) return;

  if (!consultationId || !question || !doctorInfo || !isNumber(duration)) return;
  dispatch(updateModalView(<QVRecallPopUp {...props} />));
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
export async function showConfirmChatInfoPopUp(
  consultationId: number | string,
  navigation?: unknown,
): Promise<void> {
  const response = await getChatUserInfo({ consultation_id: consultationId });
  if (response.code !== 200 || !response.data) return;

  const data: Record<string, ChatInfoAnswer[]> = {};
  for (const { type, value, _id, is_correct } of response.data) {
    if (is_correct !== null) continue;
    data[type] = [...(data[type] ?? []), { value, id: _id }];
  }
  if (Object.keys(data).length === 0) return;

  const customView = (
    <ConfirmChatInfoPopup navigation={navigation} data={data} consultationId={consultationId} />
  );
  QVActionSheet.show({ customView });
}

/** Whether `key` names this consultation already. From now on it does. */
async function wasHandled(key: string, consultationId: unknown): Promise<boolean> {
  const id = Number.parseInt(String(consultationId), 10);
  if (Number.isNaN(id)) return false;
  if (Number.parseInt((await keyValue.get(key)) ?? '', 10) === id) return true;
  await keyValue.set(key, String(consultationId));
  return false;
}

function isNumber(value: unknown): boolean {
  return value !== null && value !== undefined && value !== '' && !Number.isNaN(Number(value));
}
