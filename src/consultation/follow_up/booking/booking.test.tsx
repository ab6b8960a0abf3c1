import { act, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { takeUpQuestion } from '#/consultation/flow/takeUpQuestion';
import { QVRejectReasons } from '#/consultation/popups/reasons/QVRejectReasons';
import { bookedHour } from '#/consultation/shared/consultationTime';
import { Next } from '#/consultation/shared/Next';
import { look } from '#/consultation/tracking/look';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { removeTokens } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { handOn, openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { planOf } from '#/testing/plans';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { offeredDays, preferredDay } from './days';
import { QVBookFollowUp } from './QVBookFollowUp';
import { QVConsultAnotherDoctor } from './QVConsultAnotherDoctor';
import { QVFollowUpPreQ } from './QVFollowUpPreQ';
import { keepBooking, takeUpBooking } from './unfinishedBooking';

jest.mock('#/platform/media/microphone', () => ({ checkMicPermission: jest.fn() }));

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
  network.answer('GET phrs/1', { phr_id: 1 });
  network.answer(SHIFTS, { shifts: [{ from: 9, booked: false }] });
});

test.each([
  ['2030-03-08', 1, 'recurring', ['2030-03-11', '2030-04-07']],
  ['2030-03-08', 3, 'recurring', ['2030-03-11', '2030-03-14']],
  ['2030-03-08', 1, 'once', ['2030-03-11', '2030-03-14']],
  ['2030-02-09', 1, 'recurring', ['2030-03-11', '2030-03-11']],
  ['2030-02-08', 1, 'recurring', [undefined, undefined]],
])('a consultation of %s under subscription status %i, paid %s, offers %j', (date, status, type, range) => {
  const subscription = {
    qvo_subscription_status_id: status,
    subscriptionPlan: planOf(1, 11, { type }),
    next_payment_date: momentOf('2030-03-15 18:00:00'),
  };
  const asked = { ...closed, date_added: momentOf(`${date} 22:00:00`) };
  const followUp = { ...closed, date_added: momentOf('2030-01-01 09:00:00'), scheduled_to: asked.date_added };
  for (const one of [asked, followUp]) {
    const { days, endsOn } = offeredDays(one, subscription);
    expect([days[0]?.date, days.at(-1)?.date]).toEqual(range);
    expect(endsOn).toBe(range[1] === '2030-03-14' ? '2030-03-15' : '');
  }
});

test('who books anew after a cancelled appointment begins on its day', async () => {
  const cancelled = { ...closed, scheduled_to: momentOf('2030-03-20 09:00:00') };
  const { days } = offeredDays(cancelled);
  expect((await preferredDay(cancelled, days, '2030-03-12 08:00:00'))?.date).toBe('2030-03-20');
});

test.each([
  [7, { shifts: [{ from: 9 }] }, '2030-03-16'],
  [7, { shifts: [] }, '2030-03-17'],
  [7, status(500), '2030-03-16'],
  [60, { shifts: [{ from: 9 }] }, '2030-05-08'],
  [1, { shifts: [{ from: 9 }] }, '2030-03-12'],
])(
  'follow-up after %i days begins on the advised day or soon after it: %j',
  async (number_of_days, answer, expected) => {
    network.answer(SHIFTS, answer, { shifts: [{ from: 9 }] });
    const advised = { ...closed, recommendationInfo: { reminder: { number_of_days } } };
    const { days } = offeredDays(advised);
    expect((await preferredDay(advised, days, '2030-03-12 08:00:00'))?.date).toBe(expected);
  },
);

test.each([
  ['2030-03-18 18:00:00', ['day_2030-03-16']],
  ['2030-03-15 18:00:00', []],
  ['2030-03-11 18:00:00', []],
])('a cancelled plan that ends at %s chooses %j for follow-up advised for the 16th', async (end, checked) => {
  await signIn({
    canAccessService: true,
    subscription: { qvo_subscription_status_id: 3, next_payment_date: momentOf(end) },
  });
  const consultationDetails = { ...closed, recommendationInfo: { reminder: { number_of_days: 7 } } };
  await showScreen(QVBookFollowUp, {
    consultationDetails,
    firstNextShift: { date: '2030-03-12 08:00:00' },
  });
  await pass(300);
  expect(screen.queryAllByRole('radio', { checked: true }).map(({ props }) => props.testID)).toEqual(checked);
  expect(screen.getByText(/^The subscription ends on/)).toBeVisible();
  expect(screen.queryByText(t('NoAppointmentsAvailable'))).toBeNull();
});

