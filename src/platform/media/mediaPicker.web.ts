import { addressOfFile, chooseFile } from './chooseFile.web';
import type { PickedPhoto } from './mediaPicker';

export type { PickedPhoto } from './mediaPicker';

const QUALITY = 0.3;
const COMPRESSED = 'image/jpeg';

export const mediaPicker = {
  takePhoto: async (camera: 'front' | 'back' = 'front') =>
    photoOf(await chooseFile('image/*', camera === 'front' ? 'user' : 'environment')),
  choosePhoto: async () => photoOf(await chooseFile('image/*')),
  takeVideo: async () => videoOf(await chooseFile('video/*', 'user')),
  chooseVideo: async () => videoOf(await chooseFile('video/*')),
};

function videoOf(file: File | null): PickedPhoto | null {
  return file && { path: addressOfFile(file, file.name), mime: file.type };
}

async function photoOf(file: File | null): Promise<PickedPhoto | null> {
  if (!file) return null;
  const smaller = await compress(file);
  if (!smaller || smaller.size >= file.size) return { path: addressOfFile(file, file.name), mime: file.type };
  return { path: addressOfFile(smaller, file.name.replace(/\.\w+$/, '.jpg')), mime: COMPRESSED };
}

/** Null for a picture that the browser can't draw. */
async function compress(file: File): Promise<Blob | null> {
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
