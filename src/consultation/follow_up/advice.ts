import type { Dayjs } from 'dayjs';
import { type Dismissal, hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { PROGRAMME } from '#/consultation/records/inbox/inboxRequests';
import { heldAt, isCallCompleted } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { dayOf, today } from '#/core/time/days';
import { localMoment } from '#/core/time/moments';

const FOLLOW_UP_MS = 30 * 86_400_000;
/** By their categories. */
const NEVER_FOLLOWED_UP = [PROGRAMME, 2];

/** Later than this, no day can be booked any more. */
export const isWithinFollowUpDays = (record: Consultation): boolean =>
  serverNow() - localMoment(heldAt(record)).valueOf() <= FOLLOW_UP_MS;

export const mayFollowUp = (record: Consultation): boolean =>
  isCallCompleted(record) &&
  isWithinFollowUpDays(record) &&
  !NEVER_FOLLOWED_UP.includes(Number(record.qvo_consultation_category_id));

/** After how many days the doctor wants to hear again. 0 where he named none. */
export const advisedDays = ({ recommendationInfo }: Consultation): number =>
  Number(recommendationInfo?.reminder?.number_of_days) || 0;

/** The day on which they are over, counted from when he wrote so. */
export function advisedDay(record: Consultation): Dayjs | undefined {
  const days = advisedDays(record);
  const written = dayOf(localMoment(record.recommended_at ?? heldAt(record)));
  return days && written.isValid() ? written.add(days, 'day') : undefined;
}

export const isDue = (record: Consultation): boolean => !advisedDay(record)?.isAfter(today());

/** As what a "no" to the advice is remembered. */
export const refusalOf = (record: Consultation): Dismissal =>
  isDue(record) ? 'Follow Up' : 'Follow Up Before Its Day';

export async function isRefused(record: Consultation): Promise<boolean> {
  const hidden = await hiddenBanners(record.consultation_id);
  return hidden.includes('Follow Up') || hidden.includes(refusalOf(record));
}
