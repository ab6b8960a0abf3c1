import { createMMKV } from 'react-native-mmkv';

import { device } from '#/platform/device';
import { type FastEntry, isPersonal } from './entries';

// In a browser both editions share one storage: the name keeps their entries apart.
const store = createMMKV({ id: device.packageId });

/** The synchronous store of small values. In a browser it lies over the local storage. */
export const storage = {
  set: (key: FastEntry, value: string | number | boolean) => store.set(key, value),
  getString: (key: FastEntry) => store.getString(key),
  getNumber: (key: FastEntry) => store.getNumber(key),
  getBoolean: (key: FastEntry) => store.getBoolean(key),
  delete: (key: FastEntry) => store.remove(key),
  removePersonal(): void {
    for (const key of store.getAllKeys().filter(isPersonal)) store.remove(key);
  },
};
