import { advisedDay } from '#/consultation/follow_up/advice';
import { getShiftsByDate } from '#/core/endpoints';
import { type Consultation, heldAt } from '#/core/records/consultations';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { formatDate, isoDay, weekdayName } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { serverDay } from '#/core/utils/moments';
import { paidUntil } from '#/subscriptions/shared/nextPayment';

const FOLLOW_UP_DAYS = 30;

export type Day = { day: string; date: string; viewDate: string };

function planEnd(subscription?: Subscription | null): string {
  const isEnding = Number(subscription?.qvo_subscription_status_id) === SubscriptionStatus.unsubscribe;
  return isEnding ? paidUntil(subscription) : '';
}

/** The day on which a cancelled subscription ends, where that takes days off the list. */
export function endOfDays(consultation: Consultation, subscription?: Subscription | null): string {
  const end = planEnd(subscription);
  return end && getNext30Days(consultation).some(({ date }) => date >= end) ? end : '';
}

/**
 * The days on offer: from tomorrow to the 30th after the consultation, or after the day that its doctor advised, and only
 * while the subscription lasts.
 */
export function getNext30Days(consultation: Consultation, subscription?: Subscription | null): Day[] {
  const held = dayOf(serverDay(heldAt(consultation)));
  if (!held.isValid()) return [];
  const advised = advisedDay(consultation);
  const last = (advised?.isAfter(held) ? advised : held).add(FOLLOW_UP_DAYS, 'day');
  const limit = planEnd(subscription);

  return Array.from({ length: Math.max(0, last.diff(today(), 'day')) }, (_, days) =>
    today().add(days + 1, 'day'),
  )
    .map((day) => ({
      day: weekdayName(day),
      date: isoDay(day),
      viewDate: day.format('DD / MM'),
    }))
    .filter(({ date }) => !limit || date < limit);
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
 * The day to begin on: the appointment's own, the one that the doctor advised or the next on which he is there, and that
 * of his next shift once the advised one has passed.
 */
export async function preferredDay(consultation: Consultation, days: Day[], nextShiftDate?: string) {
  const { status, location } = consultation;
  const place = days.findIndex(({ date }) => date === wantedDay(consultation));
  const wanted = days[place];
  if (!wanted) return days.find(({ date }) => date === nextShiftDate?.slice(0, 10));
  if (status === 'scheduled') return wanted;
  for (const day of days.slice(place, place + 7)) {
    const { code, data } = await getShiftsByDate({ location_id: location?.location_id, date: day.date });
    if (code !== 200 || data?.shifts?.length) return day;
  }
  return wanted;
}