test.each([
  [9, '09:00 - 10:00 AM'],
  [21, '09:00 - 10:00 PM'],
  [11, '11:00 AM - 12:00 PM'],
  [23, '11:00 PM - 12:00 AM'],
])("the hour from %i on the phone's clock reads %s", (hour, text) => {
  expect(bookedHour(dayjs(new Date(2030, 2, 12, hour)))).toBe(text);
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
  // Who only wants to change its medium would give it up for a day that nobody has chosen.
  ['2030-03-10 13:00:00', []],
  // No doctor came, and it is booked anew.
  ['2030-03-10 06:00:00', ['day_2030-03-11']],
])('for an appointment at %s these are chosen beforehand: %j', async (scheduled_to, checked) => {
  await showScreen(QVBookFollowUp, {
    consultationDetails: { ...appointment, scheduled_to: momentOf(scheduled_to) },
  });
  await pass(300);
  await pass(100);
  await pass(100);
  expect(screen.queryAllByRole('radio', { checked: true }).map(({ props }) => props.testID)).toEqual(checked);
  expect(screen.queryByText(t('tooLateToMove')) !== null).toBe(checked.length === 0);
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
  expect(screen.queryByText('Follow-up appointment changed') !== null).toBe(isBooked);
  expect(alertText()?.startsWith('Your earlier appointment is cancelled') ?? false).toBe(!isBooked);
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

test('a booking whose answer was lost with the line is found again, and not told as another', async () => {
  const booked = { ...appointment, consultation_id: 4, parent_consultation_id: 3, medium: 'GSM' };
  network.answer('POST consultations', status(504));
  network.answer('GET consultations/current', status(500), {
    ...booked,
    scheduled_to: '2030-03-11 09:00:00',
  });
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  await pass(500);
  expect(screen.getByText(t('followUpSuccessBooking'))).toBeTruthy();
  expect(network.sent('POST consultations')).toHaveLength(1);
});

test.each([
  [undefined, 'Busy'],
  [{ consultation_id: 8 }, `${t('oldAppointmentIsGone')}\nBusy`],
])('a refused booking says what became of the appointment that it replaces: %j', async (replaces, told) => {
  network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
  network.answer('GET consultations/current', status(404));
  network.answer('POST consultations', status(409, [{ message: 'Busy' }]));
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true });
  await showScreen(QVBookFollowUp, { consultationDetails: closed, replaces });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  expect(alertText()).toBe(told);
});

test('who is refused since the family has booked another meanwhile reads for whom and when that is', async () => {
  await signIn({
    phone_verified: true,
    canAccessService: true,
    phrs: [
      { phr_id: 1, name: 'Sara Salem' },
      { phr_id: 5, name: 'Mahmoud Salem' },
    ],
  });
  network.answer('POST consultations', status(422, [{ message: 'You have a follow-up booked.' }]));
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await pass(300);
  network.answer('GET consultations/current', {
    ...appointment,
    consultation_id: 4,
    scheduled_to: '2030-03-12 09:00:00',
    phr: { phr_id: 5 },
  });
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  await pass(500);
  for (const text of [t('scheduledAlertTitle'), 'Mahmoud', /^Tuesday 12\sMarch$/, '12:00 - 01:00 PM'])
    expect(screen.getByText(text)).toBeVisible();
});

test("another patient's appointment is given up for a second one by a clear word, which books that one", async () => {
  const other = { ...appointment, consultation_id: 4, phr: { phr_id: 5, name: 'Mahmoud' } };
  const scheduled_to = momentOf('2030-03-12 09:00:00');
  startWith({
    consultationInfo: { ...store.getState().consultationInfo, booked: { ...other, scheduled_to } },
  });
  network.answer('GET {service}/reasons', [{ reason_id: 1, reason_text: 'Better' }]);
  network.answer('PUT consultations/4/cancel', { consultation_id: 4 });
  network.answer('POST consultations', { ...appointment, consultation_id: 6 });
  const ofSon = { ...closed, phr: { phr_id: 1 } };
  await showScreen(QVBookFollowUp, { consultationDetails: ofSon }, { QVRejectReasons });
  await pass(300);
  // Before she has chosen anything.
  expect(screen.getByText(/^Mahmoud has a follow-up booked: Tuesday 12/)).toBeVisible();
  const replace = t('replaceAppointment');
  const sent = () =>
    ['PUT consultations/4/cancel', 'POST consultations'].map((request) => network.sent(request).length);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp'), replace])
    await press(choice);
  await pressBack();
  expect(sent()).toEqual([0, 0]);

  // What was confirmed goes on by itself: nobody has to find its button once more.
  for (const choice of [t('confirmApp'), replace, 'btn_submit']) await press(choice);
  expect(sent()).toEqual([1, 1]);
  expect(screen.getByText(t('followUpSuccessBooking'))).toBeVisible();
});

