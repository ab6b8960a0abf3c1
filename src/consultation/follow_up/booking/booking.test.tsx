import { act, screen } from '@testing-library/react-native';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { permissions } from '#/platform/permissions';
import { handOn, pass, signIn, startWith } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { getNext30Days, preferredDay } from './days';
import { formatTime } from './hours';
import { QVBookFollowUp } from './QVBookFollowUp';
import { QVConsultAnotherDoctor } from './QVConsultAnotherDoctor';

jest.mock('#/platform/media/documentPicker', () => ({
  documentPicker: {
    choosePdf: async () => ({ uri: 'file:///a.pdf', type: 'application/pdf', name: 'a.pdf' }),
  },
}));

const SHIFTS = 'GET locations/date-available-shifts';
const closed: Consultation = {
  consultation_id: 3,
  date_added: momentOf('2030-03-08 22:00:00'),
  location: { location_id: 9 },
};
const appointment: Consultation = {
  ...closed,
  status: 'scheduled',
  medium: 'Chat',
  parent_consultation_id: 2,
  language_id: 2,
  phr: { phr_id: 1 },
  serviceQuestion: { question_body: 'Why?' },
  info: { attachments: [{ attachment_file_id: 11 }, { fileUrl: 'old.pdf' }, { attachment_file_id: 12 }] },
};

beforeEach(async () => {
  jest.setSystemTime(new Date(2030, 2, 10, 12));
  await signIn({ phone_verified: true, canAccessService: true });
  network.answer('GET members/current-info', status(500));
  network.answer(SHIFTS, { shifts: [{ from: 9, booked: false }] });
});

test.each([
  ['2030-03-08', 1, ['2030-03-11', '2030-04-07']],
  ['2030-03-08', 3, ['2030-03-11', '2030-03-14']],
  ['2030-02-09', 1, ['2030-03-11', '2030-03-11']],
  ['2030-02-08', 1, [undefined, undefined]],
])('a consultation of %s under subscription status %i offers %j', (date, status, range) => {
  const subscription = {
    qvo_subscription_status_id: status,
    next_payment_date: momentOf('2030-03-15 18:00:00'),
  };
  const days = getNext30Days({ ...closed, date_added: momentOf(`${date} 22:00:00`) }, subscription);
  expect([days[0]?.date, days.at(-1)?.date]).toEqual(range);
});

test('the days are counted from when a follow-up was held, not from its booking', () => {
  const held = {
    ...closed,
    date_added: momentOf('2030-02-01 22:00:00'),
    scheduled_to: momentOf('2030-03-08 09:00:00'),
  };
  expect(getNext30Days(held).at(-1)?.date).toBe('2030-04-07');
});

test.each([
  [{ shifts: [{ from: 9 }] }, '2030-03-16'],
  [{ shifts: [] }, '2030-03-12'],
  [status(500), '2030-03-12'],
])('the advised day counts only when it has shifts: %j', async (answer, expected) => {
  network.answer(SHIFTS, answer);
  const advised = { ...closed, recommendationInfo: { reminder: { number_of_days: 7 } } };
  expect((await preferredDay(advised, getNext30Days(advised), '2030-03-12 08:00:00'))?.date).toBe(expected);
});

test.each([
  [9, '09:00 - 10:00 AM'],
  [21, '09:00 - 10:00 PM'],
  [11, '11:00 AM - 12:00 PM'],
  [23, '11:00 PM - 12:00 AM'],
])("the hour from %i on the phone's clock reads %s", (hour, text) => {
  expect(formatTime(momentOf(new Date(2030, 2, 12, hour)))).toBe(text);
});

test("an hour past the phone's midnight shows its own day", async () => {
  network.answer(SHIFTS, { shifts: [{ from: 9 }, { from: 22 }] });
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await press('day_2030-03-12');
  expect(screen.getByTestId('hour_2030-03-12 09:00:00')).not.toHaveTextContent(/03/);
  expect(screen.getByTestId('hour_2030-03-12 22:00:00')).toHaveTextContent(/13 \/ 03/);
});

