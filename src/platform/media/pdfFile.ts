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
  /** Keeps the document in the app's own folder and hands it to the phone's reader. Throws when it can't be kept. */
  open(name: string, content: Uint8Array<ArrayBuffer>): void {
    folder().create({ idempotent: true });
    const file = new File(folder(), name);
    file.write(content);
    // Not awaited: both ways answer only when the reader is closed again.
    void quietly(() => (Platform.OS === 'android' ? view(file).catch(() => share(file)) : share(file)));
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
