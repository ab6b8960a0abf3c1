import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import * as ImagePicker from 'expo-image-picker';

import { blankNotes } from './videoNotes';

/** A photo or a video on the phone: its address and its MIME type. */
export type PickedPhoto = { path: string; mime: string };

/** Null when the user cancels, and "failed" when the phone could not keep the file: it may be full. */
export type Picked = Promise<PickedPhoto | 'failed' | null>;

/** Enough to read a prescription, and small enough for a slow network. */
const QUALITY = 0.3;

const options: ImagePicker.ImagePickerOptions = {
  mediaTypes: ['images'],
  // Servers and browsers can't show the phone's own format.
  preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

const videoOptions: ImagePicker.ImagePickerOptions = { ...options, mediaTypes: ['videos'] };

/**
 * What a phone notes in its photos and videos, above all the place, never leaves it: posts are public, and a home could
 * be found by them.
 */
export const mediaPicker = {
  takePhoto: (camera: 'front' | 'back' = 'front') =>
    picked(drawnAnew, () =>
      ImagePicker.launchCameraAsync({ ...options, cameraType: ImagePicker.CameraType[camera] }),
    ),
  choosePhoto: () => picked(drawnAnew, () => ImagePicker.launchImageLibraryAsync(options)),
  takeVideo: () =>
    picked(withoutNotes, () =>
      ImagePicker.launchCameraAsync({ ...videoOptions, cameraType: ImagePicker.CameraType.front }),
    ),
  chooseVideo: () => picked(withoutNotes, () => ImagePicker.launchImageLibraryAsync(videoOptions)),
  /** The photo under whose camera Android has closed the app, for want of memory. */
  lostPhoto: () => picked(drawnAnew, ImagePicker.getPendingResultAsync),
};

async function picked(
  prepare: (file: ImagePicker.ImagePickerAsset) => Promise<PickedPhoto>,
  pick: () => Promise<ImagePicker.ImagePickerResult | ImagePicker.ImagePickerErrorResult | null>,
): Picked {
  try {
    const result = await pick();
    const file = result && 'assets' in result && result.assets?.[0];
    return file ? await prepare(file) : null;
  } catch {
    return 'failed';
  }
}

async function drawnAnew({ uri, mimeType }: ImagePicker.ImagePickerAsset): Promise<PickedPhoto> {
  // What is transparent in a picture of this format would be black in the other.
  const isPng = mimeType === 'image/png';
  const format = isPng ? SaveFormat.PNG : SaveFormat.JPEG;
  const drawing = ImageManipulator.manipulate(uri);
  const image = await drawing.renderAsync();
  const { uri: path } = await image.saveAsync({ format, compress: QUALITY });
  // Each can hold fifty megabytes.
  drawing.release();
  image.release();
  return { path, mime: isPng ? 'image/png' : 'image/jpeg' };
}

/** The picker's file is a copy of the phone's own. */
async function withoutNotes({ uri, mimeType }: ImagePicker.ImagePickerAsset): Promise<PickedPhoto> {
  const video = new File(uri).open();
  const read = (offset: number, length: number) => {
    video.offset = offset;
    return video.readBytes(length);
  };
  try {
    for (const { offset, bytes } of await blankNotes(read, video.size ?? 0)) {
      video.offset = offset;
      video.writeBytes(bytes);
    }
  } finally {
    video.close();
  }
  return { path: uri, mime: mimeType ?? 'video/mp4' };
}
