import dayjs from 'dayjs';
import { deleteDrugReminder, getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesText, hasEnded, sayCourse } from '#/core/medicine/course';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { hasLeftFamily } from '#/core/session/family';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { keepReminders } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { untilTold } from '#/home/shared/confirmed';
import { joined } from '#/platform/joined';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import {
  alarmWasSet,
  endNotices,
  endOf,
  firstReadOf,
  keepAnswer,
  knownEndOf,
  knownReminder,
  readAnswers,
} from './answers';
import { alarmsOf, isSilent, keepGone, moveAnswers, takeOver } from './drugs/alarmsOf';
import { versionOf } from './drugs/drugEntry';
import { alarmName } from './drugs/sayAlarm';
import { ringsNoMoreToday, soonAgain } from './drugs/soonAgain';
import { type Alarm, openOf } from './due';
import { isOfOneName, isSameMedicine, type Medicine, remindedMedicine } from './shared/sameMedicine';

/** The reminders of all persons. They are kept for when there is no line. */
export async function readReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await getAllDrugReminders();
  if (reply.code !== 200 || !reply.data) return reply;
  const all = reply.data.map(withFormerDay);
  const known = Constants.store?.getState().phrData.reminders;
  Constants.store?.dispatch(keepReminders({ all, readAt: Date.now() }));
  if (known) noteChanges(known.all, all, known.readAt);
  else noteFirst(all);
  return { ...reply, data: all };
}

/** Without a line, those that were read last. */
export async function readOrKnown(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await readReminders();
  const known = Constants.store?.getState().phrData.reminders;
  return hasAnswered(reply) || !known ? reply : { code: 200, data: known.all, readAt: known.readAt };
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
  endNews(changed);
  const known = Constants.store?.getState().phrData.reminders;
  const now = withFormerDay(changed);
  const isIt = (one: DrugReminder) => one.qvo_drug_reminder_id === now.qvo_drug_reminder_id;
  if (known)
    Constants.store?.dispatch(
      keepReminders({ ...known, all: known.all.map((one) => (isIt(one) ? { ...one, ...now } : one)) }),
    );
}

export async function deleteReminder({ id }: { id: number }): Promise<ApiResponse> {
  const gone = knownReminder(id);
  const send = () => deleteDrugReminder({ id });
  const response = await (gone ? untilTold(deletionOf(gone), send) : send());
  const known = Constants.store?.getState().phrData.reminders;
  if (response.code !== 204 || !known || !gone) return response;
  Constants.store?.dispatch(
    keepReminders({ ...known, all: known.all.filter((one) => one.qvo_drug_reminder_id !== id) }),
  );
  noteGone(gone);
  return response;
}

const deletionOf = (reminder: DrugReminder) =>
  ({
    kind: 'alarmDeleted',
    sent: { id: reminder.qvo_drug_reminder_id },
    text: alarmName(reminder),
    begin: { name: 'QVPhrDrugs', params: { phrId: reminder.phr_id } },
  }) as const;

function noteGone(gone: DrugReminder): void {
  const id = gone.qvo_drug_reminder_id;
  endNews(gone);
  endNotices('drugReminders', id);
  alarmWasSet('drugReminders', id, openOf(alarmsOf(gone, dayjs())));
  keepGone(gone);
}

/** What another phone had made of an alarm, and holds no longer: somebody would go by its dose. */
const endNews = ({ qvo_drug_reminder_id: id }: DrugReminder): void => endAlarms('otherPhones', id);

/** Who relies on an alarm doesn't miss its sound. */
function tellOf(reminder: DrugReminder, ...lines: (string | false)[]): void {
  const { qvo_drug_reminder_id: id, phr_id: phrId } = reminder;
  endNews(reminder);
  if (hasLeftFamily(phrId)) return;
  const body = lines.filter(Boolean).join('\n');
  const text = alarmName(reminder);
  const onPress = () => navigate('QVPhrDrugs', { phrId });
  showAlarm({ kind: 'otherPhones', id, say: () => ({ text, body }), onPress });
}

