import { expect, test } from '../fixture';
import { pickDate, turnWheel } from '../rig/datePicker';

const FATHER = 1014;

test('a birth date opens on its day, and the day that is picked is saved', async ({ phone }) => {
  const father = phone.service.world.persons.find(({ phr_id }) => phr_id === FATHER);
  const stored = { ...father, date_of_birth: '1952-09-18' };
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVAddEditPHRPerson', { phrId: FATHER, phr: stored });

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
  await phone.until(
    () => item?.drugReminderTimes.map(({ time }) => time).join() === '08:00:00,21:15:00',
    'both times',
  );
});

test('the month that the wheels show is saved', async ({ phone }) => {
  const { sara } = phone.service.world.sample;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVCompleteProfile', { userId: sara.member_id, msisdn: `+${sara.phone}` });

  if (phone.os === 'ios') {
    await pickDate(phone, 'date_ic_calendar_reskin', '1990-03-05');
  } else {
    await phone.press('date_ic_calendar_reskin');
    await turnWheel(phone, 'year', '1990');
    await turnWheel(phone, 'Month', 'March');
    await turnWheel(phone, 'Day', '5');
    await phone.press('save_date');
  }
  await phone.press('Female');
  await phone.press('next');
  await phone.until(() => sara.date_of_birth === '1990-03-05', `5 March in ${sara.date_of_birth}`);
});
