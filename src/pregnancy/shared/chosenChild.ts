import type { PhrId, PhrPerson } from '#/core/records/health';
import { atLogout } from '#/core/session/atLogout';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

/** The child whose pages the mother follows, as the record stood when she chose it. `switchToPhr` stores it. */
export async function readChosenChild(): Promise<PhrPerson | undefined> {
  const stored = await storedValue<PhrPerson>('childSelected');
  return typeof stored === 'object' ? stored : undefined;
}

export function forgetChosenChild(): void {
  keyValue.set('childSelected', 'null');
  keyValue.set('childSelectedIndex', 'null');
}

let turnedTo: PhrId | undefined;
atLogout(() => noteTurnedTo());

/** The tools go on with the child to whom she has turned last, in any of them: twins have the same vaccines due. */
export function noteTurnedTo(phrId?: PhrId): void {
  turnedTo = phrId;
}

export const turnedToLast = (): PhrId | undefined => turnedTo;
