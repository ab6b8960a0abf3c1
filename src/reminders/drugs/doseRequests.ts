import { createTimeReminder, deleteTimeReminder, updateTimeReminder } from '#/core/endpoints';
import { byHour, minutesOf } from '#/core/medicine/doses';
import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { type DoseRow, type DrugEntry, entryOf } from './drugEntry';

const NOON = 12 * 60;

type Request = () => Promise<ApiResponse>;

/** One request for each difference. The deletes come last, so that a reminder is never without a dose. */
export function doseRequests(
  qvo_drug_reminder_id: number,
  rows: DoseRow[],
  stored: DrugReminderTime[],
): Request[] {
  const known = dosesByRow(rows, stored);
  const changes = rows.flatMap((row): Request[] => {
    const { time, quantity } = row;
    const dose = known.get(row);
    if (!dose) return [() => createTimeReminder({ qvo_drug_reminder_id, time, quantity })];
    return minutesApart(row, dose) === 0 && isSameQuantity(quantity, dose.quantity)
      ? []
      : [() => updateTimeReminder({ id: dose.qvo_drug_reminder_time_id, time, quantity })];
  });
  const kept = [...known.values()];
  const gone = stored.filter((dose) => !kept.includes(dose));
  return [
    ...changes,
    ...gone.map((dose) => () => deleteTimeReminder({ id: dose.qvo_drug_reminder_time_id })),
  ];
}

/** From further apart, one is the morning's and the other the evening's. */
export const MOVED_BY_MINUTES = 6 * 60;

/** What the server has of each row. Many move a dose by deleting its row and adding another: it is changed, and not gone. */
export const dosesByRow = (rows: DoseRow[], stored: DrugReminderTime[]): Map<DoseRow, DrugReminderTime> =>
  nearestFirst(
    rows.flatMap((row) =>
      stored.flatMap((dose) => {
        const isOwn = row.qvo_drug_reminder_time_id === dose.qvo_drug_reminder_time_id;
        const apart = isOwn ? -1 : minutesApart(row, dose);
        return apart <= MOVED_BY_MINUTES ? { one: row, other: dose, apart } : [];
      }),
    ),
  );

/** Each with the nearest of the others that is still free. */
export function nearestFirst<One, Other>(pairs: { one: One; other: Other; apart: number }[]) {
  const found = new Map<One, Other>();
  for (const { one, other } of pairs.sort((pair, next) => pair.apart - next.apart))
    if (!found.has(one) && ![...found.values()].includes(other)) found.set(one, other);
  return found;
}

export function minutesApart(one: { time: string }, other: { time: string }): number {
  const apart = Math.abs(minutesOf(one) - minutesOf(other));
  return Math.min(apart, 24 * 60 - apart);
}

const isSameQuantity = (one: string, other: string) => one === other || Number(one) === Number(other);

/** In what a form differs from the alarm that it was opened with. */
export function changesOf(item: DrugReminder, { name, frequency, end_date, times }: DrugEntry) {
  const isOtherPace = frequency !== item.frequency;
  const requests = doseRequests(item.qvo_drug_reminder_id, times, item.drugReminderTimes ?? []);
  const isRenamed = name !== entryOf(item).name;
  return {
    isRenamed,
    isOtherPace,
    isOtherEnd: end_date !== (item.end_date?.slice(0, 10) || null),
    isOtherDose: isOtherPace || amountsOf(times) !== amountsOf(item.drugReminderTimes),
    ringsOtherwise: isRenamed || isOtherPace || requests.length > 0,
  };
}

/**
 * In the order of the day: ten units in the morning and twenty in the evening are another dose than twenty and ten. A dose
 * that is moved from before noon to after it is another one, too; by an hour or two, nobody is asked about the record.
 */
const amountsOf = (doses: Pick<DoseRow, 'time' | 'quantity'>[] = []) =>
  byHour(doses)
    .map((dose) => [minutesOf(dose) < NOON, Number(dose.quantity) || dose.quantity])
    .join();

/** Nothing is sent after the first that fails. */
export async function sendInTurn(requests: Request[]): Promise<{ refusal?: ApiResponse; taken: number }> {
  for (const [taken, send] of requests.entries()) {
    const response = await send();
    if (!isTaken(response)) return { refusal: response, taken };
  }
  return { taken: requests.length };
}
