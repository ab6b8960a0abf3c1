import { useEffect, useState, useSyncExternalStore } from 'react';

import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { readJson } from '#/core/utils/storedValue';
import { notices } from '#/platform/notices';
import { storage } from '#/platform/storage/fastStore';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { endAlarms } from '#/ui/overlays/alarms';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { isOfOneName, isSameMedicine, type Medicine, remindedMedicine } from './shared/sameMedicine';

/** What is asked about, by the entry that keeps the answers. */
export type Asked = 'drugReminders' | 'lactationReminder';

/** The messages that ring for them. */
export const messages = { drugReminders: 'drugReminder', lactationReminder: 'lactationReminder' } as const;

/** A medicine that one person takes. */
type Taken = Medicine & { phrId?: PhrId };

const takenOf = (reminder: DrugReminder): Taken => ({
  ...remindedMedicine(reminder),
  phrId: reminder.phr_id,
});

/** What is known of one dose or feeding. Its alarm may have been moved, renamed or deleted since. */
export type Answer = {
  /** When it was due. */
  at: number;
  /** Whether it was taken. Nothing where it has rung, and nobody has answered. */
  isDone?: boolean;
  /** When that was said. */
  saidAt?: number;
  /** What its alarm was called, and how much it said. */
  name?: string;
  amount?: string;
  /** What it rang for, where its alarm was changed before anybody had answered. */
  was?: string;
  /** Of the end of a prescribed course: how many it has. */
  days?: number;
  /** Of an alarm that was deleted: as it was. */
  gone?: DrugReminder;
  /** Which alarm rings in its place, by its id. */
  by?: number;
};

/**
 * By the dose and its day: "alarm/hour's id/day". Of the alarm itself there is since when it rings as it does, by its bare id
 * (0 where this phone has only read or answered), and what `endOf`, `knownEndOf` and `firstReadOf` name.
 */
export type Answers = Record<string, Answer | undefined>;

/** Longer than from one dose of a medicine to the next. */
const KEPT = 32 * 24 * 60 * 60 * 1000;
/** Of the entry of a dose or feeding. Shorter ones tell of the alarm itself, such as that its medicine was stopped. */
const PARTS = { drugReminders: 3, lactationReminder: 2 } as const;

const changes = tinyStore(0);

/** What was recorded is seen and heard for so long before anything else can be answered. */
export const PAUSE = { drugReminders: 3000, lactationReminder: 1000 } as const;
const lastGiven = tinyStore<{ key?: string }>({});

/** The dose or feeding whose answer still stands alone. */
export function useResting(kind: Asked): string | undefined {
  const last = useTinyStore(lastGiven);
  const [seen, setSeen] = useState(last);
  useEffect(() => {
    const timer = setTimeout(() => setSeen(last), PAUSE[kind]);
    return () => clearTimeout(timer);
  }, [kind, last]);
  return seen === last ? undefined : last.key;
}

export function useAnswers(kind: Asked): Answers {
  const stored = useSyncExternalStore(changes.subscribe, () => storage.getString(kind));
  return readJson(stored) ?? {};
}

export const readAnswers = (kind: Asked): Answers => readJson(storage.getString(kind)) ?? {};

/** Without an answer nothing is known any more. A feeding's notice tells of its child. */
export function keepAnswer(kind: Asked, key: string, answer?: Answer, childId?: PhrId): void {
  const [id = ''] = key.split('/');
  const all: Answers = { [id]: { at: 0 }, ...readAnswers(kind), [key]: answer };
  const stays = ([name, one]: [string, Answer?]) =>
    one && (one.at >= Date.now() - KEPT || (name.split('/').length < PARTS[kind] && !one.gone));
  const kept = Object.entries(all).filter(stays);
  storage.set(kind, JSON.stringify(Object.fromEntries(kept)));
  if (answer?.isDone && !storage.isKept(kind)) QVAlert.show({ body: t('doseNotKept') });
  if (answer?.isDone !== undefined) {
    lastGiven.set({ key });
    endNotices(kind, childId ?? id);
  }
  changes.set(changes.get() + 1);
}

/** Nothing more is to be done for what has rung, in the app or in the phone's list. */
export function endNotices(kind: Asked, id: unknown): void {
  endAlarms(messages[kind], id);
  if (kind === 'drugReminders') notices.remove(({ opens }) => tellsOf(id, opens));
}

function changeAnswers(kind: Asked, changed: (key: string, one?: Answer) => [string, Answer?]): void {
  const all = Object.entries(readAnswers(kind)).map(([key, one]) => changed(key, one));
  if (all.length === 0) return;
  storage.set(kind, JSON.stringify(Object.fromEntries(all)));
  changes.set(changes.get() + 1);
}

/** The answers follow a dose that has another hour now. */
export const renameAnswers = (keyOf: (key: string) => string): void =>
  changeAnswers('drugReminders', (key, one) => [keyOf(key), one]);

// Whoever signs in again is not asked anew about what they took, and nobody else learns what it was.
atLogout(() => {
  for (const kind of ['drugReminders', 'lactationReminder'] as const)
    changeAnswers(kind, (key, one) => [
      key,
      one && { at: one.at, isDone: one.isDone, saidAt: one.saidAt, days: one.days },
    ]);
});

