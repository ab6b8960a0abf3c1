import { act, screen, within } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { alertText, press, show } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isPdf } from './attachmentRecords';
import {
  type FileReaderOptions,
  getFileObject,
  openFileReader,
  uploadUsingGallery,
  useFileReader,
} from './attachments';
import { FileChoices } from './FileChoices';

jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/platform/media/documentPicker', () => ({ documentPicker: { choosePdf: jest.fn() } }));
jest.mock('#/platform/media/mediaPicker', () => ({
  mediaPicker: { takePhoto: jest.fn(), choosePhoto: jest.fn(), lostPhoto: jest.fn() },
}));
jest.mock('#/platform/permissions', () => ({ permissions: { ask: jest.fn(), openSettings: jest.fn() } }));

const ask = jest.mocked(permissions.ask);
const chosen = jest.fn();

function open(options?: FileReaderOptions) {
  act(() => void openFileReader(options).then(chosen));
}

function Photo({ child }: { child: number }) {
  const openReader = useFileReader((file) => chosen(child, file.name), child);
  return <Pressable testID="photo" onPress={() => openReader()} />;
}

beforeEach(async () => {
  ask.mockResolvedValue(true);
  await show();
});

test('hides the sheet, then picks, and gives the document under all its names', async () => {
  jest.mocked(documentPicker.choosePdf).mockImplementation(async () => {
    expect(QVActionSheet.isShowing()).toBe(false);
    return { uri: 'file:///a.pdf', type: 'application/pdf', name: 'a.pdf' };
  });
  open({ enablePDF: true });
  await press(t('choosePDFDocument'));
  const file = { uri: 'file:///a.pdf', type: 'application/pdf', name: 'a.pdf' };
  expect(chosen).toHaveBeenCalledWith({ ...file, path: file.uri, mime: file.type });
});

test("a screen's own choice neither closes the sheet nor brings a file", async () => {
  const action = jest.fn();
  open({
    fullLines: true,
    extraActions: [{ label: 'Remove', icon: 'ic_delete', action }],
  });
  expect(
    within(screen.UNSAFE_getByType(FileChoices))
      .getAllByRole('button')
      .map((button) => button.props.accessibilityLabel),
  ).toEqual([t('takePhoto'), t('chooseFromGallery'), 'Remove']);
  await press('Remove');
  expect(action).toHaveBeenCalledWith();
  expect(QVActionSheet.isShowing()).toBe(true);
  expect(chosen).not.toHaveBeenCalled();
});

test.each([
  { fromCamera: true, asked: 'camera', title: 'PermissionTitleCamera' },
  { fromCamera: false, asked: 'photos', title: 'PermissionTitlePhoto' },
])('explains a refused permission for $asked', async ({ fromCamera, asked, title }) => {
  ask.mockResolvedValue(false);
  expect(await act(() => uploadUsingGallery(fromCamera))).toBeNull();
  expect(ask).toHaveBeenCalledWith(asked);
  expect(alertText()).toContain(t(title));
  expect(mediaPicker.takePhoto).not.toHaveBeenCalled();
  expect(mediaPicker.choosePhoto).not.toHaveBeenCalled();
});

test('a file that a full phone could not keep is told of', async () => {
  jest.mocked(mediaPicker.takePhoto).mockResolvedValue('failed');
  expect(await act(() => uploadUsingGallery(true))).toBeNull();
  expect(alertText()).toBe(t('fileNotKept'));
});

test('a photo under whose camera the app was closed comes to the child of whom it was taken', async () => {
  jest.mocked(mediaPicker.takePhoto).mockReturnValue(new Promise(() => {}));
  await show(<Photo child={4} />);
  await press('photo');
  await press(t('takePhoto'));
  screen.unmount();

  jest.mocked(mediaPicker.lostPhoto).mockResolvedValue({ path: 'file:///4.jpg', mime: 'image/jpeg' });
  chosen.mockClear();
  for (const child of [3, 4, 4]) await show(<Photo child={child} />);
  expect(chosen.mock.calls).toEqual([[4, '4.jpg']]);
});

test.each([
  { os: 'android', uri: 'file:///photos/IMG 1.jpg' },
  { os: 'ios', uri: '/photos/IMG 1.jpg' },
] as const)('names a photo as an address does, on $os', ({ os, uri }) => {
  jest.replaceProperty(device, 'os', os);
  const photo = { path: 'file:///photos/IMG 1.jpg', mime: 'image/jpeg' };
  expect(getFileObject(photo)).toEqual({ uri, type: 'image/jpeg', name: 'IMG%201.jpg' });
});

test.each([
  [{ extension: 'PDF', fileUrl: '/1' }, true],
  [{ extension: 'jpg', fileUrl: '/pdf/1' }, false],
  [{ fileUrl: 'https://www.example.com/FILE.PDF?v=1' }, true],
  [{ fileUrl: 'https://www.example.com/scan.jpg?signature=xPdF3' }, false],
  [{ fileUrl: 'https://www.example.com/scan' }, false],
  [{}, false],
])('tells documents from pictures: %j', (file, expected) => {
  expect(isPdf(file)).toBe(expected);
});
