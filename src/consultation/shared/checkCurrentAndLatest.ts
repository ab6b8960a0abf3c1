import { isDue, isLossRead, isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import { chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import type { InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { findNews, type News } from '#/consultation/records/news';
import { type Consultation, heldAt } from '#/core/records/consultations';
import { readInOrder } from '#/core/service/ledger';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { serverNow } from '#/core/session/serverClock';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';

const DAY = 86_400_000;

export type FollowUpState = {
  scheduledConsultation?: Consultation;
  lost?: InboxRow[];
  /** Of each patient whom no doctor has reached today. */
  missed?: Consultation[];
  advised?: Consultation[];
  news?: News[];
  hasAny?: boolean;
};

/**
 * For the home: what doctors have written or are to write, the follow-up that is booked, one that is no longer, and
 * those that are due, or else the next that a doctor advises. What the member would not have is left out.
 */
export const checkCurrentAndLatest = (): Promise<ApiResponse<FollowUpState>> =>
  readInOrder(['chats', 'programmes'], async () => {
    const read = await readFollowUps();
    if (!read.data) return asFailure(read);
    const { booked: scheduledConsultation, rows } = read.data;
    const [news, missed, lost, wanted] = await Promise.all([
      findNews(rows),
      findMissed(rows),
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
    const hasAny =
      Boolean(scheduledConsultation) || news.length + missed.length + lost.length + advised.length > 0;
    return { code: 200, data: { scheduledConsultation, missed, lost, advised, news, hasAny } };
  });

/** Who has just lost the doctor, and has neither asked again nor said "no". A question that was left before that is none. */
function findMissed(rows: Consultation[]): Promise<Consultation[]> {
  const latest = rows.filter((row, place) => rows.findIndex((one) => one.phr_id === row.phr_id) === place);
  const lost = latest.filter((row) => row.location && serverNow() - localMoment(heldAt(row)).valueOf() < DAY);
  return without(
    async (row) => chooseBanner(row, await hiddenBanners(row.consultation_id)) !== 'Call Completion',
    lost,
  );
}

async function without<Row>(isGone: (row: Row) => Promise<boolean>, rows: Row[]): Promise<Row[]> {
  const areGone = await Promise.all(rows.map(isGone));
  return rows.filter((_, place) => !areGone[place]);
}
