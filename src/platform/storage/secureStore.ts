import * as SecureStore from 'expo-secure-store';

/** Readable in the background, and never part of a backup that another phone could restore. */
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** The phone's store for secrets. A failure rejects: it is not the same as an absent entry, which is null. */
export const secureStore = {
  get: (name: string): Promise<string | null> => SecureStore.getItemAsync(name, options),
  set: (name: string, text: string): Promise<void> => SecureStore.setItemAsync(name, text, options),
  remove: (name: string): Promise<void> => SecureStore.deleteItemAsync(name, options),
};
