import { useEffect, useState, useSyncExternalStore } from 'react';

import type { DrugReminder } from '#/core/records/reminders';
import { atLogout } from '#/core/session/atLogout';
import { t } from '#/core/text/translate';
import { readJson } from '#/core/utils/storedValue';
import { notices } from '#/platform/notices';
import { storage } from '#/platform/storage/fastStore';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { endAlarms } from '#/ui/overlays/alarms';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** What is asked about, by the entry that keeps the answers. */
export type Asked = 'drugReminders' | 'lactationReminder';

/** The messages that ring for them. */
export const messages = { drugReminders: 'drugReminder', lactationReminder: 'lactationReminder' } as const;

/** Of one dose on its day: when it was due, whether it was taken, `saidAt` when, and what its alarm was called then. */
export type Answer = {
  at: number;
  isDone?: boolean;
  saidAt?: number;
  name?: string;
  rang?: Record<string, number>;
};
/**
 * By the dose and its day. Under the bare id of a reminder stands since when it rings as it does, or 0 where this phone
 * has only answered, and when the doses `rang` that came before it was changed. See `endOf`, too.
 */
export type Answers = Record<string, Answer | undefined>;

/** Longer than from one dose of a medicine to the next. */
const KEPT = 32 * 24 * 60 * 60 * 1000;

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

/** Without an answer the one that was given is taken back. */
export function keepAnswer(kind: Asked, key: string, answer?: Answer): void {
  const [id = ''] = key.split('/');
  const said = answer?.isDone === undefined ? answer : { ...answer, saidAt: Date.now() };
  const all: Answers = { [id]: { at: 0 }, ...readAnswers(kind), [key]: said };
  const oldest = (name: string) => (name.includes('/') ? Date.now() - KEPT : 0);
  const kept = Object.entries(all).filter(([name, one]) => one && one.at >= oldest(name));
  storage.set(kind, JSON.stringify(Object.fromEntries(kept)));
  if (answer?.isDone && !storage.isKept(kind)) QVAlert.show({ body: t('doseNotKept') });
  if (answer?.isDone !== undefined) {
    lastGiven.set({ key });
    endNotices(kind, id);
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

/** The answers follow a dose that has another hour now, and so does what rang. */
export function renameAnswers(keyOf: (key: string) => string): void {
  const renamed = (rang: Record<string, number>) =>
    Object.fromEntries(Object.entries(rang).map(([key, at]) => [keyOf(key), at]));
  changeAnswers('drugReminders', (key, one) => [
    keyOf(key),
    one?.rang ? { ...one, rang: renamed(one.rang) } : one,
  ]);
}

// Whoever signs in again is not asked anew about what they took, and nobody else learns what it was.
atLogout(() => {
  for (const kind of ['drugReminders', 'lactationReminder'] as const)
    changeAnswers(kind, (key, one) => [key, one && { ...one, name: undefined }]);
});

/** Whether a message is of this medicine's reminder. Its sender may have wrapped it. */
export const tellsOf = (reminderId: unknown, message: unknown): boolean =>
  /qvo_drug_reminder_id\W+(\w+)/.exec(JSON.stringify(message) ?? '')?.[1] === String(reminderId);

/** Messages come a little before or after the hour that they are for. */
export const NEAR = 15 * 60 * 1000;

/** The doses of a reminder that were answered on this phone, with the hours that they had then. */
export const answeredOf = (
  reminderId: unknown,
  answers = readAnswers('drugReminders'),
): (Answer & { key: string })[] =>
  Object.entries(answers).flatMap(([key, one]) =>
    one?.isDone !== undefined && key.startsWith(`${reminderId}/`) ? { ...one, key } : [],
  );

/** Nobody is asked about what was due before the alarm was set. Of one that was changed, what `rang` is still open. */
export const alarmWasSet = (kind: Asked, id: number | undefined, rang?: Answer['rang']): void =>
  keepAnswer(kind, String(id), { at: Date.now(), rang });

/** Of an alarm that another phone has set, its first message here tells since when it rings. */
export function alarmRang(id: unknown, sentAt: number): void {
  const key = String(id);
  if (!readAnswers('drugReminders')[key]) keepAnswer('drugReminders', key, { at: sentAt - NEAR });
}

/** The entry of a prescribed course's last dose, after which nobody is asked either. */
export const endOf = (reminderId: unknown): string => `${reminderId}/end`;

/** The entry of an alarm's last day, once the member has said what follows: the medicine is stopped, or goes on. */
export const knownEndOf = ({ qvo_drug_reminder_id: id, end_date }: DrugReminder): string =>
  `${id}/${end_date?.slice(0, 10)}`;
