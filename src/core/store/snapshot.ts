import { seal, unseal } from '#/platform/cipher';
import type { FastEntry } from '#/platform/storage/entries';
import { storage } from '#/platform/storage/fastStore';
import { readOrMakeStateKey, readStateKey } from './deviceKey';
import type { RootState } from './reducer';

/** All slices but `general`, which starts afresh in every run. */
export type KeptState = Omit<RootState, 'general'>;

let stored: Partial<KeptState> = {};

/**
 * The state that was stored last; nothing at a first start, or when it is damaged. Rejects when the device key
 * can't be read, since the stored state may then be sound.
 */
export async function retrieveLoggedUser(entry: FastEntry): Promise<Partial<KeptState> | undefined> {
  const sealed = storage.getString(entry);
  const key = sealed && (await readStateKey());
  if (!key) return undefined;
  try {
    stored = JSON.parse(await unseal(sealed, key));
    return stored;
  } catch {
    return undefined;
  }
}

/** Replaces the stored state as a whole. When anything fails the former one stays. */
export async function storeLoggedUser(entry: FastEntry, { general, ...state }: RootState): Promise<void> {
  if (Object.entries(state).every(([slice, value]) => stored[slice as keyof KeptState] === value)) return;
  try {
    const key = await readOrMakeStateKey();
    if (!key) return;
    storage.set(entry, await seal(JSON.stringify(state), key));
    stored = state;
  } catch {}
}
