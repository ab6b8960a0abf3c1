import { act, fireEvent, screen } from '@testing-library/react-native';
import { say } from '#/platform/views/screenReader';
import { pass } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { searchList } from './searchList';

const onPick = jest.fn();

const type = async (text: string) => {
  await show();
  searchList('allergy', { title: 'Add an allergy', placeholder: 'Find' }, onPick);
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText('Find'), text);
  await pass(1000);
  await pass(300);
};

test('an allergy that was typed is not lost with the closed sheet, and can be heard', async () => {
  network.answer('GET terms/search', []);
  await type(' Penicilin ');
  expect(say).toHaveBeenCalledWith(expect.stringMatching(/no .*results.*\n.*Penicilin/is));
  act(() => QVActionSheet.hide());
  await pass(500);
  expect(alertText()).toContain('“Penicilin” has not been added yet');
  expect(onPick).not.toHaveBeenCalled();
  await press('Yes');
  expect(onPick).toHaveBeenCalledWith({ title: 'Penicilin' });
});

test('what was picked is not asked about', async () => {
  network.answer('GET terms/search', [{ id: 3, name_en: 'Penicillin', name_ar: '' }]);
  await type('penic');
  await press('item_0');
  await pass(500);
  expect(onPick).toHaveBeenCalledWith({ id: 3, title: 'Penicillin' });
  expect(alertText()).toBeUndefined();
});
