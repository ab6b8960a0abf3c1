import { events } from '#/core/events';
import { within } from '#/core/utils/within';

/** What the servers keep together: a change to one of it makes old what was read of it. */
export type Subject =
  | 'addresses'
  | 'appointments'
  | 'consultations'
  | 'files'
  | 'interests'
  | 'milestones'
  /** The account, its plan, and the records of the family. */
  | 'member'
  | 'notifications'
  | 'orders'
  | 'posts'
  | 'programmes'
  | 'questions'
  | 'readings'
  | 'reminders'
  | 'visits';

const changes = new Map<Subject, number>();
/** Each counts as a change to everything. */
let messages = 0;

let telling: ReturnType<typeof setTimeout> | undefined;

/** `quiet` is what the open screen shows by itself: only those behind it have to follow. */
export function noteChange(subjects: readonly Subject[], { quiet = false } = {}): void {
  for (const subject of subjects) changes.set(subject, (changes.get(subject) ?? 0) + 1);
  if (subjects.length > 0 && !quiet) tellScreens();
}

/** The servers have news, in whichever words: what was read before may be old. */
export function noteMessage(): void {
  messages += 1;
  tellScreens();
}

function tellScreens(): void {
  clearTimeout(telling);
  // Once whoever made the change has gone on.
  telling = setTimeout(() => events.emit('changed'), 0);
}

export function changesOf(subjects: Iterable<Subject>): number {
  let sum = messages;
  for (const subject of subjects) sum += changes.get(subject) ?? 0;
  return sum;
}

let taken = 0;

/** A server has done what it was asked for. */
export function noteTaken(): void {
  taken++;
}

export const changesTaken = (): number => taken;

/** What has been read of since a reading began. */
let readOf: Set<Subject> | undefined;

/** Begins a reading, and tells what it reads of. */
export function readingOf<Result>(read: () => Result): { result: Result; subjects: Set<Subject> } {
  const subjects = new Set<Subject>();
  readOf = subjects;
  try {
    return { result: read(), subjects };
  } finally {
    readOf = undefined;
  }
}

/** What shows before the servers have it, such as a "like". */
const underWay = new Set<{ subject: Subject; change: Promise<unknown> }>();

export function noteShownAhead(subject: Subject, change: Promise<unknown>): void {
  const entry = { subject, change };
  underWay.add(entry);
  change.finally(() => underWay.delete(entry));
}

/**
 * Answers come in the order in which things happened: what a change has overtaken is read once more. One that shows
 * already is waited for, or the answer would take it back.
 */
export async function readInOrder<Reply>(
  subjects: readonly Subject[],
  send: () => Promise<Reply>,
): Promise<Reply> {
  for (const subject of subjects) readOf?.add(subject);
  for (let tries = 1; ; tries++) {
    const before = changesOf(subjects);
    const reply = await send();
    const ahead = [...underWay].filter(({ subject }) => subjects.includes(subject));
    if (ahead.length > 0) await within(PATIENCE, Promise.all(ahead.map(({ change }) => change)));
    if (changesOf(subjects) === before || tries === MOST_TRIES) return reply;
  }
}

/** While changes come one after another, the last of them refreshes what shows. */
const MOST_TRIES = 3;
/** Nobody waits longer for what they want to read. */
const PATIENCE = 5000;
