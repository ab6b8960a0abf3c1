import { isValidElement } from 'react';

import { seal, unseal } from '#/platform/cipher';
import type { FastEntry } from '#/platform/storage/entries';
import { storage } from '#/platform/storage/fastStore';
import { readOrMakeStateKey, readStateKey } from './deviceKey';
import type { RootState } from './reducer';

/** All slices but `general`, which starts afresh in every run. */
const KEPT = [
  'loggedUser',
  'consultationInfo',
  'pregnancy',
  'lastLoss',
  'drafts',
  'flow',
  'phrData',
  'ecommerceData',
  'popup',
  'pis',
  'consultation',
] as const satisfies (keyof RootState)[];

export type KeptState = Pick<RootState, (typeof KEPT)[number]>;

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
export async function storeLoggedUser(entry: FastEntry, state: KeptState): Promise<void> {
  if (KEPT.every((slice) => stored[slice] === state[slice])) return;
  try {
    const key = await readOrMakeStateKey();
    if (!key) return;
    const kept = Object.fromEntries(KEPT.map((slice) => [slice, state[slice]]));
    kept.popup = JSON.parse(JSON.stringify(state.popup, withoutViews));
    storage.set(entry, await seal(JSON.stringify(kept), key));
    stored = state;
  } catch {}
}

/** The inputs of a popup can hold view elements and navigation handles, which mean nothing to another run. */
function withoutViews(_: string, value: unknown): unknown {
  const isHandle = typeof (value as { navigate?: unknown } | null)?.navigate === 'function';
  return isHandle || isValidElement(value) ? undefined : value;
}
