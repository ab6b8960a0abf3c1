/*
 * Tests the way from a free hour to a booked appointment, first through the time functions alone
 * and then through the screens with a faked network and clock. Answers are queued per endpoint
 * before the presses that use them up, and time is moved by hand with pass, so the order of those
 * lines matters in each test.
 */
import { screen } from '@testing-library/react-native';

import type { PlaceTime } from '#/core/records/moments';
import { t } from '#/core/text/translate';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { appointmentTime, timeSlotPairs } from './appointmentTime';
import { QVDoctorsList } from './QVDoctorsList';
import { QVDoctorsTimeSlots } from './QVDoctorsTimeSlots';

const SLOTS = 'GET locations/available-cdm-slots';
const BOOK = 'POST cdm-users/request-refill';
/**
 * The two seconds leave room for a second press while the first request is still under way.
 */
const slowly = after(2000, { tw_user_refill_id: 40 });

// The expected hours are three ahead of the given ones, so 21:00 on the last day of the year
// becomes midnight of the new year. Text that is no hour gives no slot at all.
test.each([
  ['09:00', { date: '2024-12-31', from24: '12:00', from: '12:00 PM', to: '01:00 PM' }],
  ['20:30:00', { date: '2024-12-31', from24: '23:30', from: '11:30 PM', to: '12:30 AM' }],
  ['21:00', { date: '2025-01-01', from24: '00:00', from: '12:00 AM', to: '01:00 AM' }],
  ['soon', undefined],
])('the free hour %s of the last day of the year is %j', (from, slot) => {
  const [shown] = timeSlotPairs('2024-12-31', [{ from }]);
  // Here the phone's clock agrees with the programme's time, so the booked text is simply the
  // slot's own date and start. For the unreadable hour the expectation itself is undefined.
  expect(shown).toEqual(slot && { ...slot, refill_date: `${slot.date} ${slot.from24}:00` });
});

test.each([
  ['en', '2024-07-06 13:30:00', 'Saturday July 6th', '01:30 PM'],
  ['ar', '2024-07-06 ١٣:٣٠:٠٠', 'السبت 6 يوليو', '1:30 مساءً'],
] as const)("in %s an appointment is written in the app's language", (language, date, day, time) => {
  speak(language);
  expect(appointmentTime(date as unknown as PlaceTime)).toEqual({ day, time });
});

test('the doctor who was chosen is booked, for the person who is named', async () => {
  // The second doctor and the second person are used on purpose: code that fell back to the first
  // of either list would fail here.
  const doctors = [5, 6].map((location_id) => ({ location_id, name: `Dr ${location_id}` }));
  network.answer('GET locations/available-cdm-doctors', doctors);
  network.answer(SLOTS, []);
  await signIn({ phrs: ['Sara', 'Mahmoud'].map((name, place) => ({ phr_id: 2 + place, name })) });
  await showScreen(QVDoctorsList, { phrId: 3, tw_user_id: 8 }, { QVDoctorsTimeSlots });
  expect(screen.getByLabelText(/Mahmoud/)).toBeOnTheScreen();
  await press('Dr 6');
  const params = { phrId: 3, tw_user_id: 8, selectedDoctor: doctors[1] };
  expect(openScreens().at(-1)).toEqual({ name: 'QVDoctorsTimeSlots', params });
  expect(screen.getByLabelText(/Mahmoud/)).toBeOnTheScreen();
});

