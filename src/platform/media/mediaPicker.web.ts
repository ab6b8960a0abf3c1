import { addressOfFile, chooseFile } from './chooseFile.web';
import type { Picked } from './mediaPicker';
import { blankNotes } from './videoNotes';

export type { Picked, PickedPhoto } from './mediaPicker';

const QUALITY = 0.3;
const COMPRESSED = 'image/jpeg';

export const mediaPicker = {
  takePhoto: async (camera: 'front' | 'back' = 'front') =>
    photoOf(await chooseFile('image/*', camera === 'front' ? 'user' : 'environment')),
  choosePhoto: async () => photoOf(await chooseFile('image/*')),
  takeVideo: async () => videoOf(await chooseFile('video/*', 'user')),
  chooseVideo: async () => videoOf(await chooseFile('video/*')),
  lostPhoto: async (): Picked => null,
};

async function videoOf(file: File | null): Picked {
  if (!file) return null;
  const bytes = new Uint8Array(await file.arrayBuffer());
  const notes = await blankNotes((offset, length) => bytes.slice(offset, offset + length), bytes.length);
  for (const note of notes) bytes.set(note.bytes, note.offset);
  return { path: addressOfFile(new Blob([bytes], { type: file.type }), file.name), mime: file.type };
}

async function photoOf(file: File | null): Picked {
  if (!file) return null;
  const drawn = await drawnAnew(file);
  if (!drawn) return 'failed';
  return { path: addressOfFile(drawn, file.name.replace(/\.\w+$/, '.jpg')), mime: COMPRESSED };
}

/** Null for a picture that the browser can't draw. */
async function drawnAnew(file: File): Promise<Blob | null> {
  try {
    const picture = await createImageBitmap(file);
    const canvas = document.createElement('canvas');
    canvas.width = picture.width;
    canvas.height = picture.height;
    canvas.getContext('2d')?.drawImage(picture, 0, 0);
    return await new Promise((resolve) => canvas.toBlob(resolve, COMPRESSED, QUALITY));
  } catch {
    return null;
  }
}
