import { createTimeReminder, deleteTimeReminder, updateTimeReminder } from '#/core/endpoints';
import { minutesOf } from '#/core/medicine/doses';
import type { DrugReminderTime } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import type { DoseRow } from './drugEntry';

export type Request = () => Promise<ApiResponse>;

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

function minutesApart(row: DoseRow, dose: DrugReminderTime): number {
  const apart = Math.abs(minutesOf(row) - minutesOf(dose));
  return Math.min(apart, 24 * 60 - apart);
}

const isSameQuantity = (one: string, other: string) => one === other || Number(one) === Number(other);
