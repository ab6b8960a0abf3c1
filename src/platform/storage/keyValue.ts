import AsyncStorage from '@react-native-async-storage/async-storage';

import { type Entry, isPersonal } from './entries';

/** What is asked for after a logout waits for it: it must neither meet what goes nor go with it. */
let emptied: Promise<void> = Promise.resolve();

/** The general store of small texts. A failed read is an absent entry, a failed write is passed over. */
export const keyValue = {
  async get(key: Entry): Promise<string | null> {
    try {
      await emptied;
      return await AsyncStorage.getItem(key);
    } catch {
      return null;
    }
  },
  async set(key: Entry, text: string): Promise<void> {
    try {
      await emptied;
      await AsyncStorage.setItem(key, text);
    } catch {}
  },
  async remove(key: Entry): Promise<void> {
    try {
      await emptied;
      await AsyncStorage.removeItem(key);
    } catch {}
  },
  removePersonal(): void {
    // After what was asked for before it.
    emptied = emptied.then(removeAllPersonal);
  },
};

async function removeAllPersonal(): Promise<void> {
  try {
    await AsyncStorage.multiRemove((await AsyncStorage.getAllKeys()).filter(isPersonal));
  } catch {}
}
