import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import type { PlaceTime } from '#/core/records/moments';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { fill, press, show, showScreen } from '#/testing/screen';
import { QVClinicVisits } from '../visits/QVClinicVisits';
import { AppointmentCard } from './AppointmentCard';
import { bandOf, canCancel } from './appointmentStatus';
import { QVBookingList } from './QVBookingList';

beforeEach(() => {
  network.answer('GET phrs', []);
  network.answer('GET order/history', []);
});

test.each`
  status            | visit_status     | year    | title                     | isCancellable
  ${'PENDING'}      | ${'uncompleted'} | ${2099} | ${'Awaitingconfirmation'} | ${true}
  ${'تحت المراجعة'} | ${'uncompleted'} | ${2020} | ${'StoneUncompleted'}     | ${false}
  ${'Confirmed'}    | ${'uncompleted'} | ${2099} | ${'bookingConfirmed'}     | ${true}
  ${'Confirmed'}    | ${'completed'}   | ${2020} | ${'AnOldAppointment'}     | ${false}
  ${'cancelled'}    | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'الموعد مُلغى'}  | ${'completed'}   | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'Cancelled'}    | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'rejected'}     | ${'uncompleted'} | ${2099} | ${'clinicRefuses'}        | ${false}
  ${'rejected'}     | ${'uncompleted'} | ${2020} | ${'StoneUncompleted'}     | ${false}
  ${'moved'}        | ${'uncompleted'} | ${2099} | ${'checkAppointment'}     | ${true}
  ${'moved'}        | ${'completed'}   | ${2020} | ${'AnOldAppointment'}     | ${false}
`('$status, $visit_status, in $year: $title', ({ status, visit_status, year, title, isCancellable }) => {
  const appointment_date = `${year}-03-05 10:00:00` as unknown as PlaceTime;
  const appointment = { appointment_id: 1, status, visit_status, appointment_date };
  expect([bandOf(appointment).title, canCancel(appointment)]).toEqual([title, isCancellable]);
});

test.each([
  ['Tunis', 103, '15:00:00', true],
  ['Dubai', 16, '16:30:00', false],
  ['Amman', 14, '16:30:00', true],
  ['Amman', 14, '15:30:00', false],
])('at six in Amman, is a visit in %s (%d) at %s still awaited? %s', (_, id, hour, isAwaited) => {
  jest.setSystemTime(new Date(2026, 2, 5, 18));
  const appointment_date = `2026-03-05 ${hour}` as unknown as PlaceTime;
  const appointment = {
    appointment_id: 1,
    appointment_date,
    status: 'confirmed',
    location: { country: { id } },
  };
  expect(bandOf(appointment).title).toBe(isAwaited ? 'bookingConfirmed' : 'AnOldAppointment');
  expect(canCancel(appointment)).toBe(isAwaited);
});

test.each([
  ['pending', 7, 'appointmentPending'],
  ['pending', 6, 'checkAppointment'],
  ['confirmed', 6, undefined],
])('one that is %s for day %i says on the 5th: %s', (status, day, note) => {
  jest.setSystemTime(new Date(2026, 2, 5, 18));
  const appointment_date = `2026-03-0${day} 10:00:00` as unknown as PlaceTime;
  expect(bandOf({ appointment_id: 1, appointment_date, status }).note).toBe(note);
});

test('of two appointments with one doctor, the next is on top, each has its own fee, and the one that was pressed is cancelled', async () => {
  const fees = { visit_fees: '25.00 JOD', inclinic_service_fee: '15.00 JOD' };
  const rana = { location_id: 70, location_type_id: 1, name: 'Dr Rana', ...fees };
  const visit = (appointment_id: number, day: string, consultation_type: string) => ({
    appointment_id,
    appointment_date: `2099-03-${day} 10:00:00`,
    consultation_type,
    status: 'confirmed',
    location: rana,
  });
  const call = visit(1, '05', 'Video');
  const visitInClinic = visit(2, '12', 'Walk-in');
  // The servers name the latest first.
  network.answer('GET appointments', [visitInClinic, call]);
  network.answer('PUT appointments/2', { appointment_id: 2 });
  await signIn();
  await showScreen(QVBookingList);
  expect(screen.getAllByText(/JOD$/).map(({ props }) => props.children)).toEqual(['15.00 JOD', '25.00 JOD']);
  const [, second] = screen.getAllByText(t('cancelBooking'));
  if (second) fireEvent.press(second);
  expect(screen.getByText(/12\s?March 2099/)).toBeTruthy();
  await fill('cancel_reason', 'Travelling');
  await press('alert_action_0');
  expect(network.sent('PUT appointments/{id}')).toEqual([
    { id: 2, status: 'cancelled', reason: 'Travelling' },
  ]);
});

