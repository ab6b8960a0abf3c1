import * as ImagePicker from 'expo-image-picker';

/** A photo or a video on the phone: its address and its MIME type. */
export type PickedPhoto = { path: string; mime: string };

/** Enough to read a prescription, and small enough for a slow network. */
const QUALITY = 0.3;

const options: ImagePicker.ImagePickerOptions = {
  mediaTypes: ['images'],
  quality: QUALITY,
  // Servers and browsers can't show the phone's own format.
  preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

const videoOptions: ImagePicker.ImagePickerOptions = { ...options, mediaTypes: ['videos'] };

/** All answer null when the user cancels or the phone fails. */
export const mediaPicker = {
  takePhoto: (camera: 'front' | 'back' = 'front') =>
    picked(() => ImagePicker.launchCameraAsync({ ...options, cameraType: ImagePicker.CameraType[camera] })),
  choosePhoto: () => picked(() => ImagePicker.launchImageLibraryAsync(options)),
  takeVideo: () =>
    picked(
      () => ImagePicker.launchCameraAsync({ ...videoOptions, cameraType: ImagePicker.CameraType.front }),
      'video/mp4',
    ),
  chooseVideo: () => picked(() => ImagePicker.launchImageLibraryAsync(videoOptions), 'video/mp4'),
};

async function picked(
  pick: () => Promise<ImagePicker.ImagePickerResult>,
  usualType = 'image/jpeg',
): Promise<PickedPhoto | null> {
  try {
    const file = (await pick()).assets?.[0];
    return file ? { path: file.uri, mime: file.mimeType ?? usualType } : null;
  } catch {
    return null;
  }
}
