import { act, screen } from '@testing-library/react-native';

import { noteChange } from '#/core/service/ledger';
import { t } from '#/core/text/translate';
import { documentPicker } from '#/platform/media/documentPicker';
import { permissions } from '#/platform/permissions';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVMedicalFilesVC } from './QVMedicalFilesVC';

const file = (id: number) => ({ fileId: id, extension: 'pdf', orginal_file_name: `file ${id}` });

beforeEach(() => signIn());

test('no more files are picked than the opener allows, and it hears of each change', async () => {
  network.answer('GET attachments', [file(1), file(2)]);
  const heard: string[] = [];
  await showScreen(QVMedicalFilesVC, {
    selectMode: true,
    numOfMaximumFiles: 1,
    onAddFile: ({ fileId }) => heard.push(`+${fileId}`),
    onRemovedFile: ({ fileId }) => heard.push(`-${fileId}`),
  });
  for (const name of ['file 1', 'file 2', 'file 1', 'file 2']) await press(name);
  expect(heard).toEqual(['+1', '-1', '+2']);
  expect(jest.mocked(say).mock.calls).toEqual([['You have reached the maximum files count']]);
  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName('file 2');
  // Of two reports with one name nobody knows which is which.
  await press(`${t('show')}: file 1`);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVAttachmentView', params: { item: file(1) } });
  expect(heard).toHaveLength(3);
});

test('what was picked before is ticked, and no second tap is needed to keep it', async () => {
  network.answer('GET attachments', [file(1), file(2), file(3)]);
  const onAddFile = jest.fn();
  await showScreen(QVMedicalFilesVC, {
    selectMode: true,
    numOfMaximumFiles: 1,
    attached: [{ attachment_file_id: '2' }],
    onAddFile,
  });
  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName('file 2');
  for (const name of ['file 1', 'file 3']) await press(name);
  expect(onAddFile.mock.calls).toEqual([[file(1)]]);
});

test('a document goes up under its encoded name, and the list follows uploads and deletions', async () => {
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest
    .spyOn(documentPicker, 'choosePdf')
    .mockResolvedValue({ uri: 'content://7', type: 'application/pdf', name: 'دم 1.pdf' });
  let there: object[] = [];
  network.answer('GET attachments', () => there);
  network.answer('POST attachments', status(422, [{ message: 'Too large' }]), status(503), () => {
    there = [file(1)];
    return file(1);
  });
  await showScreen(QVMedicalFilesVC, { showUploadOnStart: true });

  await press(t('choosePDFDocument'));
  expect(alertText()).toBe('Too large\nThe file was not added to the medical files.');
  await press('alert_action_0');
  await press('touchable_ic_plus');
  await press(t('choosePDFDocument'));
  // One that was lost on the way need not be chosen again.
  await press(t('connectionFailedRetry'));
  expect(network.sent('POST attachments')[2]).toMatchObject({
    member_id: '7',
    platform_id: '10',
    fileToUpload: { uri: 'content://7', name: '%D8%AF%D9%85%201.pdf' },
  });
  await pass(1000);
  expect(screen.getByText('file 1')).toBeVisible();

  there = [];
  act(() => noteChange(['files']));
  await pass();
  expect(screen.getByText(t('noMedicalFiles'))).toBeVisible();
});
