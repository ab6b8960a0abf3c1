import { isValidElement } from 'react';

import { storage } from '#/platform/storage/fastStore';
import { readOrMakeStateKey, readStateKey } from './deviceKey';
import type { RootState } from './reducer';
import { readSealed, removeSealed, writeSealed } from './sealedText';

/** All slices but `general`, which starts afresh in every run. */
const KEPT = [
  'loggedUser',
  'consultationInfo',
  'pregnancy',
  'flow',
  'phrData',
  'ecommerceData',
  'popup',
  'pis',
  'consultation',
] as const satisfies (keyof RootState)[];

export type KeptState = Pick<RootState, (typeof KEPT)[number]>;

/**
 * What the stored entry says of each slice. A save writes the changed slices beside their former versions and
 * then this list, so that the stored state changes as a whole or not at all.
 */
type Contents = Record<string, { version: 0 | 1; pieces: number }>;

let contents: Contents = {};
let stored: Partial<KeptState> = {};

const placeOf = (entry: string, slice: string, version: 0 | 1) => `${entry}.${slice}.${version}`;
const otherVersion = (slice: string) => (contents[slice]?.version === 0 ? 1 : 0);

/**
 * The state that was stored last; nothing at a first start, or when it is damaged. Rejects when the device key
 * can't be read, since the stored state may then be sound.
 */
export async function retrieveLoggedUser(entry: string): Promise<Partial<KeptState> | undefined> {
  try {
    contents = { ...JSON.parse(storage.getString(entry) ?? '{}') };
  } catch {
    return undefined;
  }
  const slices = Object.entries(contents);
  const key = slices.length > 0 && (await readStateKey());
  if (!key) return undefined;
  try {
    stored = Object.fromEntries(
      slices.map(([slice, { version, pieces }]) => [
        slice,
        JSON.parse(readSealed(placeOf(entry, slice, version), pieces, key)),
      ]),
    );
    return stored;
  } catch {
    return undefined;
  }
}

/** Replaces the stored state. When anything fails the former one stays. */
export async function storeLoggedUser(entry: string, state: KeptState): Promise<void> {
  const changed = KEPT.filter((slice) => stored[slice] !== state[slice]);
  if (changed.length === 0) return;
  try {
    const key = await readOrMakeStateKey();
    if (!key) return;
    const next = { ...contents };
    for (const slice of changed) {
      const version = otherVersion(slice);
      const place = placeOf(entry, slice, version);
      // A save that was cut off may have left something here.
      await removeSealed(place);
      const text = JSON.stringify(state[slice], slice === 'popup' ? withoutViews : undefined);
      next[slice] = { version, pieces: await writeSealed(place, text, key) };
    }
    storage.set(entry, JSON.stringify(next));
    contents = next;
    stored = state;
    // Of all slices: the last run may have been cut off right here.
    for (const slice of KEPT) await removeSealed(placeOf(entry, slice, otherVersion(slice)));
  } catch {}
}

/** The inputs of a popup can hold view elements and navigation handles, which mean nothing to another run. */
function withoutViews(_: string, value: unknown): unknown {
  const isHandle = typeof (value as { navigate?: unknown } | null)?.navigate === 'function';
  return isHandle || isValidElement(value) ? undefined : value;
}
