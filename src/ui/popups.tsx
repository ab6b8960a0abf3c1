import type { ReactElement } from 'react';
import { View } from 'react-native';

import { getChatUserInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import { pending } from '#/core/pending';
import { openRejectReasons } from '#/core/session';
import { updateModalView } from '#/core/store/actions';
import { createStyles, themeValue } from '#/core/styles';
import { keyValue } from '#/platform/keyValue';
import {
  type ChatInfoAnswer,
  consultationViews,
  type RatingViewProps,
  type RecallPopUpProps,
} from './consultationViews';
import { QVActionSheet } from './QVActionSheet';
import { QVImage } from './QVImage';
import { Text } from './Text';

/** Asks for a rating and, once that sheet has closed, for a check of what the doctor noted. */
export function showRatingView(props: RatingViewProps): void {
  const { QVRatingView } = consultationViews;
  if (props.goBack) events.emit('PopToTop');
  if (!QVRatingView) {
    pending('QVRatingView');
    return;
  }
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

  const { QVRecallPopUp } = consultationViews;
  if (!consultationId || !question || !doctorInfo || !isNumber(duration)) return;
  if (!QVRecallPopUp) return pending('QVRecallPopUp');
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

type ChatInfoEntry = { type: string; value: unknown; _id: number | string; is_correct?: boolean | null };

/** Asks the patient to confirm what the doctor noted during a chat, if there is anything left to confirm. */
export async function showConfirmChatInfoPopUp(
  consultationId: number | string,
  navigation?: unknown,
): Promise<void> {
  const response = await getChatUserInfo({ consultation_id: consultationId });
  if (response?.code !== 200 || !Array.isArray(response.data)) return;

  const data: Record<string, ChatInfoAnswer[]> = {};
  for (const { type, value, _id, is_correct } of response.data as ChatInfoEntry[]) {
    if (is_correct !== null) continue;
    data[type] = [...(data[type] ?? []), { value, id: _id }];
  }
  if (Object.keys(data).length === 0) return;

  const { ConfirmChatInfoPopup } = consultationViews;
  if (!ConfirmChatInfoPopup) return pending('ConfirmChatInfoPopup');
  const customView = (
    <ConfirmChatInfoPopup navigation={navigation} data={data} consultationId={consultationId} />
  );
  QVActionSheet.show({ customView });
}

/** A row with the date and the time of a text such as "2024-05-01 10:30". */
export function renderDateAndTime(text: string): ReactElement {
  const [date = '', time = ''] = text.split(' ');
  return (
    <View style={styles.row}>
      <QVImage source="ic_calendar_reskin" style={styles.icon} />
      <Text style={styles.text}>{date}</Text>
      <QVImage source="ic_clock_reskin2" style={[styles.icon, styles.second]} />
      <Text style={styles.text}>{time}</Text>
    </View>
  );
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

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 14, height: 14 },
  second: { marginStart: 19 },
  text: { color: '$gray3', fontSize: '$14n' },
});
