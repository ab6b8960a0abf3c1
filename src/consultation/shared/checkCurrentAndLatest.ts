import { isDue, isLossRead, isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import type { InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { findNews, type News } from '#/consultation/records/news';
import type { Consultation } from '#/core/records/consultations';
import { readInOrder } from '#/core/service/ledger';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';

export type FollowUpState = {
  scheduledConsultation?: Consultation;
  lost?: InboxRow[];
  advised?: Consultation[];
  news?: News[];
  hasAny?: boolean;
};

/**
 * For the home: what doctors have written or are to write, the follow-up that is booked, one that is no longer, and
 * those that are due, or else the next that a doctor advises. What the member would not have is left out.
 */
export const checkCurrentAndLatest = (): Promise<ApiResponse<FollowUpState>> =>
  readInOrder(['chats'], async () => {
    const read = await readFollowUps();
    if (!read.data) return asFailure(read);
    const { booked: scheduledConsultation, rows } = read.data;
    const [news, lost, wanted] = await Promise.all([
      findNews(rows),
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
    const hasAny = Boolean(scheduledConsultation) || news.length + lost.length + advised.length > 0;
    return { code: 200, data: { scheduledConsultation, lost, advised, news, hasAny } };
  });

async function without<Row>(isGone: (row: Row) => Promise<boolean>, rows: Row[]): Promise<Row[]> {
  const areGone = await Promise.all(rows.map(isGone));
  return rows.filter((_, place) => !areGone[place]);
}
