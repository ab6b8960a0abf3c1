import * as DocumentPicker from 'expo-document-picker';

export type PickedDocument = { uri: string; type: string; name: string };

const PDF = 'application/pdf';

export const documentPicker = {
  /** Null when the user cancels, and "failed" when the phone could not keep the file. */
  async choosePdf(): Promise<PickedDocument | 'failed' | null> {
    try {
      const file = (await DocumentPicker.getDocumentAsync({ type: PDF })).assets?.[0];
      return file ? { uri: file.uri, type: file.mimeType ?? PDF, name: file.name } : null;
    } catch {
      return 'failed';
    }
  },
};
