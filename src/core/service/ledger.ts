import { events } from '#/core/events';
import { atLogout } from '#/core/session/atLogout';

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
  /** The doctors' directory and posts, and the questions that they have answered. */
  | 'published'
  | 'questions'
  | 'readings'
  | 'reminders'
  | 'visits';

/** What others write: it changes all the time, and the member's own affairs don't hang on it. */
const byOthers: readonly Subject[] = ['posts', 'published'];

export const isByOthers = (subjects: ReadonlySet<Subject>): boolean =>
  [...subjects].every((subject) => byOthers.includes(subject));

const changes = new Map<Subject, number>();
/** Each counts as a change to everything. */
let messages = 0;

let telling: ReturnType<typeof setTimeout> | undefined;

/** `quiet` is what the open screen shows by itself: only those behind it have to follow. */
export function noteChange(subjects: readonly Subject[], { quiet = false } = {}): void {
  for (const subject of subjects) changes.set(subject, (changes.get(subject) ?? 0) + 1);
  if (subjects.length > 0 && !quiet) tellScreens();
}

const gone = new Set<string>();
atLogout(() => gone.clear());

/** One record is there no longer: the list that led to it still has it. Who asks again says nothing new. */
export function noteGone(link: string, subjects: readonly Subject[]): void {
  if (!/\/\d+$/.test(link) || gone.has(link)) return;
  gone.add(link);
  noteChange(subjects);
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

export const changesOf = (subjects: Iterable<Subject>): number => messages + sumOf(changes, subjects);

const answers = new Map<Subject, number>();

/** Tells whether something was read while a change was on its way, and may not know of it. */
export const answersOf = (subjects: Iterable<Subject>): number => sumOf(answers, subjects);

function sumOf(counts: ReadonlyMap<Subject, number>, subjects: Iterable<Subject>): number {
  let sum = 0;
  for (const subject of subjects) sum += counts.get(subject) ?? 0;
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

/** Answers come in the order in which things happened: what a change has overtaken is read once more. */
export async function readInOrder<Reply>(
  subjects: readonly Subject[],
  send: () => Promise<Reply>,
): Promise<Reply> {
  for (const subject of subjects) readOf?.add(subject);
  for (let tries = 1; ; tries++) {
    const before = changesOf(subjects);
    const reply = await send();
    if (changesOf(subjects) !== before && tries < MOST_TRIES) continue;
    for (const subject of subjects) answers.set(subject, (answers.get(subject) ?? 0) + 1);
    return reply;
  }
}

/** While changes come one after another, the last of them refreshes what shows. */
const MOST_TRIES = 3;
