import * as Application from 'expo-application';
import { Directory, Paths } from 'expo-file-system';

const FOLDERS = [
  // Where the vendors' pickers leave a copy of each photo, video and document
  'ImagePicker',
  'ImageManipulator',
  'DocumentPicker',
  // And the phone one of each picture that was shown: Android, then iPhones
  'image_cache',
  `${Application.applicationId}/fsCachedData`,
];

export function removePickedCopies(): void {
  for (const name of FOLDERS) {
    const folder = new Directory(Paths.cache, name);
    if (folder.exists) folder.delete();
  }
}
