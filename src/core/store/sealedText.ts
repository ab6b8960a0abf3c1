import { xchacha20poly1305 } from '@noble/ciphers/chacha.js';
import { randomBytes } from '#/platform/random';
import { storage } from '#/platform/storage/fastStore';
import { pause } from './pause';

/** How many characters are encrypted and written at once: a few milliseconds on a cheap phone. */
const PIECE = 2000;
/** How many milliseconds the writing may take before a frame can be drawn. */
const TURN = 4;
const NONCE = 24;

let turnStart = 0;

/** Writes a text encrypted, in entries that are named for it. Returns how many these are. */
export async function writeSealed(name: string, text: string, key: Uint8Array): Promise<number> {
  let pieces = 0;
  for (let start = 0, end = 0; start < text.length; start = end, pieces += 1) {
    end = start + PIECE;
    if (isFirstHalf(text.charCodeAt(end - 1))) end += 1;
    await giveWay();
    const place = `${name}.${pieces}`;
    storage.set(place, seal(text.slice(start, end), key, place));
  }
  return pieces;
}

/** Throws when an entry is missing or damaged, or was written with another key or for another place. */
export function readSealed(name: string, pieces: number, key: Uint8Array): string {
  const places = Array.from({ length: pieces }, (_, index) => `${name}.${index}`);
  return places.map((place) => unseal(storage.getString(place) ?? '', key, place)).join('');
}

export async function removeSealed(name: string): Promise<void> {
  let pieces = 0;
  while (storage.getString(`${name}.${pieces}`) !== undefined) pieces += 1;
  // The last one first: after a removal that was cut off, the next one still finds the rest.
  while (pieces > 0) {
    pieces -= 1;
    storage.delete(`${name}.${pieces}`);
    await giveWay();
  }
}

/** Lets the app go on when the present turn has taken long enough. */
async function giveWay(): Promise<void> {
  if (performance.now() - turnStart < TURN) return;
  await pause(0);
  turnStart = performance.now();
}

/** Some signs, most emoji among them, take two characters that can't be encoded apart. */
const isFirstHalf = (character: number) => character >= 0xd800 && character < 0xdc00;

const bytesOf = (text: string) => new TextEncoder().encode(text);

function seal(text: string, key: Uint8Array, place: string): string {
  const nonce = randomBytes(NONCE);
  const secret = xchacha20poly1305(key, nonce, bytesOf(place)).encrypt(bytesOf(text));
  return btoa(String.fromCharCode(...nonce, ...secret));
}

function unseal(sealed: string, key: Uint8Array, place: string): string {
  const characters = atob(sealed);
  const bytes = new Uint8Array(characters.length);
  for (let index = 0; index < bytes.length; index += 1) bytes[index] = characters.charCodeAt(index);
  const cipher = xchacha20poly1305(key, bytes.subarray(0, NONCE), bytesOf(place));
  return new TextDecoder().decode(cipher.decrypt(bytes.subarray(NONCE)));
}
