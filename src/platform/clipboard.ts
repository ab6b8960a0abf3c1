import { setStringAsync } from 'expo-clipboard';

/** False when the phone or the browser has not taken the text. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
