import { useSyncExternalStore } from 'react';

import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { tinyStore } from '#/ui/hooks/tinyStore';

/** What is asked about, by the entry that keeps the answers. */
export type Asked = 'drugReminders' | 'lactationReminder';

/** Of one dose on its day: when it was due, and whether it was taken. */
type Answer = { at: number; isDone?: boolean };
/** By the dose and its day. Under the bare id of a reminder stands since when it rings as it does, and see `endOf`. */
export type Answers = Record<string, Answer | undefined>;

/** Longer than any dose is asked about. */
const KEPT = 3 * 24 * 60 * 60 * 1000;

const changes = tinyStore(0);

export function useAnswers(kind: Asked): Answers {
  const stored = useSyncExternalStore(changes.subscribe, () => storage.getString(kind));
  return readJson(stored) ?? {};
}

/** Without an answer the one that was given is taken back. */
export function keepAnswer(kind: Asked, key: string, answer?: Answer): void {
  const all: Answers = { ...readJson(storage.getString(kind)), [key]: answer };
  const kept = Object.entries(all).filter(([, one]) => one && one.at > Date.now() - KEPT);
  storage.set(kind, JSON.stringify(Object.fromEntries(kept)));
  changes.set(changes.get() + 1);
}

/** Nobody is asked about what was due before the alarm was set. */
export const alarmWasSet = (kind: Asked, id: number | undefined): void =>
  keepAnswer(kind, String(id), { at: Date.now() });

/** The entry of a prescribed course's last dose, after which nobody is asked either. */
export const endOf = (reminderId: number | undefined): string => `${reminderId}/end`;
