import * as ImagePicker from 'expo-image-picker';

/** A photo on the phone: its address and its MIME type. */
export type PickedPhoto = { path: string; mime: string };

/** Enough to read a prescription, and small enough for a slow network. */
const QUALITY = 0.3;

const options: ImagePicker.ImagePickerOptions = {
  mediaTypes: ['images'],
  quality: QUALITY,
  // Servers and browsers can't show the phone's own format.
  preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

/** Both answer null when the user cancels or the phone fails. */
export const mediaPicker = {
  takePhoto: (camera: 'front' | 'back' = 'front') =>
    photoOf(() => ImagePicker.launchCameraAsync({ ...options, cameraType: ImagePicker.CameraType[camera] })),
  choosePhoto: () => photoOf(() => ImagePicker.launchImageLibraryAsync(options)),
};

async function photoOf(pick: () => Promise<ImagePicker.ImagePickerResult>): Promise<PickedPhoto | null> {
  try {
    const photo = (await pick()).assets?.[0];
    return photo ? { path: photo.uri, mime: photo.mimeType ?? 'image/jpeg' } : null;
  } catch {
    return null;
  }
}
