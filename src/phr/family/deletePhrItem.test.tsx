/*
 * Runs the delete question against a simulated network and store, from the press on a button to
 * the state of the sheet, the alerts and the member's list. Delayed answers show what the user
 * sees while the deletion is still under way, and failing ones what is left when the server
 * refuses. Each test signs in a member with the persons it needs before it opens the sheet.
 */
import { act, screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVPHRHome } from '../records/QVPHRHome';
import { deletePhrItem } from './deletePhrItem';

// Only 204 counts as deleted, so the 200 in the second row stands for a refusal and has to raise
// an alert. The 0 of the last row is never sent, as cancelling makes no request.
test.each([
  ['deleted', t('delete'), 204, ['DELETE phrs/3']],
  ['refused by the server', t('delete'), 200, ['DELETE phrs/3']],
  ['cancelled', t('cancel'), 0, []],
])('%s', async (_, button, code, expected) => {
  network.answer('DELETE phrs/3', status(code));
  network.answer('GET phrs', status(500));
  network.answer('GET drug-reminders', []);
  network.answer('GET lactation-reminders', []);
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  await show();

  act(() => deletePhrItem({ phr_id: 3, name: 'Ali' }));
  await press(button);
  await pass(1000);

  expect(QVActionSheet.isShowing()).toBe(false);
  // Drops the reads of the two reminder lists, whose names end in "-reminders". The deletion of a
  // single reminder ends in its id and would still be counted.
  const changes = network.operations().filter((one) => !/-reminders$/.test(one));
  expect(changes).toEqual(expected);
  expect(alertText()).toBe(code === 200 ? t('errorOccurred') : undefined);
  // Gone from the list at once, though reading it again fails.
  expect(store.getState().loggedUser?.phrs?.map(({ phr_id }) => phr_id)).toEqual(code === 204 ? [4] : [3, 4]);
});

test('who has pressed "Delete" is not led to believe that it was cancelled', async () => {
  // Keeps the deletion waiting for two seconds, so the next expectations meet the sheet while it
  // is busy.
  network.answer('GET drug-reminders', after(2000, []));
  network.answer('GET lactation-reminders', []);
  network.answer('DELETE phrs/3', status(204));
  await signIn({ phrs: [{ phr_id: 3 }] });
  await show();
  act(() => deletePhrItem({ phr_id: 3, name: 'Ali' }));
  await press(t('delete'));
  expect(screen.getByRole('button', { name: t('cancel') })).toBeDisabled();
  await pass(3000);
  expect(QVActionSheet.isShowing()).toBe(false);
});

test('his open record closes without a word, though his alarms take a while', async () => {
  const reminder = { qvo_drug_reminder_id: 2, phr_id: 3 };
  network.answer('GET drug-reminders', [reminder]);
  network.answer('GET lactation-reminders', []);
  network.answer('DELETE drug-reminders/2', after(2000, status(204)));
  network.answer('DELETE phrs/3', status(204));
  network.answer('GET phrs', status(500));
  // The record can be read at first, but a later read is told that there is no such person. That
  // message must not reach the user, who has just deleted him.
  network.answer('GET phrs/3', { phr_id: 3 }, after(500, status(404, { message: 'No such person' })));
  const phr = { phr_id: 3, name: 'Ali', phr_relation_type_id: 1 };
  await signIn({ phrs: [phr, { phr_id: 4 }] });
  await showScreen(QVPHRHome, { phr, phrId: 3 });
  await press(t('deletePhr'));
  await press(t('delete'));
  await pass(3000);
  expect([alertText(), openScreens(), QVActionSheet.isShowing()]).toEqual([undefined, [], false]);
});

test.each([
  ['go after him', 204, true],
  ['stay with him when he can’t be deleted', 403, false],
])('his alarms %s', async (_, answer, areGone) => {
  const reminder = (qvo_drug_reminder_id: number, phr_id: number | string) => ({
    qvo_drug_reminder_id,
    phr_id,
  });
  // Reminder 1 belongs to somebody else and must stay. Reminder 2 carries the id as the text "3"
  // and must still be recognised as belonging to person 3.
  network.answer('GET drug-reminders', [reminder(1, 4), reminder(2, '3')]);
  network.answer('GET lactation-reminders', [{ id: 7, phr_id: 3, time: '08:00:00', status: 1 }]);
  network.answer('DELETE drug-reminders/2', status(204));
  network.answer('DELETE lactation-reminders/7', status(204));
  network.answer('DELETE phrs/3', status(answer));
  network.answer('GET phrs', status(500));
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  await show();
  act(() => deletePhrItem({ phr_id: 3, name: 'Ali' }));
  await press(t('delete'));
  await pass(1000);
  // The set drops repeated requests, so an alarm that is deleted twice counts once.
  const deleted = [...new Set(network.operations().filter((one) => one.startsWith('DELETE')))];
  const alarms = ['DELETE drug-reminders/2', 'DELETE lactation-reminders/7'];
  expect(deleted).toEqual(['DELETE phrs/3', ...(areGone ? alarms : [])]);
});
