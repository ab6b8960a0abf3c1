import { device } from '#/platform/device.web';
import { textStore } from './textStore';

/** Phones keep the editions' stores apart. In a browser both run under one address and share its storage. */
const prefix = `${device.packageId}/`;

export const keyValue = textStore({
  getItem: async (key) => window.localStorage.getItem(prefix + key),
  setItem: async (key, text) => window.localStorage.setItem(prefix + key, text),
  async multiRemove(keys) {
    for (const key of keys) window.localStorage.removeItem(prefix + key);
  },
  getAllKeys: async () =>
    Object.keys(window.localStorage)
      .filter((name) => name.startsWith(prefix))
      .map((name) => name.slice(prefix.length)),
});
