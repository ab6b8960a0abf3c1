import type { Dayjs } from 'dayjs';
import { type Dismissal, hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { PROGRAMME } from '#/consultation/records/inbox/inboxRequests';
import { heldAt, isCallCompleted } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';

/** Its number stays on the month's line. */
const DAY = 'dddd D\u00A0MMMM';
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

/** The day on which the doctor wants to hear again, counted from when he wrote so. Nothing where he named none. */
export function advisedDay(record: Consultation): Dayjs | undefined {
  const days = Number(record.recommendationInfo?.reminder?.number_of_days);
  const written = dayOf(localMoment(record.recommended_at ?? heldAt(record)));
  return days && written.isValid() ? written.add(days, 'day') : undefined;
}

export const isDue = (record: Consultation): boolean => !advisedDay(record)?.isAfter(today());

export function sayAdvice(record: Consultation): string {
  const day = advisedDay(record);
  if (!day) return t('followUpCtaDescription');
  return isDue(record) ? t('followUpIsDue') : t('followUpOnDay', formatDate(day, DAY));
}

/** As what a "no" to the advice is remembered. */
export const refusalOf = (record: Consultation): Dismissal =>
  isDue(record) ? 'Follow Up' : 'Follow Up Before Its Day';

export async function isRefused(record: Consultation): Promise<boolean> {
  const hidden = await hiddenBanners(record.consultation_id);
  return hidden.includes('Follow Up') || hidden.includes(refusalOf(record));
}
