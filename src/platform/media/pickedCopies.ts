import * as Application from 'expo-application';
import { Directory, Paths } from 'expo-file-system';

import { quietly } from '#/platform/quietly';

const FOLDERS = [
  // Where the vendors' pickers leave a copy of each photo, video and document
  'ImagePicker',
  'ImageManipulator',
  'DocumentPicker',
  // And the phone one of each picture that was shown: Android, then iPhones, which keep the small ones in a database
  'image_cache',
  `${Application.applicationId}`,
];

export function removePickedCopies(): void {
  for (const name of FOLDERS) {
    const folder = new Directory(Paths.cache, name);
    // A picture that is being written just now must not save the others.
    quietly(() => folder.exists && folder.delete());
  }
}
