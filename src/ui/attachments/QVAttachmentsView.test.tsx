import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { Attachment } from './attachmentRecords';
import { openFileReader, type PickedFile } from './attachments';
import { QVAttachmentsView } from './QVAttachmentsView';

jest.mock('#/core/store/store', () => ({ useAppSelector: () => null }));
jest.mock('./attachments', () => ({
  ...jest.requireActual('./attachments'),
  openFileReader: jest.fn(),
}));
jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('#/ui/overlays/responses', () => ({ showAllResponseMessage: jest.fn() }));

const props = {
  uploadMethod: jest.fn(),
  uploadMethodHandler: ({ data }: { data?: unknown }) => data as Attachment,
  onAddFile: jest.fn(),
  onFailUpload: jest.fn(),
  onNonLoggedInUpload: jest.fn(),
  navigation: { push: jest.fn() },
};
const pick = jest.mocked(openFileReader);
const pdf: PickedFile = {
  uri: 'content://9',
  path: 'file:///my scan.PDF',
  type: '',
  mime: 'application/pdf',
  name: '',
};
const press = () =>
  act(async () => {
    fireEvent.press(screen.getByTestId('upload_file'));
  });
const draw = (more: Partial<ComponentProps<typeof QVAttachmentsView>> = {}) =>
  render(<QVAttachmentsView {...props} {...more} />);

test("keeps a guest's file until the sign-in", async () => {
  const file = { ...pdf, name: 'my scan.PDF' };
  pick.mockResolvedValue(file);
  draw({ activeFile: '0' });
  await press();
  expect(props.uploadMethod).not.toHaveBeenCalled();
  expect(props.onNonLoggedInUpload).toHaveBeenCalledWith([{ ...file, active: '0', sender: 'Mobile' }]);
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
  let answer = (_: object) => {};
  props.uploadMethod.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  pick.mockResolvedValue(pdf);
  draw({ userId: 7 });
  await press();
  await press();
  expect(pick).toHaveBeenCalledTimes(1);
  expect(props.uploadMethod).toHaveBeenCalledWith(
    expect.objectContaining({ name: 'my%20scan.PDF', uri: 'file:///my scan.PDF', type: 'application/pdf' }),
  );
  await act(async () => answer({ code: 200, data: { fileId: 1 } }));
  expect(props.onAddFile).toHaveBeenCalledWith({ fileId: 1 });
});

test('tells of a failed upload and is ready for the next', async () => {
  props.uploadMethod.mockResolvedValue({ code: 422 });
  pick.mockResolvedValue(pdf);
  draw({ loggedUser: { member_id: 1 } });
  await press();
  expect(showAllResponseMessage).toHaveBeenCalledWith({ code: 422 });
  expect(props.onFailUpload).toHaveBeenCalledWith({ code: 422 });
  expect(props.onAddFile).not.toHaveBeenCalled();
  await press();
  expect(pick).toHaveBeenCalledTimes(2);
});

test('a full list says so, until it has room again', async () => {
  draw({ maxFileReached: true });
  await press();
  expect(pick).not.toHaveBeenCalled();
  expect(screen.getByText('maxAttachmentsCountReached')).toBeTruthy();
  screen.rerender(<QVAttachmentsView {...props} />);
  expect(screen.queryByText('maxAttachmentsCountReached')).toBeNull();
});

test('takes files from the medical files without an upload', async () => {
  pick.mockReturnValue(new Promise(() => {}));
  draw({ showMedicalFile: true, numOfMaximumFiles: 2 });
  await press();
  pick.mock.lastCall?.[0]?.extraActions?.[0]?.action();
  const [route, params] = props.navigation.push.mock.lastCall;
  expect([route, params.numOfMaximumFiles]).toEqual(['QVMedicalFilesVC', 2]);
  params.onAddFile({ fileId: 3 });
  expect(props.onAddFile).toHaveBeenCalledWith({ fileId: 3, isFromMedicalFiles: true });
});
