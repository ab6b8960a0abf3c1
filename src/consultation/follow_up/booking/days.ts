import { advisedDay } from '#/consultation/follow_up/advice';
import { getShiftsByDate } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { formatDate, isoDay, weekdayName } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { serverDay } from '#/core/utils/moments';
import { paidUntil } from '#/subscriptions/shared/nextPayment';

const FOLLOW_UP_DAYS = 30;

export type Day = { day: string; date: string; viewDate: string };

/** The day on which a cancelled subscription ends, where that takes days off the list. */
export function endOfDays(subscription?: Subscription | null): string {
  const isEnding = Number(subscription?.qvo_subscription_status_id) === SubscriptionStatus.unsubscribe;
  const end = isEnding ? paidUntil(subscription) : '';
  return end <= isoDay(today().add(FOLLOW_UP_DAYS, 'day')) ? end : '';
}

/** The days on offer: from tomorrow to the 30th after the consultation, and only while the subscription lasts. */
export function getNext30Days({ date_added }: Consultation, subscription?: Subscription | null): Day[] {
  const start = dayOf(serverDay(date_added));
  if (!start.isValid()) return [];
  const limit = endOfDays(subscription);

  return Array.from({ length: FOLLOW_UP_DAYS + 1 }, (_, days) => start.add(days, 'day'))
    .map((day) => ({
      day: weekdayName(day),
      date: isoDay(day),
      viewDate: day.format('DD / MM'),
    }))
    .filter(({ date }) => date > isoDay() && (!limit || date < limit));
}

/** The appointment's own day, or the one that the doctor advised. */
const wantedDay = (consultation: Consultation): string =>
  consultation.status === 'scheduled'
    ? serverDay(consultation.scheduled_to)
    : formatDate(advisedDay(consultation), 'YYYY-MM-DD');

/** Whether the plan's end has taken the day that is wanted off the list, or all of them. Any other would mislead. */
export function isCutShort(consultation: Consultation, days: Day[]): boolean {
  const all = getNext30Days(consultation);
  const wanted = all.findIndex(({ date }) => date === wantedDay(consultation));
  return all.length > 0 && (days.length === 0 || wanted >= days.length);
}

/**
 * The day to begin on: the appointment's own, the one that the doctor advised, or that of the doctor's next shift.
 * Nothing when none of them is on offer.
 */
export async function preferredDay(consultation: Consultation, days: Day[], nextShiftDate?: string) {
  const offered = (date?: string) => days.find((day) => day.date === date?.slice(0, 10));
  const { status, location } = consultation;
  const wanted = offered(wantedDay(consultation));
  if (wanted && status !== 'scheduled') {
    const { code, data } = await getShiftsByDate({ location_id: location?.location_id, date: wanted.date });
    if (code !== 200 || !data?.shifts?.length) return offered(nextShiftDate);
  }
  return wanted ?? offered(nextShiftDate);
}
