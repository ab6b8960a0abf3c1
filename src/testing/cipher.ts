// Node's cipher in place of the phone's. It answers at once, so that no test waits for another thread.
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';

const METHOD = 'aes-256-gcm';
const [NONCE, SEAL] = [12, 16];

export const newKeyDigits = async () => randomBytes(32).toString('hex');

export const keyOf = async (digits: string) => Buffer.from(digits, 'hex');

export async function seal(text: string, key: Buffer): Promise<string> {
  const nonce = randomBytes(NONCE);
  const cipher = createCipheriv(METHOD, key, nonce);
  const secret = Buffer.concat([cipher.update(text), cipher.final()]);
  return Buffer.concat([nonce, secret, cipher.getAuthTag()]).toString('base64');
}

export async function unseal(sealed: string, key: Buffer): Promise<string> {
  const bytes = Buffer.from(sealed, 'base64');
  const cipher = createDecipheriv(METHOD, key, bytes.subarray(0, NONCE));
  cipher.setAuthTag(bytes.subarray(-SEAL));
  return Buffer.concat([cipher.update(bytes.subarray(NONCE, -SEAL)), cipher.final()]).toString();
}
