/*
 * Checks the order in which a screen reader hears about doses that are still to come.
 */
import { say } from '#/platform/views/screenReader';
import { pass, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { showScreen } from '#/testing/screen';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';

test('a screen reader says that doses are for later before it names them', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn({ myPhr: { phr_id: 1 } });
  // Two drugs share the hour of 19, nearly nine hours after the clock's 10:15, so neither is due
  // yet.
  const atNight = [1, 2].map((id) => ({
    ...{ qvo_drug_reminder_id: id, phr_id: 1, name: `Drug ${id}`, frequency: 'daily' },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: '19', quantity: '1' }],
  }));
  network.answer('GET drug-reminders', atNight);
  network.answer('GET phrs/1', { phr_id: 1, phrDrugs: [] });
  network.answer('GET consultations', []);
  await showScreen(QVPhrDrugs, {});
  await pass(3000);
  // The pattern is tied to the start and stops after the first drug, so it leaves open what
  // follows.
  expect(jest.mocked(say).mock.lastCall?.[0]).toMatch(/^Next dose\nToday 07:00 PM\nDrug 1\n/);
});
