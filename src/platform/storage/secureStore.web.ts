import { device } from '#/platform/device.web';

type Entry = { iv: Uint8Array<ArrayBuffer>; secret: ArrayBuffer };

/** One for each edition, as on a phone. */
const databaseName = `${device.packageId}.secureStore`;
const keyName = 'key';
const encoder = new TextEncoder();

let opened: Promise<IDBDatabase> | undefined;
let loadedKey: Promise<CryptoKey> | undefined;

function settled<Result>(request: IDBRequest<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

function database(): Promise<IDBDatabase> {
  if (!opened) {
    const request = indexedDB.open(databaseName, 1);
    request.onupgradeneeded = () => {
      request.result.createObjectStore('keys');
      request.result.createObjectStore('entries');
    };
    opened = settled(request);
    opened.catch(() => {
      opened = undefined;
    });
  }
  return opened;
}

type TableName = 'keys' | 'entries';

async function read<Value>(table: TableName, name: string): Promise<Value | undefined> {
  return settled((await database()).transaction(table).objectStore(table).get(name));
}

/** Settles once the change is really kept, which a full disk can prevent after the request went well. */
async function change(table: TableName, request: (entries: IDBObjectStore) => IDBRequest): Promise<void> {
  const transaction = (await database()).transaction(table, 'readwrite');
  request(transaction.objectStore(table));
  await new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
}

/** The browser keeps this key for us and hands it to no script, ours included. */
async function loadKey(): Promise<CryptoKey> {
  const stored = await read<CryptoKey>('keys', keyName);
  if (stored) return stored;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  try {
    await change('keys', (keys) => keys.add(made, keyName));
    return made;
  } catch (error) {
    // Another tab was faster.
    const theirs = await read<CryptoKey>('keys', keyName);
    if (theirs) return theirs;
    throw error;
  }
}

function encryptionKey(): Promise<CryptoKey> {
  if (!loadedKey) {
    loadedKey = loadKey();
    loadedKey.catch(() => {
      loadedKey = undefined;
    });
  }
  return loadedKey;
}

/** An entry can only be read under its own name. */
const cipher = (iv: Uint8Array<ArrayBuffer>, name: string) => ({
  name: 'AES-GCM',
  iv,
  additionalData: encoder.encode(name),
});

/** The browser's store for secrets. A failure rejects: it is not the same as an absent entry, which is null. */
export const secureStore = {
  async get(name: string): Promise<string | null> {
    const entry = await read<Entry>('entries', name);
    if (!entry) return null;
    const key = await encryptionKey();
    return new TextDecoder().decode(await crypto.subtle.decrypt(cipher(entry.iv, name), key, entry.secret));
  },
  async set(name: string, text: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const key = await encryptionKey();
    const secret = await crypto.subtle.encrypt(cipher(iv, name), key, encoder.encode(text));
    await change('entries', (entries) => entries.put({ iv, secret } satisfies Entry, name));
  },
  async remove(name: string): Promise<void> {
    await change('entries', (entries) => entries.delete(name));
  },
};
