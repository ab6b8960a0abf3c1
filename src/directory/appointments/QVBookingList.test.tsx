/*
 * Tests the appointment status rules directly, and the booking list as a rendered screen against a
 * scripted network. The first two tables call bandOf and canCancel with bare records; the rest
 * sign a member in, show a screen and check what is visible, what was requested or which screen
 * opened. Answers are set up before the screen is shown, since its requests start by themselves.
 * Where one path is given several answers they are used in turn, so offline followed by a reply
 * plays a failure and then a retry.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import type { PlaceTime } from '#/core/records/moments';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVClinicVisits } from '../visits/QVClinicVisits';
import { bandOf, canCancel } from './appointmentStatus';
import { QVBookingList } from './QVBookingList';

// The years 2020 and 2099 keep the outcome clear of the day on which the tests run. Rows mix
// letter case and Arabic because classOf must bring them to the same classes. The two rejected
// rows differ in the year alone: the past one is shown as uncompleted, the coming one as
// cancelled.
test.each`
  status            | visit_status     | year    | title                     | isCancellable
  ${'PENDING'}      | ${'uncompleted'} | ${2099} | ${'Awaitingconfirmation'} | ${true}
  ${'تحت المراجعة'} | ${'uncompleted'} | ${2020} | ${'StoneUncompleted'}     | ${false}
  ${'Confirmed'}    | ${'uncompleted'} | ${2099} | ${'bookingConfirmed'}     | ${true}
  ${'cancelled'}    | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'الموعد مُلغى'}  | ${'completed'}   | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'Cancelled'}    | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'rejected'}     | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'rejected'}     | ${'uncompleted'} | ${2020} | ${'StoneUncompleted'}     | ${false}
  ${'moved'}        | ${'uncompleted'} | ${2099} | ${undefined}              | ${false}
`('$status, $visit_status, in $year: $title', ({ status, visit_status, year, title, isCancellable }) => {
  const appointment_date = `${year}-03-05 10:00:00` as unknown as PlaceTime;
  const appointment = { appointment_id: 1, status, visit_status, appointment_date };
  expect([bandOf(appointment)?.title, canCancel(appointment)]).toEqual([title, isCancellable]);
});

test.each([
  ['Tunis', 103, '17:00:00', true],
  ['Dubai', 16, '18:30:00', false],
  ['Amman', 14, '18:30:00', true],
])('at six in Amman, can a visit in %s (%d) at %s still be cancelled? %s', (_, id, hour, isAhead) => {
  // Months count from 0, so this is 5 March at 18:00 in the zone of the test run, which must match
  // Amman's for the rows to hold. 17:00 in Tunis is then 19:00 and still ahead, 18:30 in Dubai is
  // 17:30 and gone, and 18:30 in Amman is half an hour away.
  jest.setSystemTime(new Date(2026, 2, 5, 18));
  const appointment_date = `2026-03-05 ${hour}` as unknown as PlaceTime;
  const location = { country: { id } };
  expect(canCancel({ appointment_id: 1, status: 'confirmed', appointment_date, location })).toBe(isAhead);
});

test('of two appointments with one doctor, each has its own fee, and the one that was pressed is cancelled', async () => {
  // Both fees sit on the one location that the two visits share, so a card that ignored its own
  // consultation_type would show the same amount twice.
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
  network.answer('GET appointments', [call, visitInClinic]);
  network.answer('PUT appointments/2', { appointment_id: 2 });
  await signIn();
  await showScreen(QVBookingList);
  expect(screen.getAllByText(/JOD$/).map(({ props }) => props.children)).toEqual(['15.00 JOD', '25.00 JOD']);
  // The cards keep the order of the answer, so the second button belongs to appointment 2, the one
  // id for which a PUT is answered.
  const [, second] = screen.getAllByText(t('cancelBooking'));
  if (second) fireEvent.press(second);
  expect(screen.getByText('2099-03-12')).toBeTruthy();
  await fill('cancel_reason', 'Travelling');
  // The dialog's first button is the one that confirms. The request must then carry the typed
  // reason and the id of the pressed card.
  await press('alert_action_0');
  expect(network.sent('PUT appointments/{id}')).toEqual([
    { id: 2, status: 'cancelled', reason: 'Travelling' },
  ]);
});

describe('the visits', () => {
  // Amal is the member's own record, as openVisits passes her as myPhr, so the clinics are first
  // requested for id 1.
  const phrs = [
    { phr_id: 1, name: 'Amal', phr_relation_type_id: 5 },
    { phr_id: 2, name: 'Rami', phr_relation_type_id: 4 },
    { phr_id: 3, name: 'Yara', phr_relation_type_id: 6 },
  ];
  const clinicsOf = (id: number) => `GET clinic/facilities/${id}/patient-facilities`;
  // Without a doctor the id is undefined, and there is nobody to look up.
  const clinic = (id: number, doctor?: number) => ({
    id,
    name: `Clinic ${id}`,
    firstStaff: { qelvora_user_id: doctor },
  });

  // Callers set their clinic answers first, because pressing the visits tab already asks for them.
  async function openVisits(): Promise<void> {
    network.answer('GET appointments', []);
    await signIn({ phrs, myPhr: phrs[0] });
    await showScreen(QVBookingList);
    await press(t('visitsTabTitle'));
  }

  test('show a clinic as its doctor, who is looked up once', async () => {
    // Covers a doctor with a name, one whose name comes back empty, and a clinic with no doctor.
    // The last two must keep the clinic's own name.
    network.answer(clinicsOf(1), { data: [clinic(1, 70), clinic(2, 71), clinic(3)] });
    network.answer('GET locations/view-by-member/70', { full_name: 'Dr Rana' });
    network.answer('GET locations/view-by-member/71', { fullName: '' });
    await openVisits();
    expect(screen.getAllByText(/^(Dr|Clinic) /).map(({ props }) => props.children)).toEqual([
      'Dr Rana',
      'Clinic 2',
      'Clinic 3',
    ]);
    // Two doctors make two requests. A third would mean a repeated lookup, or one for clinic 3.
    expect(network.sent('GET locations/view-by-member/{id}')).toHaveLength(2);
  });

  test('show a doctor whose name was lost on the way once the line is back', async () => {
    network.answer(clinicsOf(1), { data: [clinic(1, 70), clinic(2, 71)] });
    network.answer('GET locations/view-by-member/70', { full_name: 'Dr Rana' });
    network.answer('GET locations/view-by-member/71', offline, { full_name: 'Dr Basel' });
    await openVisits();
    expect(screen.getByText('Clinic 2')).toBeVisible();
    // A failed lookup must not be remembered as an answer: the event sets off another try, and
    // pass lets its reply arrive before the check.
    act(() => events.emit('lineIsBack'));
    await pass();
    expect(screen.getByText('Dr Basel')).toBeVisible();
  });

  test("of the mother never show under her child's name, and her husband has no tab", async () => {
    speak('ar', 'pregnancy');
    // This answer is still under way when Yara's tab is pressed. It arrives after 3000 ms and must
    // then be dropped instead of filling the child's list.
    network.answer(clinicsOf(1), after(3000, [clinic(1)]));
    network.answer(clinicsOf(3), []);
    await openVisits();
    expect(screen.queryByText('Rami')).toBeNull();
    await press('Yara');
    await pass(3000);
    expect(screen.queryByText('Clinic 1')).toBeNull();
    expect(screen.getByText(t('noVisitsAppointment'))).toBeVisible();
    // Booking is offered on the member's own empty list, not on a child's.
    expect(screen.queryByText(t('BookAppointmentWithDoctor'))).toBeNull();
  });

  test("of a child open the child's record", async () => {
    network.answer(clinicsOf(1), []);
    network.answer(clinicsOf(3), [clinic(1)]);
    await openVisits();
    await press('Yara');
    await press(t('clinic_visits_x5'));
    // The id arrives from the tab as the string '3' although phr_id is the number 3, and the
    // child's full record must be found all the same.
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVVisitDetails',
      params: { phrId: '3', phr: phrs[2] },
    });
  });

  test("of a child open the child's record from the child's own page too", async () => {
    network.answer(clinicsOf(3), { data: [clinic(1)] });
    network.answer('GET phrs/3', { phr_id: 3, name: 'Yara' });
    await signIn({ phrs, myPhr: phrs[0] });
    await showScreen(QVClinicVisits, { phrId: 3 });
    await press(t('clinic_visits_x5'));
    // Here the id comes from the route's params and remains the number it was.
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVVisitDetails', params: { phrId: 3 } });
  });

  test('are not called none when the connection is lost', async () => {
    // A lost connection must lead to the retry button and not to the text for an empty list. The
    // second answer serves the retry.
    network.answer(clinicsOf(1), offline, [clinic(1)]);
    await openVisits();
    await press(t('connectionFailedRetry'));
    expect(screen.getByText('Clinic 1')).toBeVisible();
  });
});
