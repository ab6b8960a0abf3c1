import type { PhrPerson } from '#/core/records/health';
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
