import { act, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { Text } from 'react-native';

import { uploadAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import { t } from '#/core/text/translate';
import { documentPicker } from '#/platform/media/documentPicker';
import { pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import type { PickedFile } from './attachments';
import { QVAttachmentsView } from './QVAttachmentsView';

jest.mock('#/platform/media/documentPicker', () => ({ documentPicker: { choosePdf: jest.fn() } }));
jest.mock('#/platform/permissions', () => ({ permissions: { ask: async () => true } }));

const UPLOAD = 'POST attachments';
const pdf = { uri: 'file:///my scan.PDF', type: 'application/pdf', name: '' };
const props = {
  enablePDF: true,
  uploadMethod: jest.fn((file: PickedFile) => uploadAttachment({}, file)),
  uploadMethodHandler: ({ data }: { data: Attachment }) => data,
  onAddFile: jest.fn(),
  onNonLoggedInUpload: jest.fn(),
  navigation: { push: jest.fn() },
};

const draw = (more: Partial<ComponentProps<typeof QVAttachmentsView<Attachment>>> = {}) =>
  show(<QVAttachmentsView {...props} {...more} />);

async function pick(file = pdf) {
  jest.mocked(documentPicker.choosePdf).mockResolvedValue(file);
  await press('upload_file');
  await press(t('choosePDFDocument'));
}

async function opensChoices() {
  await press('upload_file');
  return QVActionSheet.isShowing();
}

async function openMedicalFiles() {
  await press('upload_file');
  await press(t('profileViewMedicalFiles'));
  return props.navigation.push.mock.lastCall;
}

test("keeps a guest's file until the sign-in", async () => {
  const file = { ...pdf, name: 'my scan.PDF' };
  await draw({ activeFile: '0' });
  await pick(file);
  expect(network.requests).toEqual([]);
  expect(props.onNonLoggedInUpload).toHaveBeenCalledWith([
    { ...file, path: file.uri, mime: file.type, active: '0', sender: 'Mobile' },
  ]);
  expect(props.onAddFile).toHaveBeenCalledWith(
    expect.objectContaining({
      fileId: file.name,
      fileUrl: file.uri,
      isPendingUpload: true,
      extension: 'pdf',
    }),
  );
});

test('uploads one file at a time, under a name', async () => {
  network.answer(UPLOAD, after(5000, { fileId: 1 }));
  await signIn();
  await draw();
  await pick();
  expect(await opensChoices()).toBe(false);
  expect(props.uploadMethod).toHaveBeenCalledWith(expect.objectContaining({ ...pdf, name: 'my%20scan.PDF' }));
  await pass(5000);
  expect(props.onAddFile).toHaveBeenCalledWith({ fileId: 1 });
});

test('tells of a failed upload and is ready for the next', async () => {
  network.answer(UPLOAD, status(422, [{ message: 'Too large' }]));
  await signIn();
  await draw();
  await pick();
  expect(alertText()).toBe('Too large');
  expect(props.onAddFile).not.toHaveBeenCalled();
  await press(t('OK'));
  expect(await opensChoices()).toBe(true);
});

test('a full list says so, until it has room again', async () => {
  await draw({ maxFileReached: true });
  expect(await opensChoices()).toBe(false);
  expect(screen.getByText(t('maxAttachmentsCountReached'))).toBeTruthy();
  screen.rerender(<QVAttachmentsView {...props} />);
  expect(screen.queryByText(t('maxAttachmentsCountReached'))).toBeNull();
});

test('takes files from the medical files without an upload', async () => {
  await draw({ showMedicalFile: true, numOfMaximumFiles: 2 });
  const [route, params] = await openMedicalFiles();
  expect([route, params.numOfMaximumFiles]).toEqual(['QVMedicalFilesVC', 2]);
  params.onAddFile({ fileId: 3 });
  expect(props.onAddFile).toHaveBeenCalledWith({ fileId: 3, isFromMedicalFiles: true });
});

function Form() {
  const [files, setFiles] = useState<Attachment[]>([{ fileId: 1 }]);
  const remove = ({ fileId }: Attachment) => setFiles(files.filter((file) => file.fileId !== fileId));
  return (
    <>
      <QVAttachmentsView
        {...props}
        showMedicalFile
        onAddFile={(file) => setFiles([...files, file])}
        onRemovedFile={remove}
      />
      {files.map((file) => (
        <Text key={file.fileId} onPress={() => remove(file)}>{`file ${file.fileId}`}</Text>
      ))}
    </>
  );
}

describe('the list of the screen', () => {
  const files = () => screen.queryAllByText(/^file/).map(({ props }) => props.children);

  test('keeps every file that is chosen in one visit to the medical files', async () => {
    await show(<Form />);
    const [, { onAddFile, onRemovedFile }] = await openMedicalFiles();
    for (const fileId of [2, 3, 4]) act(() => onAddFile({ fileId }));
    act(() => onRemovedFile({ fileId: 3 }));
    await pass(1000);
    expect(files()).toEqual(['file 1', 'file 2', 'file 4']);
  });

  test('does not get back a file that was removed during an upload', async () => {
    network.answer(UPLOAD, after(5000, { fileId: 2 }));
    await signIn();
    await show(<Form />);
    await pick();
    await pass(1000);
    await press('file 1');
    await pass(5000);
    expect(files()).toEqual(['file 2']);
  });
});
