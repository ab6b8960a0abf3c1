/*
 * Checks that date and time pickers open at the stored value and that the picked one is saved.
 * Each test takes a record out of the service's world, edits it through the app and then waits
 * until that same object has changed, so no second lookup is needed.
 */
import { expect, test } from '../fixture';
import { pickDate, turnWheel } from '../rig/datePicker';

/**
 * The health record that both the person and the medicine in the first two tests belong to.
 */
const FATHER = 1014;

test('a birth date opens on its day, and the day that is picked is saved', async ({ phone }) => {
  const father = phone.service.world.persons.find(({ phr_id }) => phr_id === FATHER);
  // The date is set before the start, so that the day on which the picker has to open is known
  // here and does not hang on the sample.
  Object.assign(father ?? {}, { date_of_birth: '1952-09-18' });
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVAddEditPHRPerson', { phrId: FATHER, phr: father });

  // `pickDate` gives back where the picker stood on opening, not what was picked: it has to open
  // on the 18th and is then moved to the 20th.
  expect(await pickDate(phone, 'birthdayPlaceholder', '1952-09-20')).toBe('1952-09-18');
  await phone.press(/^btn_.*save/i);
  await phone.until(() => father?.date_of_birth === '1952-09-20', `20 September in ${father?.date_of_birth}`);
});

test('a dose opens at its time, and the time that is picked is saved', async ({ phone }) => {
  const { drugReminders } = phone.service.world;
  const item = drugReminders.find(({ phr_id }) => phr_id === FATHER);
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVDrugsAddEdit', { mode: 'edit', item });

  expect(await pickDate(phone, 'time_0', '08:00')).toBe('08:30');
  expect(await pickDate(phone, 'time_1', '21:15')).toBe('20:30');
  await phone.press(/^btn_.*save/i);
  // Both times are compared as one text, so their order counts too, and a dose that was lost or
  // added would also fail.
  await phone.until(
    () => item?.drugReminderTimes.map(({ time }) => time).join() === '08:00:00,21:15:00',
    'both times',
  );
});

test('the day that the wheels of a screen show is saved', async ({ phone }) => {
  // The other phones have wheels of their own.
  test.skip(phone.os === 'ios');
  const [pregnancy] = phone.service.world.pregnancies;
  // Only the last two characters, the day, are replaced: 2024-03-17 would become 2024-03-01. Month
  // and year have to stay as they were.
  const first = pregnancy?.date_of_last_period_first_day.replace(/..$/, '01');
  await phone.start({ language: 'en' });
  await phone.signInAs('mona');
  await phone.open('QVPhrPregnancy');
  await phone.press('phr_edit');
  await turnWheel(phone, 'Day', '1');
  // The same button that opened the editing ends it and saves.
  await phone.press('phr_edit');
  await phone.until(() => pregnancy?.date_of_last_period_first_day === first, `${first} in the record`);
});
