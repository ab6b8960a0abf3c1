import { addressOfFile, chooseFile } from './chooseFile.web';
import type { PickedDocument } from './documentPicker';

export type { PickedDocument } from './documentPicker';

const PDF = 'application/pdf';

export const documentPicker = {
  async choosePdf(): Promise<PickedDocument | null> {
    const file = await chooseFile(PDF);
    return file && { uri: addressOfFile(file, file.name), type: PDF, name: file.name };
  },
};