test("who gives another patient's appointment up beforehand reads so, and not beside a doctor who comes now", async () => {
  const replaces = {
    consultation_id: 4,
    phr_id: 5,
    patient: 'Mahmoud',
    scheduled_to: momentOf('2030-03-12 09:00:00'),
  };
  const note = t('cancelsAppointment', 'Mahmoud', 'Tuesday 12\u00A0March');
  const ofSon = { ...closed, phr: { phr_id: 1 } };
  await showScreen(QVBookFollowUp, { consultationDetails: ofSon, replaces }, { QVConsultAnotherDoctor });
  await pass(300);
  expect(screen.getByText(note)).toBeVisible();
  await press(t('callDoctorNow'));
  expect(screen.queryByText(note)).toBeNull();
});

test('a move whose first half nobody could confirm says so, and books nothing', async () => {
  network.answer('PUT consultations/3/cancel', offline);
  network.answer('GET consultations/3', offline);
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_Chat', 'Save Changes']) await press(choice);
  expect([alertText(), network.sent('POST consultations')]).toEqual([t('oldAppointmentInDoubt'), []]);
});

test.each([
  [
    'the new hour has been taken',
    { consultation: null },
    { shifts: [{ from: 9, booked: true }] },
    t('reservedAlert'),
  ],
  ['the day has no hours left', { consultation: null }, { shifts: {} }, t('reservedAlert')],
  ["the doctor's hours can't be read", { consultation: null }, status(408), t('connectionIssue')],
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
  ['the old appointment was cancelled', silence, status(404)],
  ['the new one was booked', { consultation_id: 3 }, status(404)],
  ['the answer to the booking came', { consultation_id: 3 }, 'moved'],
])('a move goes on after a restart before %s', async (_, cancelled, current) => {
  const scheduled_to = '2030-03-12 09:00:00';
  const moved = { ...appointment, consultation_id: 4, medium: 'GSM', scheduled_to };
  network.answer('PUT consultations/3/cancel', cancelled, status(403));
  network.answer('POST consultations', silence);
  await showScreen(QVBookFollowUp, { consultationDetails: appointment });
  await pass(300);
  for (const choice of ['day_2030-03-12', `hour_${scheduled_to}`, 'medium_GSM', 'Save Changes'])
    await press(choice);

  screen.unmount();
  removeTokens();
  await signIn({ phone_verified: true, canAccessService: true });
  network.answer('GET consultations/3', { consultation_id: 3, status: 'closed' });
  network.answer('GET consultations/current', current === 'moved' ? moved : current);
  network.answer('POST consultations', moved);
  await showScreen(QVConsultAnotherDoctor, { preConsultation: closed }, { QVBookFollowUp });
  await act(takeUpQuestion);
  await pass(500);
  expect(screen.getByText('Follow-up appointment changed')).toBeTruthy();
  expect(network.sent('POST consultations').at(-1)).toMatchObject({ scheduled_to, medium: 'GSM' });
  expect(store.getState().consultationInfo.booked).toMatchObject({ consultation_id: 4, scheduled_to });

  expect(takeUpBooking()).toBe(false);
});

test('a first booking, with the pictures of its question, goes on after a restart, too', async () => {
  const scheduled_to = '2030-03-12 09:00:00';
  const consultationDetails = { ...closed, info: appointment.info };
  const booked = { ...appointment, consultation_id: 4, medium: 'GSM', scheduled_to };
  network.answer('POST consultations', silence, booked);
  network.answer('GET consultations/current', status(404));
  await showScreen(QVBookFollowUp, { consultationDetails });
  await pass(300);
  for (const choice of ['day_2030-03-12', `hour_${scheduled_to}`, 'medium_GSM', t('confirmApp')])
    await press(choice);

  screen.unmount();
  removeTokens();
  await signIn({ phone_verified: true, canAccessService: true });
  await showScreen(QVConsultAnotherDoctor, { preConsultation: closed }, { QVBookFollowUp });
  await act(takeUpQuestion);
  await pass(500);
  expect(screen.getByText(t('followUpSuccessBooking'))).toBeTruthy();
  const sent = { attachments_ids: [11, 12] };
  expect(network.sent('POST consultations')).toMatchObject([sent, sent]);
  expect(takeUpBooking()).toBe(false);
});

