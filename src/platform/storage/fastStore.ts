import { createMMKV } from 'react-native-mmkv';

import { device } from '#/platform/device';
import { type FastEntry, isPersonal } from './entries';
import { refusedChanges } from './refused';

type Value = string | number | boolean;

// In a browser both editions share one storage: the name keeps their entries apart.
const store = createMMKV({ id: device.packageId });

const refused = refusedChanges<Value>();

function change(key: string, value: Value | null): void {
  try {
    if (value === null) store.remove(key);
    else store.set(key, value);
    // A phone's store says nothing when it can't remove.
    if (store.contains(key) === (value !== null)) return void refused.delete(key);
  } catch {
    // As below.
  }
  refused.set(key, value);
}

const read = <Type extends Value>(key: string, stored: Type | undefined): Type | undefined =>
  refused.has(key) ? ((refused.get(key) ?? undefined) as Type | undefined) : stored;

/** The synchronous store of small values. In a browser it lies over the local storage. */
export const storage = {
  set: (key: FastEntry, value: Value) => change(key, value),
  getString: (key: FastEntry) => read(key, store.getString(key)),
  getNumber: (key: FastEntry) => read(key, store.getNumber(key)),
  getBoolean: (key: FastEntry) => read(key, store.getBoolean(key)),
  delete: (key: FastEntry) => change(key, null),
  removePersonal(): void {
    for (const key of [...store.getAllKeys(), ...refused.keys()].filter(isPersonal)) change(key, null);
  },
};
