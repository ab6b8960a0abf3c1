/*
 * Turns the stored log of a chat into the messages that chat views draw. missedWords pages through
 * that log, converts each row with messageOf and keeps the right-hand ones that the caller doesn't
 * have, matched by their plain text.
 */
import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { serverTime } from '#/consultation/chat/chatTime';
import { plainText } from '#/consultation/chat/messages';
import { getChatLog } from '#/core/endpoints';
import type { ChatLogRow } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';

export const LOG_PAGE = 50;

export function messageOf({ message, sent_time, member_id }: ChatLogRow): ChatMessage {
  const side = String(member_id) === String(currentMember()?.member_id) ? 'left' : 'right';
  // A row without a member belongs to neither side.
  const dir = member_id === null || member_id === undefined ? undefined : side;
  return { msg: message, date: serverTime(sent_time), dir, sentStatus: MSG_STATUS.SEEN };
}

/** What the doctor of an ended chat has written, as far as it is not among these messages. */
export async function missedWords(
  consultation_id: number | string,
  known: readonly ChatMessage[],
): Promise<ChatMessage[]> {
  const rows: ChatLogRow[] = [];
  // Goes on while all pages so far were full. After 50 rows page 2 is asked for; if that brings
  // 23, 73 is not 100 and the loop ends.
  for (let page = 1; rows.length === (page - 1) * LOG_PAGE; page += 1) {
    const { code, data } = await getChatLog({ consultation_id, page, 'per-page': LOG_PAGE });
    // A failed page ends the reading, and the rows before it still count.
    if (code !== 200 || !data?.length) break;
    rows.push(...data);
  }
  const texts = known.filter(({ dir }) => dir === 'right').map(({ msg = '' }) => plainText(msg));
  return rows.flatMap((row, place) => {
    const message = messageOf(row);
    const knownAt = texts.indexOf(plainText(message.msg ?? ''));
    // Each known text covers one row: of two rows "ok" against one known "ok", the second counts
    // as missed.
    if (knownAt >= 0) texts.splice(knownAt, 1);
    if (message.dir !== 'right' || knownAt >= 0) return [];
    // The log has whole seconds. Within one, what was missed came last.
    return [{ ...message, date: Number(message.date) + 999, msgId: `log-${place}` }];
  });
}
