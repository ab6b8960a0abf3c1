import { act } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { deletePhrItem } from './deletePhrItem';

const pressing = (id: string) => () => press(id);
const replace = async () => act(() => QVActionSheet.show({ title: 'Something else' }));

test.each([
  ['deleted', pressing(t('delete')), 204, ['show', 'done', 'hide', 'end']],
  ['refused by the server', pressing(t('delete')), 200, ['show', 'hide', 'end']],
  ['cancelled', pressing(t('cancel')), 0, ['refuse', 'end']],
  ['tapped away', pressing('hide_action'), 0, ['end']],
  ['replaced by another sheet', replace, 0, ['end']],
])('%s', async (_, answer, code, expected) => {
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  const loader = { show: note('show'), hide: note('hide'), showReload() {} };
  network.answer('DELETE phrs/3', status(code));
  network.answer('GET phrs', status(500));
  network.answer('GET drug-reminders', []);
  network.answer('GET lactation-reminders', []);
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  await show();

  const person = { phr_id: 3, name: 'Ali' };
  act(() => deletePhrItem(person, loader, note('done'), true, note('refuse'), note('end')));
  await answer();
  await pass(1000);

  expect(calls).toEqual(expected);
  const changes = network.operations().filter((one) => !/-reminders$/.test(one));
  expect(changes).toEqual({ 204: ['DELETE phrs/3', 'GET phrs'], 200: ['DELETE phrs/3'] }[code] ?? []);
  expect(alertText()).toBe(code === 200 ? t('errorOccurred') : undefined);
  // Gone from the list at once, though reading it again fails.
  expect(store.getState().loggedUser?.phrs?.map(({ phr_id }) => phr_id)).toEqual(code === 204 ? [4] : [3, 4]);
});

test.each([
  ['go first', 204, 204, undefined],
  ['can’t be deleted: he stays', 500, 204, t('errorOccurred')],
  ['are gone, and he is not: that is said', 204, 500, /^Alarms of Ali were deleted, but/],
])('his alarms %s', async (_, alarm, person, message) => {
  const reminder = (qvo_drug_reminder_id: number, phr_id: number | string) => ({
    qvo_drug_reminder_id,
    phr_id,
  });
  network.answer('GET drug-reminders', [reminder(1, 4), reminder(2, '3')]);
  network.answer('GET lactation-reminders', [{ id: 7, phr_id: 3, time: '08:00:00', status: 1 }]);
  network.answer('DELETE drug-reminders/2', status(alarm));
  network.answer('DELETE lactation-reminders/7', status(204));
  network.answer('DELETE phrs/3', status(person));
  network.answer('GET phrs', status(500));
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  await show();
  act(() => deletePhrItem({ phr_id: 3, name: 'Ali' }));
  await press(t('delete'));
  await pass(1000);
  const deleted = [...new Set(network.operations().filter((one) => one.startsWith('DELETE')))];
  const all = ['DELETE drug-reminders/2', 'DELETE lactation-reminders/7', 'DELETE phrs/3'];
  expect(deleted).toEqual(alarm === 204 ? all : all.slice(0, 1));
  if (message) expect(alertText()).toMatch(message);
  else expect(alertText()).toBeUndefined();
});