test('a video visit names the clock of its doctor, and no price where none is set', async () => {
  network.answer('GET appointments', ({ data }) => [
    {
      appointment_id: 1,
      appointment_date: '2099-03-05 10:00:00',
      consultation_type: 'Video',
      status: 'confirmed',
      location: {
        location_id: 70,
        name: 'Dr Rana',
        inclinic_service_fee: '0.00 AED',
        // The servers tell it only to whoever asks.
        ...(`${data?.expand}`.includes('location.country') && { country: { id: 16, name: 'Emirates' } }),
      },
    },
  ]);
  await signIn();
  await showScreen(QVBookingList);
  expect(screen.getByText(t('clockOf', 'Emirates'))).toBeTruthy();
  expect(screen.getByText(t('not_defined'))).toBeTruthy();
});

test("a laboratory's visit stands among the appointments, also when another phone has booked it, and one that was called off does not", async () => {
  jest.setSystemTime(new Date('2026-03-04T08:00:00Z'));
  const booked = (orderedAt: number, from: string) => ({
    ...{ visit_date: '2026-03-08', timeForVisit: { from, to: '' } },
    orderedAt,
  });
  const [first, second] = [Date.now() - 600_000, Date.now()];
  storage.set('labVisits', JSON.stringify([booked(first, '07:00 AM'), booked(second, '09:00 AM')]));
  const order = (entity_id: number, at: number, status: string) => ({
    ...{ entity_id, status, extension_attributes: { is_lab: true } },
    created_at: momentOf(at),
  });
  const others = order(80, Date.now() - 86_400_000, 'pending');
  // Its status may still be the first when the visit is over.
  const old = order(79, Date.now() - 40 * 86_400_000, 'pending');
  network.answer('GET order/history', [
    order(82, second, 'pending'),
    order(81, first, 'canceled'),
    others,
    old,
  ]);
  network.answer('GET appointments', []);
  await signIn();
  await showScreen(QVBookingList);
  expect(screen.getByText(/Sunday 8\sMarch/)).toHaveTextContent(/9:00/);
  expect([screen.queryByTestId('order_81'), screen.queryByTestId('order_79')]).toEqual([null, null]);

  screen.unmount();
  storage.delete('labVisits');
  network.answer('GET order/history', [others, old]);
  await showScreen(QVBookingList);
  expect(screen.getByTestId('order_80')).toHaveTextContent(/on which it was booked.*fasting/);
  expect(screen.queryByText(t('noappointments'))).toBeNull();
});

test("the call of a programme's doctor stands in its turn, and says whose it is", async () => {
  jest.setSystemTime(new Date('2026-12-31T08:00:00Z'));
  const clinic = (appointment_id: number, day: string) => ({
    ...{ appointment_id, appointment_date: `2027-01-${day} 10:00:00`, status: 'confirmed' },
    location: { location_id: 70, name_en: `Dr ${day}` },
  });
  network.answer('GET appointments', [clinic(2, '05'), clinic(1, '03')]);
  const nextTwUserRefill = { tw_user_refill_id: 40, refill_date: '2027-01-04 14:00:00' };
  const phrs = ['Amal', 'Mahmoud', 'Yara'].map((name, place) => ({ phr_id: place + 1, name }));
  Object.assign(phrs[1] ?? {}, { phone: '213551234567' });
  network.answer('GET phrs', ({ data }) => [
    { ...phrs[0], twUser: { tw_user_id: 7, nextTwUserRefill: null } },
    {
      ...phrs[1],
      twUser: { tw_user_id: 8, ...(`${data?.expand}`.includes('Refill') && { nextTwUserRefill }) },
    },
    { ...phrs[2], twUser: null },
  ]);
  network.answer('GET cdm-users/refill-status/40', { tw_user_refill_id: 40, location: { name: 'Dr Samar' } });
  await signIn({ phrs, myPhr: phrs[0] });
  await showScreen(QVBookingList);
  const names = screen.getAllByText(/Dr |Mahmoud/).map(({ props }) => props.children);
  expect(names).toEqual(['Dr 03', 'Appointment with the doctor (Mahmoud)', 'Dr Samar', 'Dr 05']);
  expect(screen.getByText(/Monday January 4th/)).toBeVisible();
  expect(screen.getByText(/Algeria: Monday 4\sJanuary, 12:00 - 01:00 PM/)).toBeVisible();
  expect(screen.getByLabelText(/^Cancel .*Mahmoud/)).toBeVisible();
});

