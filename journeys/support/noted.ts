import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';

/** Stands in every file below where a phone writes the place. */
export const PLACE = '+31.95+035.91';

/** A photo that was taken with the phone on its side: 60 × 40 as it is stored, upright as 40 × 60. */
export async function notedPhoto(page: Page): Promise<Buffer> {
  const drawn = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 40 });
    canvas.getContext('2d')?.fillRect(0, 0, 30, 40);
    return canvas.toDataURL('image/jpeg', 0.05).split(',')[1] ?? '';
  });
  const picture = Buffer.from(drawn, 'base64');
  const entry = (tag: number, type: number, count: number, value: number) => {
    const bytes = Buffer.alloc(12);
    bytes.writeUInt16BE(tag, 0);
    bytes.writeUInt16BE(type, 2);
    bytes.writeUInt32BE(count, 4);
    if (type === 3) bytes.writeUInt16BE(value, 8);
    else bytes.writeUInt32BE(value, 8);
    return bytes;
  };
  const nextNone = Buffer.alloc(4);
  const notes = Buffer.concat([
    Buffer.from('Exif\0\0MM\0*\0\0\0\x08', 'latin1'),
    Buffer.from([0, 2]),
    // The orientation "turn right", and where the place is noted.
    entry(0x0112, 3, 1, 6),
    entry(0x8825, 4, 1, 38),
    nextNone,
    Buffer.from([0, 1]),
    entry(0x001b, 7, PLACE.length, 56),
    nextNone,
    Buffer.from(PLACE),
  ]);
  const marker = Buffer.from([0xff, 0xe1, 0, notes.length + 2]);
  return Buffer.concat([picture.subarray(0, 2), marker, notes, picture.subarray(2)]);
}

/** The width and height of a JPEG, as it is stored. */
export function sizeOf(picture: Buffer): [width: number, height: number] {
  const frame = picture.indexOf(Buffer.from([0xff, 0xc0]));
  return [picture.readUInt16BE(frame + 7), picture.readUInt16BE(frame + 5)];
}

/** A short film with a phone's notes in place of those of its maker. */
export function notedVideo(): Buffer {
  const film = readFileSync('src/assets/videos/splashscreen_en.mp4', 'latin1');
  return Buffer.from(film.replace(/Lavf[\d.]+/, PLACE), 'latin1');
}
