import { device } from '#/platform/device.web';
import { type Entry, isPersonal } from './entries';

/** Phones keep the editions' stores apart. In a browser both run under one address and share its storage. */
const prefix = `${device.packageId}/`;

export const keyValue = {
  async get(key: Entry): Promise<string | null> {
    try {
      return window.localStorage.getItem(prefix + key);
    } catch {
      return null;
    }
  },
  async set(key: Entry, text: string): Promise<void> {
    try {
      window.localStorage.setItem(prefix + key, text);
    } catch {}
  },
  async remove(key: Entry): Promise<void> {
    try {
      window.localStorage.removeItem(prefix + key);
    } catch {}
  },
  removePersonal(): void {
    try {
      const names = Object.keys(window.localStorage).filter((name) => name.startsWith(prefix));
      for (const name of names) {
        if (isPersonal(name.slice(prefix.length))) window.localStorage.removeItem(name);
      }
    } catch {}
  },
};