describe('the visits', () => {
  const phrs = [
    { phr_id: 1, name: 'Amal', phr_relation_type_id: 5 },
    { phr_id: 2, name: 'Rami', phr_relation_type_id: 4 },
    { phr_id: 3, name: 'Yara', phr_relation_type_id: 6 },
  ];
  const clinicsOf = (id: number) => `GET clinic/facilities/${id}/patient-facilities`;
  const clinic = (id: number, doctor?: number) => ({
    id,
    name: `Clinic ${id}`,
    firstStaff: { qelvora_user_id: doctor },
  });

  async function openVisits(): Promise<void> {
    network.answer('GET appointments', []);
    await signIn({ phrs, myPhr: phrs[0] });
    await showScreen(QVBookingList);
    await press(t('visitsTabTitle'));
  }

  test('show a clinic as its doctor, who is looked up once', async () => {
    network.answer(clinicsOf(1), { data: [clinic(1, 70), clinic(2, 71), clinic(3)] });
    network.answer('GET locations/view-by-member/70', { full_name: 'Dr Rana' });
    network.answer('GET locations/view-by-member/71', { fullName: '' });
    await openVisits();
    expect(screen.getAllByText(/^(Dr|Clinic) /).map(({ props }) => props.children)).toEqual([
      'Dr Rana',
      'Clinic 2',
      'Clinic 3',
    ]);
    expect(network.sent('GET locations/view-by-member/{id}')).toHaveLength(2);
  });

  test('show a doctor whose name was lost on the way once the line is back', async () => {
    network.answer(clinicsOf(1), { data: [clinic(1, 70), clinic(2, 71)] });
    network.answer('GET locations/view-by-member/70', { full_name: 'Dr Rana' });
    network.answer('GET locations/view-by-member/71', offline, { full_name: 'Dr Basel' });
    await openVisits();
    expect(screen.getByText('Clinic 2')).toBeVisible();
    act(() => events.emit('lineIsBack'));
    await pass();
    expect(screen.getByText('Dr Basel')).toBeVisible();
  });

  test("of the mother never show under her child's name", async () => {
    speak('ar', 'pregnancy');
    network.answer(clinicsOf(1), after(3000, [clinic(1)]));
    network.answer(clinicsOf(3), []);
    await openVisits();
    await press('Yara');
    await pass(3000);
    expect(screen.queryByText('Clinic 1')).toBeNull();
    expect(screen.getByText(t('noVisitsAppointment'))).toBeVisible();
    expect(screen.queryByText(t('BookAppointmentWithDoctor'))).toBeNull();
  });

  test("of a child open the child's record", async () => {
    network.answer(clinicsOf(1), []);
    network.answer(clinicsOf(3), [clinic(1)]);
    await openVisits();
    await press('Yara');
    await press(t('clinic_visits_x5'));
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVVisitDetails',
      params: { phrId: '3', phr: phrs[2] },
    });
  });

  test("of a child open the child's record from the child's own page too", async () => {
    network.answer(clinicsOf(3), { data: [clinic(1)] });
    await signIn({ phrs, myPhr: phrs[0] });
    await showScreen(QVClinicVisits, { phrId: 3 });
    // A notice that was pressed names nobody.
    expect(screen.getByLabelText(`${t('clinic_visits_x1')}, Yara`)).toBeTruthy();
    await press(t('clinic_visits_x5'));
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVVisitDetails', params: { phrId: 3 } });
  });

  test('of somebody on another account are said to be there', async () => {
    await signIn({ phrs, myPhr: phrs[0] });
    await showScreen(QVClinicVisits, { phrId: 99 });
    expect(screen.getByText(t('noLongerAvailable'))).toBeVisible();
  });

  test('are there before the phone has read the family', async () => {
    await signIn({ myPhr: phrs[0] });
    network.answer(clinicsOf(1), [clinic(1)]);
    await showScreen(QVClinicVisits);
    expect(screen.getByText('Clinic 1')).toBeVisible();
  });

  test('are not called none when the connection is lost', async () => {
    network.answer(clinicsOf(1), offline, [clinic(1)]);
    await openVisits();
    await press(t('connectionFailedRetry'));
    expect(screen.getByText('Clinic 1')).toBeVisible();
  });
});

test.each([
  ['en', 'Basel Qasem', 'Doctor Basel Qasem'],
  ['en', 'Prof. Dr. Basel Qasem', 'Prof. Dr. Basel Qasem'],
  ['ar', 'أ.د. باسل قاسم', 'أ.د. باسل قاسم'],
  ['ar', 'ا.د باسل قاسم', 'ا.د باسل قاسم'],
  ['ar', 'أ. د. باسل قاسم', 'أ. د. باسل قاسم'],
] as const)('in %s an appointment with %s names %s', async (language, name, shown) => {
  speak(language);
  const location = { name_ar: name, name_en: name };
  const appointment_date = '2099-03-05 10:00:00' as unknown as PlaceTime;
  await show(<AppointmentCard appointment={{ appointment_id: 1, appointment_date, location }} />);
  expect(screen.getByText(shown)).toBeOnTheScreen();
});
