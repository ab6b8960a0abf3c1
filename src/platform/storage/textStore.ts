import { type Entry, isPersonal } from './entries';
import { refusedChanges } from './refused';

type Store = {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
  multiRemove(keys: string[]): Promise<void>;
  getAllKeys(): Promise<readonly string[]>;
};

/** The general store of small texts, on what the phone or the browser has for it. None of its calls fails. */
export function textStore(store: Store) {
  const refused = refusedChanges<string>();
  /** What is asked for after a logout waits for it: it must neither meet what goes nor go with it. */
  let emptied: Promise<void> = Promise.resolve();

  async function remove(keys: string[]): Promise<void> {
    try {
      await store.multiRemove(keys);
      for (const key of keys) refused.delete(key);
    } catch {
      for (const key of keys) refused.set(key, null);
    }
  }

  async function removeAllPersonal(): Promise<void> {
    const keys = await store.getAllKeys().catch(() => []);
    await remove([...new Set([...keys, ...refused.keys()])].filter(isPersonal));
  }

  return {
    async get(key: Entry): Promise<string | null> {
      await emptied;
      return refused.get(key) ?? (refused.has(key) ? null : store.getItem(key).catch(() => null));
    },
    async set(key: Entry, text: string): Promise<void> {
      await emptied;
      try {
        await store.setItem(key, text);
        refused.delete(key);
      } catch {
        refused.set(key, text);
      }
    },
    async remove(key: Entry): Promise<void> {
      await emptied;
      await remove([key]);
    },
    removePersonal(): void {
      // After what was asked for before it.
      emptied = emptied.then(removeAllPersonal);
    },
  };
}
