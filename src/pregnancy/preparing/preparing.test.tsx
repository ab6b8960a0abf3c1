import AsyncStorage from '@react-native-async-storage/async-storage';
import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { signIn, speak } from '#/testing/app';
import { network, silence } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { BabyNamesData } from './BabyNamesData';
import { QVCheckListTool } from './QVCheckListTool';
import { QVTrendingNames } from './QVTrendingNames';

beforeEach(() => {
  speak('ar', 'pregnancy');
  network.answer('GET banners', silence);
});

test.each(Object.entries(BabyNamesData))(
  'no %s name stands twice, since it is the key of its row',
  (_, names) => {
    expect(new Set(names).size).toBe(names.length);
  },
);

test('a letter finds every form of alif, and ends with the other gender', async () => {
  await keyValue.set('LikedNamesList', '["آدم","مريم"]');
  await showScreen(QVTrendingNames);
  await press('letter_ا');
  for (const name of ['آدم', 'إبراهيم', 'أحمد', 'آدم']) await press(`heart_${name}`);
  expect(await keyValue.get('LikedNamesList')).toBe('["مريم","إبراهيم","أحمد","آدم"]');

  await press('letter_ذ');
  expect(screen.getByText(t('noResultTitle'))).toBeTruthy();
  await press(t('female'));
  expect(screen.getByText('آية')).toBeTruthy();
});

test("a guest does not see what a member added to the phone's list", async () => {
  await keyValue.set('addedItems', '["وسادة"]');
  await showScreen(QVCheckListTool);
  expect([screen.queryByText('وسادة'), screen.queryByTestId('btn_add_supply')]).toEqual([null, null]);
});

test('an own item is kept as typed, but not a blank one, also while the phone cannot write', async () => {
  await keyValue.set('addedItems', '["وسادة"]');
  await signIn();
  await showScreen(QVCheckListTool);
  await press('btn_add_supply');
  await fill('supply', '  ');
  await press('btn_save_supply');
  expect(screen.getByText(t('field_validation_error'))).toBeTruthy();

  await fill('supply', ' تمر ');
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('Full'));
  await press('btn_save_supply');
  expect([QVActionSheet.isShowing(), await keyValue.get('addedItems')]).toEqual([false, '[" تمر ","وسادة"]']);
});