describe('on Wednesday the 3rd of July', () => {
  const open = () =>
    showScreen(QVDoctorsTimeSlots, { selectedDoctor: { location_id: 5 }, tw_user_id: 8, phrId: 3 });

  beforeEach(async () => {
    // Months count from zero, so 6 is July. The clock is set before a screen opens, because the
    // screen takes its first day from it.
    jest.setSystemTime(new Date(2024, 6, 3, 10));
    await signIn();
    // 21:30 is shown as 00:30 of the next day, hence the slot_00:30 in the tests below.
    network.answer(SLOTS, [{ from: '21:30' }]);
  });

  test('the weeks begin on Saturday, and never lead before today', async () => {
    await open();
    for (const name of ['day_2024-07-02', 'next_week', 'next_week']) await press(name);
    for (let count = 0; count < 3; count += 1) await press('previous_week');
    // One request for the opening day, none for the press on the 2nd, which is past, then one for
    // each change of week. Back from the 6th the week would begin in June, so today is taken
    // instead, and the last press asks for the 3rd again.
    expect(network.sent(SLOTS).map((query) => String(query?.date).slice(8))).toEqual([
      '03',
      '06',
      '13',
      '06',
      '03',
      '03',
    ]);
  });

  test('a late answer for another day never shows, and a choice does not follow to the next day', async () => {
    await open();
    await press('slot_00:30');
    // The answers are used in order: the late one goes to the 4th, the quick one to the 5th. If
    // the late one were shown, its 06:00 would appear as slot_09:00.
    network.answer(SLOTS, after(3000, [{ from: '06:00' }]), [{ from: '21:30' }]);
    await press('day_2024-07-04');
    await press('day_2024-07-05');
    await pass(3000);
    expect(screen.queryByTestId('slot_09:00')).toBeNull();
    // The 5th offers the very hour that was chosen on the 3rd, so only a cleared choice leaves it
    // unticked.
    expect(screen.getByTestId('slot_00:30')).not.toBeChecked();
  });

  test('who has an appointment by now is told so in their language, and led back to it', async () => {
    speak('ar');
    const message = 'Current phr already have an appointment';
    // The refusal comes in English while the app speaks Arabic; the alert must carry the app's own
    // text and not this one.
    network.answer(BOOK, status(422, [{ field: 'phr_id', message }]));
    await open();
    for (const name of ['slot_00:30', t('bookAppointmentNow'), 'btn_confirmApp']) await press(name);
    expect(alertText()).toBe('لديك موعد سابق مع الطبيب بالفعل');
    await press(t('OK'));
    expect(openScreens()).toEqual([]);
  });

  test('an hour that somebody else has taken is no longer offered once it was refused', async () => {
    // The second list lacks the hour that was refused. 06:00 and 07:00 are shown as 09:00 and
    // 10:00.
    network.answer(SLOTS, [{ from: '06:00' }, { from: '07:00' }], [{ from: '07:00' }]);
    network.answer(BOOK, status(422, { message: 'Taken' }));
    await open();
    for (const name of ['slot_09:00', t('bookAppointmentNow'), 'btn_confirmApp']) await press(name);
    await press(t('OK'));
    await pass(1000);
    expect(screen.queryByTestId('slot_09:00')).toBeNull();
    expect(screen.getByTestId('slot_10:00')).not.toBeChecked();
  });

  test('an hour past midnight is booked once, on the next day, and a refusal leaves it chosen', async () => {
    // The first booking fails and the second succeeds after a delay.
    network.answer(BOOK, status(500), slowly);
    network.answer('GET phrs/3', { twUser: {} });
    await open();
    for (const name of ['slot_00:30', t('bookAppointmentNow'), 'btn_confirmApp']) await press(name);
    expect(alertText()).toBeDefined();
    await press(t('OK'));
    await pass(1000);
    // The hour is not pressed again, which shows that the choice outlived the refusal. The doubled
    // last press falls into the two seconds of waiting.
    for (const name of [t('bookAppointmentNow'), 'btn_confirmApp', 'btn_confirmApp']) await press(name);
    await pass(2000);
    const booking = { phr_id: 3, location_id: 5, refill_date: '2024-07-04 00:30:00' };
    // Three presses on the confirming button make two requests: the one that failed and a single
    // one for the double press.
    expect(network.sent(BOOK)).toEqual([booking, booking]);
    expect(network.sent(SLOTS)[0]).toMatchObject({ location_id: '5', tw_user_id: '8' });
    expect(openScreens()).toEqual([]);
    expect(say).toHaveBeenLastCalledWith('Appointment booked: Thursday July 4th, 12:30 AM - 01:30 AM');
  });
});
