import { advisedDay } from '#/consultation/follow_up/advice';
import { heldAt } from '#/consultation/shared/consultationRecord';
import { getShiftsByDate } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { formatDate, isoDay, weekdayName } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';
import { serverDay } from '#/core/time/moments';
import { paidUntil } from '#/subscriptions/shared/plans/nextPayment';

const FOLLOW_UP_DAYS = 30;

export type Day = { day: string; date: string; viewDate: string };

/** The days on offer: from tomorrow to the 30th after the consultation, and only while the subscription lasts. */
export function getNext30Days(consultation: Consultation, subscription?: Subscription | null): Day[] {
  const start = dayOf(serverDay(heldAt(consultation)));
  if (!start.isValid()) return [];
  const today = isoDay();
  const isEnding = Number(subscription?.qvo_subscription_status_id) === SubscriptionStatus.unsubscribe;
  const limit = isEnding && paidUntil(subscription);

  return Array.from({ length: FOLLOW_UP_DAYS + 1 }, (_, days) => start.add(days, 'day'))
    .map((day) => ({
      day: weekdayName(day),
      date: isoDay(day),
      viewDate: day.format('DD / MM'),
    }))
    .filter(({ date }) => date > today && (!limit || date < limit));
}

/**
 * The day to begin on: the appointment's own, the one that the doctor advised, or that of the doctor's next shift.
 * Nothing when none of them is on offer.
 */
export async function preferredDay(consultation: Consultation, days: Day[], nextShiftDate?: string) {
  const offered = (date?: string) => days.find((day) => day.date === date?.slice(0, 10));
  const { status, scheduled_to, location } = consultation;
  if (status === 'scheduled') return offered(serverDay(scheduled_to)) ?? offered(nextShiftDate);

  const advised = offered(formatDate(advisedDay(consultation), 'YYYY-MM-DD'));
  if (advised) {
    const { code, data } = await getShiftsByDate({ location_id: location?.location_id, date: advised.date });
    if (code === 200 && data?.shifts?.length) return advised;
  }
  return offered(nextShiftDate);
}
