import { device } from '#/platform/device.web';

/** Phones keep the editions' stores apart. In a browser both run under one address and share its storage. */
const prefix = `${device.packageId}/`;

export const keyValue = {
  async get(key: string): Promise<string | null> {
    try {
      return window.localStorage.getItem(prefix + key);
    } catch {
      return null;
    }
  },
  async set(key: string, text: string): Promise<void> {
    try {
      window.localStorage.setItem(prefix + key, text);
    } catch {}
  },
  async remove(key: string): Promise<void> {
    try {
      window.localStorage.removeItem(prefix + key);
    } catch {}
  },
  async getAllKeys(): Promise<readonly string[]> {
    try {
      const keys = Object.keys(window.localStorage);
      return keys.filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length));
    } catch {
      return [];
    }
  },
};
