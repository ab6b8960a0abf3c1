import { createMMKV } from 'react-native-mmkv';

import { device } from '#/platform/device';

// In a browser both editions share one storage: the name keeps their entries apart.
const store = createMMKV({ id: device.packageId });

/** The synchronous store of small values. In a browser it lies over the local storage. */
export const storage = {
  set: (key: string, value: string | number | boolean) => store.set(key, value),
  getString: (key: string) => store.getString(key),
  getNumber: (key: string) => store.getNumber(key),
  getBoolean: (key: string) => store.getBoolean(key),
  delete: (key: string) => store.remove(key),
};