test('hours that come for a day no longer chosen never show', async () => {
  network.answer(SHIFTS, after(5000, { shifts: [{ from: 6 }] }), { shifts: [{ from: 9 }] });
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await press('day_2030-03-12');
  await pass(5000);
  expect(screen.getAllByTestId(/^hour_/).map(({ props }) => props.testID)).toEqual([
    'hour_2030-03-12 09:00:00',
  ]);
});

test.each([
  ['2030-03-13 09:00:00', ['day_2030-03-13', 'hour_2030-03-13 09:00:00', 'medium_Chat']],
  ['2030-03-10 09:00:00', ['day_2030-03-11']],
])('an appointment at %s is preselected only on its own day', async (scheduled_to, checked) => {
  await showScreen(QVBookFollowUp, {
    consultationDetails: { ...appointment, scheduled_to: momentOf(scheduled_to) },
  });
  await pass(300);
  await pass(100);
  await pass(100);
  expect(screen.getAllByRole('radio', { checked: true }).map(({ props }) => props.testID)).toEqual(checked);
});

test.each([
  [{}, true],
  [{ scheduled_to: '2030-03-12 09:00:00' }, false],
  [{ parent_consultation_id: 1 }, false],
  [{ medium: 'GSM' }, false],
])('after a lost answer an appointment with %j counts as this booking: %s', async (fields, isBooked) => {
  const booked = { ...appointment, consultation_id: 4, scheduled_to: '2030-03-11 09:00:00', ...fields };
  network.answer('POST consultations', status(504));
  network.answer('GET consultations/current', booked);
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_Chat', 'Save Changes']) await press(choice);
  await pass(500);
  expect(screen.queryByText('Consultation Schedule Updated') !== null).toBe(isBooked);
  expect(alertText()?.startsWith('Your earlier appointment is cancelled') ?? false).toBe(!isBooked);
});

test('a phone that was never asked may ring once a call is booked', async () => {
  const ask = jest.spyOn(permissions, 'ask');
  network.answer('POST consultations', { consultation_id: 4 });
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM']) await press(choice);
  expect(ask).not.toHaveBeenCalled();
  await press(t('confirmApp'));
  expect(ask.mock.calls).toEqual([['alarms']]);
});

test('a move that nobody could confirm is looked for before another is sent', async () => {
  const moved = { ...appointment, consultation_id: 4, scheduled_to: '2030-03-11 09:00:00' };
  network.answer('POST consultations', status(504));
  network.answer('GET consultations/current', status(500), moved);
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_Chat', 'Save Changes']) await press(choice);
  expect(alertText()).toMatch(/^Your earlier appointment is cancelled/);
  for (const choice of ['alert_action_0', 'medium_GSM', 'Save Changes']) await press(choice);
  expect(alertText()).toBe(t('earlierHasArrived'));
  for (const choice of ['alert_action_0', 'Save Changes']) await press(choice);
  expect(alertText()).toBeUndefined();
  expect(network.sent('POST consultations')).toMatchObject([
    { follow_up_consultation_id: 2, attachments_ids: [11, 12] },
  ]);
});

test.each([
  [undefined, 'Busy'],
  [{ consultation_id: 8 }, `${t('oldAppointmentIsGone')}\nBusy`],
])('a refused booking says what became of the appointment that it replaces: %j', async (replaces, told) => {
  network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
  network.answer('POST consultations', status(409, [{ message: 'Busy' }]));
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true });
  await showScreen(QVBookFollowUp, { consultationDetails: closed, replaces });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  expect(alertText()).toBe(told);
});

test('a move whose first half was not confirmed books nothing', async () => {
  network.answer('PUT consultations/3/cancel', offline);
  network.answer('GET consultations/3', offline);
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_Chat', 'Save Changes']) await press(choice);
  expect([alertText(), network.sent('POST consultations')]).toEqual([expect.any(String), []]);
});

