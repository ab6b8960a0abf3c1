import { isDue, isLossRead, isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import type { InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { findUnread, type Unread } from '#/consultation/records/unread';
import type { Consultation } from '#/core/records/consultations';
import { readInOrder } from '#/core/service/ledger';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';

export type FollowUpState = {
  scheduledConsultation?: Consultation;
  lost?: InboxRow[];
  advised?: Consultation[];
  unread?: Unread;
  hasAny?: boolean;
};

/**
 * For the home: what a doctor has written and nobody has read, the follow-up that is booked, one that is no longer, and
 * those that are due, or else the next that a doctor advises. What the member would not have is left out.
 */
export const checkCurrentAndLatest = (): Promise<ApiResponse<FollowUpState>> =>
  readInOrder(['chats'], async () => {
    const read = await readFollowUps();
    if (!read.data) return asFailure(read);
    const { booked: scheduledConsultation, rows } = read.data;
    const [unread, lost, wanted] = await Promise.all([
      findUnread(rows),
      without(isLossRead, read.data.lost),
      without(isRefused, read.data.advised),
    ]);
    // The card of a lost appointment leads to another.
    const others = wanted.filter(
      ({ consultation_id }) =>
        !lost.some((one) => isSameId(one.parent_consultation_id ?? '', consultation_id)),
    );
    const due = others.filter(isDue);
    const advised = due.length === 0 && !scheduledConsultation ? others.slice(0, 1) : due;
    const hasAny = Boolean(unread || scheduledConsultation || lost.length + advised.length > 0);
    return { code: 200, data: { scheduledConsultation, lost, advised, unread, hasAny } };
  });

async function without<Row>(isGone: (row: Row) => Promise<boolean>, rows: Row[]): Promise<Row[]> {
  const areGone = await Promise.all(rows.map(isGone));
  return rows.filter((_, place) => !areGone[place]);
}
