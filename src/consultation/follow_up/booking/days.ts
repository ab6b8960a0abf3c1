import { advisedDay } from '#/consultation/follow_up/advice';
import { isToCome } from '#/consultation/shared/consultationRecord';
import { getShiftsByDate } from '#/core/endpoints';
import { type Consultation, heldAt } from '#/core/records/consultations';
import type { Subscription } from '#/core/records/subscriptions';
import { formatDate, isoDay, weekdayName } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { serverDay } from '#/core/utils/moments';
import { isLastPeriod, paidUntil } from '#/subscriptions/shared/nextPayment';

const FOLLOW_UP_DAYS = 30;

export type Day = { day: string; date: string; viewDate: string };

/** From tomorrow to the 30th after the consultation, or after the day that its doctor advised. */
function getNext30Days(consultation: Consultation): Day[] {
  const held = dayOf(serverDay(heldAt(consultation)));
  if (!held.isValid()) return [];
  const advised = advisedDay(consultation);
  const last = (advised?.isAfter(held) ? advised : held).add(FOLLOW_UP_DAYS, 'day');
  return Array.from({ length: Math.max(0, last.diff(today(), 'day')) }, (_, place) => {
    const day = today().add(place + 1, 'day');
    return { day: weekdayName(day), date: isoDay(day), viewDate: day.format('DD / MM') };
  });
}

/** The one that the doctor advised, or the appointment's own day, also where that was cancelled. */
function wantedDay(consultation: Consultation): string {
  const advised = consultation.status === 'scheduled' ? undefined : advisedDay(consultation);
  return advised ? formatDate(advised, 'YYYY-MM-DD') : serverDay(consultation.scheduled_to);
}

/** Nobody moves an appointment on its own day, or changes its medium: another day only takes its place. */
export const isTooLateToMove = (record: Consultation): boolean =>
  Boolean(record.scheduled_to) && isToCome(record) && serverDay(record.scheduled_to) <= isoDay();

/** The days on offer: those before the end of a plan that doesn't renew. */
export function offeredDays(consultation: Consultation, subscription?: Subscription | null) {
  const end = isLastPeriod(subscription) ? paidUntil(subscription) : '';
  const all = getNext30Days(consultation);
  const days = end ? all.filter(({ date }) => date < end) : all;
  const gone = all.slice(days.length);
  return {
    days,
    /** Where that takes days off the list. */
    endsOn: gone.length > 0 ? end : '',
    /** The day that is wanted is gone, or every day. Any other would mislead. */
    isCut:
      isTooLateToMove(consultation) ||
      (gone.length > 0 && (days.length === 0 || gone.some(({ date }) => date === wantedDay(consultation)))),
  };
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