test.each([
  [
    'the new hour has been taken',
    { consultation: null },
    { shifts: [{ from: 9, booked: true }] },
    t('reservedAlert'),
  ],
  ['the day has no hours left', { consultation: null }, { shifts: {} }, t('reservedAlert')],
  [
    'its doctor has begun',
    { consultation: { id: 3, reached: 'sent' as const, status: 'in_progress' as const } },
    { shifts: [{ from: 9 }] },
    t('questionKeptForLater'),
  ],
])('an appointment is not given up once %s', async (_, state, shifts, told) => {
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['day_2030-03-12', 'hour_2030-03-12 09:00:00', 'medium_GSM']) await press(choice);
  act(() => startWith(state));
  network.answer(SHIFTS, shifts);
  await press('Save Changes');
  expect(alertText()).toContain(told);
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
});

test('an appointment is not given up in the name of who has signed in meanwhile', async () => {
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['day_2030-03-12', 'hour_2030-03-12 09:00:00', 'medium_GSM']) await press(choice);
  network.answer(SHIFTS, after(1000, { shifts: [{ from: 9 }] }));
  await press('Save Changes');
  await handOn();
  await signIn({ userId: 8, member_id: 8 });
  await pass(1000);
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
});

test.each([
  [2, undefined, undefined, 0],
  [2, { consultation_id: 8 }, undefined, 0],
  // It may be what has used up the plan.
  [6, { consultation_id: 8 }, `${t('oldAppointmentIsGone')}\nSubscribe first`, 1],
])(
  'a plan in state %d leads to a new one, and an appointment is given up only where it can be moved: %j',
  async (state, replaces, told, cancelled) => {
    network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
    network.answer('POST consultations', status(422, [{ message: 'Subscribe first' }]));
    network.answer('GET subscriptions/plans', status(404));
    const subscriptionPlan = { paymentType: { payment_type_id: 11 } };
    const subscription = { qvo_subscription_status_id: state, canRenew: true, subscriptionPlan };
    network.answer('GET members/current-info', { member_id: 7, canAccessService: false, subscription });
    await showScreen(QVBookFollowUp, { consultationDetails: closed, replaces });
    await pass(300);
    for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
    expect(alertText()).toBe(told);
    if (told) await press('alert_action_0');
    await pass(500);
    expect(screen.getByText('Renewal Subscription')).toBeTruthy();
    expect(network.sent('PUT consultations/8/cancel')).toHaveLength(cancelled);
  },
);

test('another doctor: the appointment is given up once he has the question, and the patient stays', async () => {
  startWith({ consultation: { questionBody: 'Another question', patient: { phrId: 2 } } });
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  network.answer('GET consultations/current', appointment);
  const created = { consultation_id: 4, pusherConnection: {} };
  network.answer('POST consultations', status(500), created);
  network.answer('POST attachments', { attachment_file_id: 21 });
  network.answer('PUT consultations/4/link-with-phr', {});
  const sent = after(1000, { success: true });
  network.answer('PUT consultations/4/done-predefined-question', sent);
  await showScreen(QVConsultAnotherDoctor, { preConsultation: appointment });
  for (const choice of ['medium_GSM', 'upload_file', t('choosePDFDocument')]) await press(choice);
  expect(network.sent('POST attachments')).toMatchObject([{ member_id: '7' }]);

  await press('Continue');
  await press('alert_action_0');
  await press('Continue');
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
  await pass(1000);
  expect(network.sent('PUT consultations/3/cancel')).toHaveLength(1);
  expect(network.sent('POST consultations')).toMatchObject(
    Array(2).fill({ consultation: 'Why?', language_id: 2, parent_consultation_id: 2, attachments_ids: [21] }),
  );
  expect(network.sent('PUT consultations/4/link-with-phr')).toEqual([{ consultation_id: 4, phr_id: 1 }]);
});
