import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';

export type CipherKey = AESEncryptionKey;

/** How many letters of a sealed text are its nonce. */
const NONCE = 16;

/** The digits of a new random key. */
export async function newKeyDigits(): Promise<string> {
  const key = await AESEncryptionKey.generate();
  return key.encoded('hex');
}

export const keyOf = (digits: string): Promise<CipherKey> => AESEncryptionKey.import(digits, 'hex');

/** The phone's own cipher does the work, while the app goes on. Each text gets a new nonce. */
export async function seal(text: string, key: CipherKey): Promise<string> {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), key);
  return sealed.combined('base64');
}

/** Rejects when the text is damaged, or was sealed with another key. */
export async function unseal(sealed: string, key: CipherKey): Promise<string> {
  // In its parts, since Android takes a whole one as bytes only.
  const data = AESSealedData.fromParts(sealed.slice(0, NONCE), sealed.slice(NONCE));
  return new TextDecoder().decode(await aesDecryptAsync(data, key));
}
