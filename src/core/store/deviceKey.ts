import { hkdf } from '@noble/hashes/hkdf.js';
import { sha256 } from '@noble/hashes/sha2.js';

import { readFromChain, saveInChain } from '#/core/session/secureStore';
import { device } from '#/platform/device';
import { randomBytes } from '#/platform/random';

const SERVICE = `${device.packageId}.encryptKey`;
const USER = 'encryptKey';
const CHARACTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

let stateKey: Uint8Array | undefined;
let making: Promise<Uint8Array | undefined> | undefined;

/**
 * The key that the stored state is encrypted under; nothing on a device that has none yet. Rejects when the
 * secure store can't be read, which does not mean that there is no key.
 */
export async function readStateKey(): Promise<Uint8Array | undefined> {
  if (!stateKey) {
    const entry = await readFromChain(SERVICE);
    if (entry) stateKey = derive(entry.password);
  }
  return stateKey;
}

/** As `readStateKey`, but makes the key where there is none; nothing when the new key could not be kept. */
export function readOrMakeStateKey(): Promise<Uint8Array | undefined> {
  // Two first writes share one key.
  making ??= make().finally(() => {
    making = undefined;
  });
  return making;
}

async function make(): Promise<Uint8Array | undefined> {
  const known = await readStateKey();
  if (known) return known;
  const secret = generateRandomKey(64);
  if (await saveInChain(SERVICE, USER, secret)) stateKey = derive(secret);
  return stateKey;
}

function derive(secret: string): Uint8Array {
  const bytes = new TextEncoder().encode(secret);
  return hkdf(sha256, bytes, undefined, new TextEncoder().encode('state'), 32);
}

export function generateRandomKey(length: number): string {
  // Bytes past the last whole round of the characters would favour the first ones.
  const fairBytes = 256 - (256 % CHARACTERS.length);
  let key = '';
  while (key.length < length) {
    for (const byte of randomBytes(length)) {
      if (byte < fairBytes && key.length < length) key += CHARACTERS[byte % CHARACTERS.length];
    }
  }
  return key;
}
