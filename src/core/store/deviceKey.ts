import { readFromChain, removeFromChain, saveInChain } from '#/core/session/secureStore';
import { type CipherKey, keyOf, newKeyDigits } from '#/platform/cipher';
import { device } from '#/platform/device';
import { joined } from '#/platform/joined';

const SERVICE = `${device.packageId}.stateKey` as const;
/** Where earlier builds kept a key for another cipher. */
const FORMER_SERVICE = `${device.packageId}.encryptKey` as const;
const USER = 'encryptKey';

let stateKey: CipherKey | undefined;

/**
 * The key that the stored state is encrypted under; nothing on a device that has none yet. Rejects when the
 * secure store can't be read, which does not mean that there is no key.
 */
export async function readStateKey(): Promise<CipherKey | undefined> {
  if (!stateKey) {
    const entry = await readFromChain(SERVICE);
    if (entry) stateKey = await keyOf(entry.password);
  }
  return stateKey;
}

/** As `readStateKey`, but makes the key where there is none; nothing when the new key could not be kept. */
export const readOrMakeStateKey = joined(async (): Promise<CipherKey | undefined> => {
  const known = await readStateKey();
  if (known) return known;
  const digits = await newKeyDigits();
  if (await saveInChain(SERVICE, USER, digits)) stateKey = await keyOf(digits);
  removeFromChain(FORMER_SERVICE);
  return stateKey;
});
