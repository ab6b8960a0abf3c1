import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn, speak } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { bandOf, canCancel } from './appointmentStatus';
import { QVBookingList } from './QVBookingList';

test.each`
  status            | visit_status     | year    | title                     | isCancellable
  ${'PENDING'}      | ${'uncompleted'} | ${2099} | ${'Awaitingconfirmation'} | ${true}
  ${'تحت المراجعة'} | ${'uncompleted'} | ${2020} | ${'Awaitingconfirmation'} | ${false}
  ${'Confirmed'}    | ${'uncompleted'} | ${2099} | ${'bookingConfirmed'}     | ${true}
  ${'cancelled'}    | ${'uncompleted'} | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'الموعد مُلغى'}  | ${'completed'}   | ${2099} | ${'Stonecanceled'}        | ${false}
  ${'rejected'}     | ${'uncompleted'} | ${2099} | ${'StoneUncompleted'}     | ${false}
  ${'moved'}        | ${'uncompleted'} | ${2099} | ${undefined}              | ${false}
`('$status, $visit_status, in $year: $title', ({ status, visit_status, year, title, isCancellable }) => {
  const appointment = { appointment_id: 1, status, visit_status, appointment_date: `${year}-03-05 10:00:00` };
  expect([bandOf(appointment)?.title, canCancel(appointment)]).toEqual([title, isCancellable]);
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

  test("of the mother never show under her child's name, and her husband has no tab", async () => {
    speak('ar', 'pregnancy');
    network.answer(clinicsOf(1), after(3000, [clinic(1)]));
    network.answer(clinicsOf(3), []);
    await openVisits();
    expect(screen.queryByText('Rami')).toBeNull();
    await press('Yara');
    await pass(3000);
    expect(screen.queryByText('Clinic 1')).toBeNull();
    expect(screen.getByText(t('noVisitsAppointment'))).toBeVisible();
    expect(screen.queryByText(t('BookAppointmentWithDoctor'))).toBeNull();
  });

  test('are not called none when the connection is lost', async () => {
    network.answer(clinicsOf(1), offline, offline, [clinic(1)]);
    await openVisits();
    await press(t('connectionFailedRetry'));
    expect(screen.getByText('Clinic 1')).toBeVisible();
  });
});
