import type { PhrPerson } from '#/core/records/health';
import { keyValue } from '#/platform/storage/keyValue';

/** The child whose pages the mother follows, as the record stood when she chose it. `switchToPhr` stores it. */
export async function readChosenChild(): Promise<PhrPerson | undefined> {
  try {
    const stored: unknown = JSON.parse((await keyValue.get('childSelected')) ?? 'null');
    return stored && typeof stored === 'object' ? (stored as PhrPerson) : undefined;
  } catch {
    return undefined;
  }
}

export function forgetChosenChild(): void {
  keyValue.set('childSelected', 'null');
  keyValue.set('childSelectedIndex', 'null');
}
