import { act, screen } from '@testing-library/react-native';

import { noteChange } from '#/core/service/ledger';
import { t } from '#/core/text/translate';
import { documentPicker } from '#/platform/media/documentPicker';
import { permissions } from '#/platform/permissions';
import { pass, signIn } from '#/testing/app';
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
  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName('file 2');
});

test('a document goes up under its encoded name, and the list follows uploads and deletions', async () => {
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest
    .spyOn(documentPicker, 'choosePdf')
    .mockResolvedValue({ uri: 'content://7', type: 'application/pdf', name: 'دم 1.pdf' });
  // The list, a look before each upload, and the list again after it.
  network.answer('GET attachments', [], [], [], [], [file(1)], []);
  network.answer('POST attachments', status(422, [{ message: 'Too large' }]), file(1));
  await showScreen(QVMedicalFilesVC, { showUploadOnStart: true });

  await press(t('choosePDFDocument'));
  expect(alertText()).toBe('Too large');
  await press('alert_action_0');
  await press('touchable_ic_plus');
  await press(t('choosePDFDocument'));
  expect(network.sent('POST attachments')[1]).toMatchObject({
    member_id: '7',
    platform_id: '10',
    fileToUpload: { uri: 'content://7', name: '%D8%AF%D9%85%201.pdf' },
  });
  await pass(1000);
  expect(screen.getByText('file 1')).toBeVisible();

  act(() => noteChange(['files']));
  await pass();
  expect(screen.getByText(t('noMedicalFiles'))).toBeVisible();
});