/** Another phone has changed it. Whoever takes the medicine may only ever see this one. */
function followOther(before: DrugReminder, now: DrugReminder, readAt: number): void {
  const [was = '', is = ''] = [before, now].map((one) =>
    [alarmName(one), dosesText(courseOfReminder(one))].join('\n'),
  );
  const [end, endNow] = [before, now].map(({ end_date }) => end_date?.slice(0, 10));
  // It may have been moved before its new hour, and have rung.
  const silent = moveAnswers(before, now, was !== is, readAt).filter(({ at }) => at.valueOf() < readAt);
  if (was !== is || end !== endNow) tellOfChange(now, end !== endNow, silent);
}

function tellOfChange(now: DrugReminder, hasOtherEnd = false, silent: Alarm[] = []): void {
  const course = courseOfReminder(now);
  const until = hasOtherEnd && (sayCourse(course).end || t('drugsAdd_forever_drug'));
  const lines = [dosesText(course), until, soonAgain(now), ringsNoMoreToday(silent)];
  tellOf(now, t('alarmChangedElsewhere'), ...lines);
}

/** They may have rung on another phone alone, and been answered there. Who signs in again is still asked. */
function noteFirst(reminders: DrugReminder[]): void {
  const answers = readAnswers('drugReminders');
  for (const { qvo_drug_reminder_id: id } of reminders)
    if (!answers[id]) keepAnswer('drugReminders', firstReadOf(id), { at: Date.now() });
}

/** What other phones have done since the last reading. */
function noteChanges(known: DrugReminder[], reminders: DrugReminder[], readAt: number): void {
  const moved: DrugReminder[] = [];
  for (const gone of known) {
    if (reminders.some((one) => one.qvo_drug_reminder_id === gone.qvo_drug_reminder_id)) continue;
    noteGone(gone);
    // Many move an alarm by deleting it and adding another.
    const anew = ringing(reminders, gone.phr_id).filter(
      (one) =>
        isOfOneName(remindedMedicine(gone), remindedMedicine(one)) &&
        !known.some((other) => other.qvo_drug_reminder_id === one.qvo_drug_reminder_id),
    );
    moved.push(...anew);
    // On its last day it was over for whoever has deleted it.
    const isOver = Boolean(gone.end_date) && isoDay(gone.end_date) <= isoDay();
    if (anew.length === 0 && !isOver) tellOf(gone, t('alarmDeletedElsewhere'));
  }
  const answers = readAnswers('drugReminders');
  for (const one of reminders) {
    const { qvo_drug_reminder_id: id } = one;
    const before = known.find((other) => other.qvo_drug_reminder_id === id);
    // It may never have rung yet. Whoever took today's dose before there was an alarm would be asked about it, and take a
    // second one.
    if (!before && !answers[id]) alarmWasSet('drugReminders', id);
    if (!before) takeOver(one);
    if (moved.includes(one)) tellOfChange(one);
    if (before && versionOf(before) !== versionOf(one)) followOther(before, one, readAt);
    // A prescribed course that was entered here ends by itself, unless another phone has moved its end.
    const last = answers[endOf(id)]?.at;
    const isPrescribed = last !== undefined && isoDay(last) === isoDay(one.end_date);
    if (last && !isPrescribed) keepAnswer('drugReminders', endOf(id));
    if (before && wasStopped(before, one) && !isPrescribed)
      keepAnswer('drugReminders', knownEndOf(one), { at: Date.now() });
  }
}

/** Whether somebody has ended it early, and so knows that it is over. Until today's last dose it is not. */
export const wasStopped = (before: DrugReminder, now: DrugReminder): boolean =>
  isSilent(now) && (!before.end_date || isoDay(before.end_date) > isoDay(now.end_date));

/** Those of one person that have not ended. */
export const ringing = (reminders: DrugReminder[] = [], phrId?: PhrId): DrugReminder[] =>
  reminders.filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date));

/** It may have an alarm for each of its hours. */
export const ringingFor = (medicine: Medicine, reminders?: DrugReminder[], phrId?: PhrId): DrugReminder[] =>
  ringing(reminders, phrId).filter((one) => isSameMedicine(remindedMedicine(one), medicine));