/** Whether a message is of this medicine's reminder. Its sender may have wrapped it. */
export const tellsOf = (reminderId: unknown, message: unknown): boolean =>
  /qvo_drug_reminder_id\W+(\w+)/.exec(JSON.stringify(message) ?? '')?.[1] === String(reminderId);

/** Messages come a little before or after the hour that they are for. */
export const NEAR = 15 * 60 * 1000;

/** As it was read last. */
export const knownReminder = (id: unknown): DrugReminder | undefined =>
  Constants.store
    ?.getState()
    .phrData.reminders?.all.find((one) => isSameId(one.qvo_drug_reminder_id, String(id)));

const alsoGone = (id: unknown, answers = readAnswers('drugReminders')): DrugReminder | undefined =>
  knownReminder(id) ?? answers[String(id)]?.gone;

/** Who takes the medicine of an alarm, also of one that was deleted. */
export const takerOf = (id: unknown): PhrId | undefined => alsoGone(id)?.phr_id;

/**
 * What was answered of an alarm's medicine, the last dose at the end. The doses of its alarms for other weekdays or hours
 * are their own, unless those of `all` are asked for. Those of a deleted one are nobody else's, if `isIt`.
 */
export function answeredOf(
  reminderId: unknown,
  answers = readAnswers('drugReminders'),
  all = false,
  isIt: (one: Medicine, other: Medicine) => boolean = isOfOneName,
): (Answer & { key: string })[] {
  const medicineOf = (id: string): Taken | undefined => {
    const reminder = alsoGone(id, answers);
    return reminder && takenOf(reminder);
  };
  const own = String(reminderId);
  const medicine = medicineOf(own);
  const isOfIt = (id: string): boolean => {
    const other = medicineOf(id);
    if (id === own) return true;
    if (!medicine || !other || !isSameId(medicine.phrId, other.phrId)) return false;
    // A new strength often gets a new alarm.
    return knownReminder(id) ? all && isSameMedicine(medicine, other) : isIt(medicine, other);
  };
  const ids = new Set([own, ...Object.keys(answers).filter((key) => !key.includes('/') && isOfIt(key))]);
  return Object.entries(answers)
    .flatMap(([key, one]) => (one?.isDone === undefined ? [] : { ...one, key }))
    .filter(({ key }) => ids.has(key.split('/')[0] ?? ''))
    .sort((one, other) => one.at - other.at);
}

/** Nobody is asked about what was due before the alarm was set. Of one that was changed, what `rang` is still open. */
export function alarmWasSet(
  kind: Asked,
  id: number | undefined,
  rang: { key: string; at: { valueOf(): number } }[] = [],
): void {
  const known = readAnswers(kind);
  for (const { key, at } of rang)
    if (known[key]?.at !== at.valueOf()) keepAnswer(kind, key, { at: at.valueOf() });
  keepAnswer(kind, String(id), { at: Date.now() });
  if (kind === 'drugReminders') storage.set('medicineRang', Date.now());
}

/** What rings was set before its hour, though this phone may have read of it a moment ago, when another one rang. */
export function alarmRang(id: unknown, sentAt: number): void {
  const key = String(id);
  // Some phones hand over a message only once the app is opened.
  if (Date.now() - sentAt < NEAR) storage.set('medicineRang', Date.now());
  const { [key]: known, [firstReadOf(key)]: firstRead } = readAnswers('drugReminders');
  const at = sentAt - NEAR;
  if (!known || (known.at > at && !known.gone)) keepAnswer('drugReminders', key, { at });
  if (Number(firstRead?.at) > at) keepAnswer('drugReminders', firstReadOf(key), { at });
}

/** The entry of when this phone first read of an alarm that it knew nothing of: doctors may have written since it was set. */
export const firstReadOf = (reminderId: unknown): string => `${reminderId}/read`;

/** Of what was due before, this phone can't tell whether it was taken. */
export const knownSince = (reminderId: unknown, answers = readAnswers('drugReminders')): number =>
  Math.max(...[String(reminderId), firstReadOf(reminderId)].map((key) => answers[key]?.at ?? 0));

/** The entry of a prescribed course's last dose, after which nobody is asked either. */
export const endOf = (reminderId: unknown): string => `${reminderId}/end`;

/** The entry of an alarm's last day, once the member has said what follows: the medicine is stopped, or goes on. */
export const knownEndOf = ({ qvo_drug_reminder_id: id, end_date }: DrugReminder): string =>
  `${id}/${end_date?.slice(0, 10)}`;

/** Who goes by the bell may open the app only when they need a doctor. */
const DAYS_TO_ASK = 90;

/** Whether nobody has said what follows the last day of an alarm. One that ended long ago asks nothing any more. */
export const isEndOpen = (one: DrugReminder): boolean =>
  isoDay(one.end_date) >= isoDay(today().subtract(DAYS_TO_ASK, 'day')) &&
  !readAnswers('drugReminders')[knownEndOf(one)];