test.each([
  ['whose weight is an old one', { age: 0, date_of_birth: '2029-12-10', weight: 6 }, 'QVFollowUpPreQ'],
  ['who has left nothing open', { age: 40, height: 170, weight: 70, smoker: 'no' }, 'QVConsultationInbox'],
])('once the appointment stands, its doctor gets to read of a patient %s', async (_, fields, screenName) => {
  const lists = { having_disease: 'no', having_drug: 'no', having_allergy: 'no' };
  network.answer('POST consultations', { ...appointment, consultation_id: 4 });
  network.answer('GET phrs/1', { phr_id: 1, gender: 'female', ...lists, ...fields });
  await showScreen(QVBookFollowUp, { consultationDetails: { ...closed, phr: { phr_id: 1 } } });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  await press(t('consultationsNewKey'));
  await pass(500);
  expect(openScreens().at(-1)?.name).toBe(screenName);
});

test('once the doctor has been there, nobody is asked anything under "appointment booked"', async () => {
  network.answer('GET phrs/1', { phr_id: 1, age: 0, date_of_birth: '2029-12-10', gender: 'female' });
  await showScreen(QVFollowUpPreQ, { phrId: 1 });
  expect(openScreens()).toHaveLength(1);
  act(() => events.emit('consultationClosed', 4));
  expect(openScreens()).toEqual([]);
});

test('an appointment that is over while its confirmation is still open is promised no longer', async () => {
  const booked = { ...appointment, consultation_id: 4, medium: 'GSM', scheduled_to: '2030-03-11 09:00:00' };
  network.answer('POST consultations', booked);
  network.answer('GET consultations/current', booked);
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await pass(300);
  for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  const isPromised = async () => {
    await act(() => look());
    await pass(1000);
    return screen.queryByText(t('followUpSuccessBooking')) !== null;
  };
  expect(await isPromised()).toBe(true);
  network.answer('GET consultations/current', status(404));
  expect(await isPromised()).toBe(false);
});

test('a move to a day that has come meanwhile gives nothing up, and says so', async () => {
  keepBooking({ consultationDetails: appointment, chosen: { date: '2030-03-10', medium: 'Chat' } });
  network.answer('GET consultations/current', status(404));
  await showScreen(QVConsultAnotherDoctor, { preConsultation: closed }, { QVBookFollowUp });
  await act(takeUpQuestion);
  await pass(500);
  expect([alertText(), network.sent('PUT consultations/3/cancel')]).toEqual([t('oldAppointmentInDoubt'), []]);
  await press('alert_action_0');
  expect([alertText(), openScreens().at(-1)?.name]).toEqual([undefined, 'QVBookFollowUp']);
});

