import AsyncStorage from '@react-native-async-storage/async-storage';

/** The general store of small texts. A failed read is an absent entry, a failed write is passed over. */
export const keyValue = {
  async get(key: string): Promise<string | null> {
    try {
      return await AsyncStorage.getItem(key);
    } catch {
      return null;
    }
  },
  async set(key: string, text: string): Promise<void> {
    try {
      await AsyncStorage.setItem(key, text);
    } catch {}
  },
  async remove(key: string): Promise<void> {
    try {
      await AsyncStorage.removeItem(key);
    } catch {}
  },
  async getAllKeys(): Promise<readonly string[]> {
    try {
      return await AsyncStorage.getAllKeys();
    } catch {
      return [];
    }
  },
};
