import { Directory, Paths } from 'expo-file-system';

/** Where the vendors' pickers leave a copy of each photo, video and document. */
const FOLDERS = ['ImagePicker', 'ImageManipulator', 'DocumentPicker'];

export function removePickedCopies(): void {
  for (const name of FOLDERS) {
    const folder = new Directory(Paths.cache, name);
    if (folder.exists) folder.delete();
  }
}