test.each([
  [2, undefined, undefined],
  [2, { consultation_id: 8 }, undefined],
  // Nobody knows whether it is this appointment that has used up the plan.
  [6, { consultation_id: 8 }, 'keepAppointment'],
  [6, { consultation_id: 8 }, 'replaceAppointment'],
] as const)(
  'a plan in state %d leads to a new one, and an appointment is given up only for another: %j, %s',
  async (state, replaces, answer) => {
    network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
    network.answer('POST consultations', status(422, [{ message: 'Subscribe first' }]));
    network.answer('GET consultations/current', status(404));
    network.answer('GET subscriptions/plans', status(404));
    const subscriptionPlan = { paymentType: { payment_type_id: 11 } };
    const subscription = { qvo_subscription_status_id: state, canRenew: true, subscriptionPlan };
    network.answer('GET members/current-info', { member_id: 7, canAccessService: false, subscription });
    await showScreen(QVBookFollowUp, { consultationDetails: closed, replaces });
    await pass(300);
    for (const choice of ['hour_2030-03-11 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
    if (answer) {
      expect(alertText()).toContain(t('replacingMayLose'));
      // After a restart nothing goes on that wasn't confirmed.
      expect(takeUpBooking()).toBe(false);
      await press(t(answer));
    }
    const isGivenUp = answer === 'replaceAppointment';
    expect(alertText()).toBe(isGivenUp ? `${t('oldAppointmentIsGone')}\nSubscribe first` : undefined);
    if (isGivenUp) await press('alert_action_0');
    await pass(500);
    expect(Boolean(screen.queryByText('Renewal Subscription'))).toBe(answer !== 'keepAppointment');
    expect(network.sent('PUT consultations/8/cancel')).toHaveLength(isGivenUp ? 1 : 0);
  },
);

test('a follow-up is had in the ways that the plan has, as any other consultation', async () => {
  const subscriptionPlan = planOf(1, 11, { conferenceTypes: [{ name: 'GSM' }] });
  await signIn({ canAccessService: true, subscription: { qvo_subscription_status_id: 1, subscriptionPlan } });
  startWith({
    consultationInfo: { ...store.getState().consultationInfo, serviceMediums: { gsm: 1, chat: 1 } },
  });
  await showScreen(QVConsultAnotherDoctor, { preConsultation: closed });
  expect(screen.getAllByRole('radio').map(({ props }) => props.testID)).toEqual(['medium_GSM']);
});

test('who books a call is asked for the microphone while its question can be read', async () => {
  network.answer(SHIFTS, { shifts: [{ from: 9 }] });
  network.answer('POST consultations', { consultation_id: 9, status: 'scheduled' });
  await showScreen(QVBookFollowUp, { consultationDetails: closed });
  await press('day_2030-03-12');
  for (const choice of ['hour_2030-03-12 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  await pass(1000);
  expect(checkMicPermission).toHaveBeenCalledTimes(1);
});

test('a move is over once it is booked, though the phone still asks whether it may ring', async () => {
  jest.spyOn(permissions, 'ask').mockReturnValueOnce(new Promise(() => {}));
  network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
  network.answer('POST consultations', { consultation_id: 9, status: 'scheduled' });
  await showScreen(QVBookFollowUp, { consultationDetails: closed, replaces: { consultation_id: 8 } });
  await press('day_2030-03-12');
  for (const choice of ['hour_2030-03-12 09:00:00', 'medium_GSM', t('confirmApp')]) await press(choice);
  await pass(1000);
  expect(network.sent('POST consultations')).toHaveLength(1);
  expect(takeUpBooking()).toBe(false);
});

test('an appointment that was not changed is kept as it is', async () => {
  const scheduled_to = momentOf('2030-03-13 09:00:00');
  await showScreen(QVBookFollowUp, { consultationDetails: { ...appointment, scheduled_to } });
  await pass(300);
  await press('Save Changes');
  expect(openScreens()).toEqual([]);
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
});

test.each([
  [{ ...closed, serviceQuestion: { question_body: 'Why?' } }, 'Saturday 9 March: Why?'],
  [appointment, 'Saturday 9 March: Why?'],
  [
    { ...closed, serviceQuestion: { question_body: 'Since 3 days: a fever' } },
    'Saturday 9 March: Since 3 days: a fever',
  ],
  [
    { ...appointment, serviceQuestion: { question_body: 'الجمعة 8\u00A0مارس: لماذا؟' } },
    /^الجمعة 8\sمارس: لماذا؟/,
  ],
])(
  'another doctor reads of which day a question is, also one that was repeated before: %#',
  async (record, asked) => {
    await showScreen(QVConsultAnotherDoctor, { preConsultation: record });
    expect(screen.getByText(asked)).toBeOnTheScreen();
  },
);

test('another doctor: the patient stays, and so does the appointment until he has come', async () => {
  startWith({ consultation: { questionBody: 'Another question', patient: { phrId: 2 } } });
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  network.answer('GET consultations/current', appointment);
  const created = { consultation_id: 4, pusherConnection: {} };
  network.answer('POST consultations', status(500), created);
  network.answer('POST attachments', { attachment_file_id: 21 });
  network.answer('GET phrs/1', {});
  network.answer('PUT consultations/4/link-with-phr', {});
  const sent = after(1000, { success: true });
  network.answer('PUT consultations/4/done-predefined-question', sent);
  await showScreen(QVConsultAnotherDoctor, { preConsultation: appointment });
  for (const choice of ['medium_GSM', 'agreeToShare', 'upload_file', t('choosePDFDocument')])
    await press(choice);
  expect(network.sent('POST attachments')).toMatchObject([{ member_id: '7' }]);

  await press('Continue');
  await press('alert_action_0');
  await press('Continue');
  expect(openScreens().at(-1)?.name).toBe('QVConsultationPreQ');
  Next({ ...store.getState().consultation, reached: 'confirmed' });
  await pass();
  await pass(1000);
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
  expect(store.getState().consultation).toMatchObject({ reached: 'sent', replaces: { consultation_id: 3 } });
  expect(network.sent('POST consultations')).toMatchObject(
    Array(2).fill({
      consultation: expect.stringMatching(/^Saturday 9\sMarch: Why\?$/),
      language_id: 2,
      parent_consultation_id: 2,
      attachments_ids: [11, 12, 21],
    }),
  );
  expect(network.sent('PUT consultations/4/link-with-phr')).toEqual([{ consultation_id: 4, phr_id: 1 }]);
});
