import { Directory, File, Paths } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import * as Sharing from 'expo-sharing';
import { Platform } from 'react-native';

import { quietly } from '#/platform/quietly';

const MIME_TYPE = 'application/pdf';
/** Android's flag by which the reader may open a file of ours. */
const GRANT_READ = 1;

const folder = () => new Directory(Paths.cache, 'documents');

export const pdfFile = {
  /**
   * Keeps the document in the app's own folder, in place of its last download, and hands it to the phone's reader.
   * Without `content` it is that last download; false where there is none. Throws when it can't be kept.
   */
  open(document: string, name: string, content?: Uint8Array<ArrayBuffer>): boolean {
    const own = new Directory(folder(), document);
    if (content) {
      if (own.exists) own.delete();
      own.create({ intermediates: true });
      try {
        new File(own, name).write(content);
      } catch (error) {
        // On a full phone half a prescription would stay, and open without a line.
        own.delete();
        throw error;
      }
    }
    const [file] = own.exists ? own.list() : [];
    if (!(file instanceof File)) return false;
    // Not awaited: both ways answer only when the reader is closed again.
    void quietly(() => (Platform.OS === 'android' ? view(file).catch(() => share(file)) : share(file)));
    return true;
  },

  removeAll(): void {
    if (folder().exists) folder().delete();
  },
};

async function view(file: File): Promise<void> {
  const request = { data: file.contentUri, type: MIME_TYPE, flags: GRANT_READ };
  await startActivityAsync('android.intent.action.VIEW', request);
}

/** The sheet shows, prints and saves. It also serves an Android phone that has no reader. */
function share(file: File): Promise<void> {
  return Sharing.shareAsync(file.uri, { mimeType: MIME_TYPE, UTI: 'com.adobe.pdf' });
}
