import { getAllDrugReminders } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { keepReminders } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { joined } from '#/platform/joined';
import {
  alarmWasSet,
  endNotices,
  endOf,
  keepAnswer,
  knownEndOf,
  knownReminder,
  readAnswers,
  takenOf,
} from './answers';
import { moveAnswers, takeOver } from './drugs/alarmsOf';
import { versionOf } from './drugs/drugEntry';

/** The reminders of all persons. They are kept for when there is no line. */
export async function readReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await getAllDrugReminders();
  if (reply.code !== 200 || !reply.data) return reply;
  const all = reply.data.map(withFormerDay);
  const known = Constants.store?.getState().phrData.reminders?.all;
  Constants.store?.dispatch(keepReminders({ all, readAt: Date.now() }));
  if (known) noteChanges(known, all);
  return { ...reply, data: all };
}

/** For what the app asks by itself: at its start several questions rest on one reading. */
export const readRemindersOnce = joined(readReminders, sessionNumber);

/** As soon as a dose has rung, the servers name the next day, and none after the last one. */
export function withFormerDay(one: DrugReminder): DrugReminder {
  const before = knownReminder(one.qvo_drug_reminder_id);
  if (!before || before.frequency !== one.frequency) return one;
  const { next_reminder: day, former_reminder } = before;
  const isOver = day && day !== one.next_reminder && isoDay(day) <= isoDay();
  return { ...one, former_reminder: isOver ? day : former_reminder };
}

/** What was changed on this phone is no news of another one. */
export function keepReminder(changed: DrugReminder): void {
  const known = Constants.store?.getState().phrData.reminders;
  const now = withFormerDay(changed);
  const isIt = (one: DrugReminder) => one.qvo_drug_reminder_id === now.qvo_drug_reminder_id;
  if (known)
    Constants.store?.dispatch(
      keepReminders({ ...known, all: known.all.map((one) => (isIt(one) ? { ...one, ...now } : one)) }),
    );
}

/** What other phones have done since the last reading. */
function noteChanges(known: DrugReminder[], reminders: DrugReminder[]): void {
  for (const gone of known) {
    const id = gone.qvo_drug_reminder_id;
    if (reminders.some((one) => one.qvo_drug_reminder_id === id)) continue;
    endNotices('drugReminders', id);
    keepAnswer('drugReminders', String(id), { at: Date.now(), medicine: takenOf(gone) });
  }
  const answers = readAnswers('drugReminders');
  for (const one of reminders) {
    const { qvo_drug_reminder_id: id } = one;
    const before = known.find((other) => other.qvo_drug_reminder_id === id);
    // It may never have rung yet. Whoever took today's dose before there was an alarm would be asked about it, and take a
    // second one.
    if (!before && !answers[id]) alarmWasSet('drugReminders', id);
    if (!before) takeOver(one);
    if (before && versionOf(before) !== versionOf(one)) moveAnswers(before, one);
    // A prescribed course that was entered here ends by itself, unless another phone has moved its end.
    const last = answers[endOf(id)]?.at;
    const isPrescribed = last !== undefined && isoDay(last) === isoDay(one.end_date);
    if (last && !isPrescribed) keepAnswer('drugReminders', endOf(id));
    if (before && wasStopped(before, one) && !isPrescribed)
      keepAnswer('drugReminders', knownEndOf(one), { at: Date.now() });
  }
}

/** Whether somebody has ended it before its last day, and so knows that it is over. */
export const wasStopped = (
  before: DrugReminder,
  { end_date: end }: Pick<DrugReminder, 'end_date'>,
): boolean =>
  Boolean(end) && isoDay(end) <= isoDay() && (!before.end_date || isoDay(before.end_date) > isoDay(end));

/** Those of one person that have not ended. */
export const ringing = (reminders: DrugReminder[] = [], phrId?: PhrId): DrugReminder[] =>
  reminders.filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date));
