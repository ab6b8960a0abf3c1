import { act, screen } from '@testing-library/react-native';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { logoutFunction } from '#/core/session/tokens';
import { noteBooked } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { openAfterPlan } from '#/subscriptions/shared/wayToPlan';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { isStillFollowed } from './advice';
import { startFollowUp } from './followUpEntry';
import { QVFollowUpBanner } from './QVFollowUpBanner';
import { QVFollowUpList } from './QVFollowUpList';
import { openFollowUpPopUp } from './sheets/QVFollowUpView';

const nextShift = { date: '2030-01-02' };
const plain: Consultation = { consultation_id: 3, location: { location_id: 9, nextShift } };
const reminded = { ...plain, recommendationInfo: { reminder: {} } };
const CHOICE = 'Follow up with same doctor';
const NO_SHIFTS = 'Follow Up With New Doctor';
const PLANS = 'QVSubscriptionOverview';

const subscribe = (qvo_subscription_status_id: number) =>
  signIn({ subscription: { qvo_subscription_status_id } });
const shown = () =>
  alertText() ?? openScreens()[0]?.name ?? [CHOICE, NO_SHIFTS].find((text) => screen.queryByText(text));

beforeEach(() => network.answer('GET consultations/current', status(404)));

test.each([
  ['a reminder books at once', reminded, 'inbox', 1, 'QVBookFollowUp'],
  ['the banner asks all the same', reminded, 'banner', 1, CHOICE],
  ['no reminder asks', plain, 'list', 3, CHOICE],
  ['no shift outweighs a reminder', { ...reminded, location: null }, 'inbox', 1, NO_SHIFTS],
  ['the choice needs a subscription', plain, 'inbox', 7, PLANS],
  ['so does another doctor', { ...plain, location: {} }, 'inbox', 6, PLANS],
] as const)('%s', async (_, consultation, from, subscription, expected) => {
  await subscribe(subscription);
  await show();
  startFollowUp(consultation, from);
  await pass();
  expect(shown()).toBe(expected);
  expect(tracked('Followup Initiated')).toHaveLength(1);
});

test('while nobody can tell whether one is booked, no new booking opens', async () => {
  network.answer('GET consultations/current', status(500), status(404));
  await subscribe(1);
  await show();
  for (const expected of ['Error, Please try again', 'QVBookFollowUp']) {
    startFollowUp(reminded, 'list');
    await pass();
    expect(shown()).toBe(expected);
    if (alertText()) await press('alert_action_0');
  }
});

test('a booking without a plan waits for one, before an hour is chosen', async () => {
  await subscribe(6);
  await show();
  startFollowUp(reminded, 'inbox');
  await pass();
  expect(shown()).toBe(PLANS);
  act(openAfterPlan);
  await pass();
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVBookFollowUp',
    params: { consultationDetails: reminded },
  });
});

test('no booking opens for a member who has been signed out meanwhile', async () => {
  network.answer('GET consultations/current', after(500, status(404)));
  await subscribe(1);
  await show();
  startFollowUp(reminded, 'inbox');
  await pass(100);
  act(logoutFunction);
  await pass(500);
  expect(shown()).toBeUndefined();
});

test.each([
  [{ consultation_id: 8 }, 'QVBookFollowUp'],
  [status(403, { message: 'Too late' }), 'Too late'],
])('a consultation that waits is cancelled first: %j', async (answer, expected) => {
  network.answer('GET consultations/current', {
    consultation_id: 8,
    status: 'open',
    longWaitInfo: { isLongWait: true },
  });
  network.answer('PUT consultations/8/cancel', answer);
  network.answer('GET consultations/8', { consultation_id: 8, status: 'in_queue' });
  begunHere.add(8);
  await subscribe(1);
  await show();
  startFollowUp(reminded, 'list');
  await pass();
  await press('Cancel the consultation');
  await pass(500);
  expect(shown()).toBe(expected);
  expect(store.getState().consultation?.id).toBe(expected === 'Too late' ? 8 : undefined);
});

test('what is booked is told before the place in the queue is given up for another', async () => {
  const booked = {
    consultation_id: 7,
    status: 'scheduled' as const,
    location: { name: 'Dr Rana' },
    scheduled_to: momentOf('2099-01-02 10:00:00'),
  };
  network.answer('GET consultations/current', { consultation_id: 8, status: 'open' });
  await subscribe(1);
  act(() => void store.dispatch(noteBooked(booked)));
  await show();
  startFollowUp(reminded, 'list');
  await pass();
  expect(alertText()).toBeUndefined();
  for (const text of [t('scheduledAlertTitle'), 'Dr Rana']) expect(screen.getByText(text)).toBeOnTheScreen();
});

test("another patient's appointment stands in no way to a doctor, nor is it given up for one who comes now", async () => {
  const of = (consultation_id: number, phr_id: number) => ({ ...reminded, consultation_id, phr: { phr_id } });
  const scheduled_to = momentOf('2099-01-02 10:00:00');
  await subscribe(1);
  act(() => void store.dispatch(noteBooked({ ...of(7, 2), status: 'scheduled', scheduled_to })));
  network.answer('GET consultations/current', { ...of(7, 2), status: 'scheduled', scheduled_to });
  await show();
  startFollowUp(of(3, 1), 'list');
  await pass();
  expect([shown(), openScreens().at(-1)?.params]).toEqual([
    'QVBookFollowUp',
    { consultationDetails: of(3, 1), firstNextShift: nextShift },
  ]);
});

test('an appointment to which no doctor came is replaced, also from behind a consultation that waits', async () => {
  const missed = {
    consultation_id: 7,
    status: 'scheduled' as const,
    scheduled_to: momentOf('2020-01-02 10:00:00'),
  };
  network.answer('GET consultations/current', { consultation_id: 8, status: 'open' });
  network.answer('GET consultations/7', missed);
  network.answer('PUT consultations/8/cancel', { consultation_id: 8 });
  await subscribe(1);
  act(() => void store.dispatch(noteBooked(missed)));
  await show();
  startFollowUp(reminded, 'list');
  await pass();
  expect(alertText()).toMatch(/on another phone/);
  await press('Send mine instead');
  await press('Cancel the consultation');
  await pass(500);
  expect(openScreens().at(-1)?.params).toMatchObject({ replaces: { consultation_id: 7 } });
});

test('a follow-up is offered for exactly 30 days', () => {
  const asked = { consultation_id: 1, date_added: momentOf('2030-01-01 10:00:00') };
  jest.setSystemTime(Date.UTC(2030, 0, 31, 10, 0));
  expect(isStillFollowed(asked)).toBe(true);
  jest.setSystemTime(Date.UTC(2030, 0, 31, 10, 1));
  expect(isStillFollowed(asked)).toBe(false);
});

test("the banner's button waits for the doctor's shifts", async () => {
  network.answer('GET locations/9', after(3000, { nextShift }));
  const last = { ...reminded, location: { location_id: 9 } };
  await subscribe(1);
  await show(<QVFollowUpBanner consultationInfo={last} isAdvised isMainPhr />);
  await press('Ok');
  expect(shown()).toBeUndefined();
  await pass(3000);
  expect(openScreens()).toMatchObject([{ name: 'QVBookFollowUp', params: { firstNextShift: nextShift } }]);
});

test("a lost answer doesn't say that the doctor has no hours, and the next press asks again", async () => {
  network.answer('GET locations/9', status(500), { nextShift });
  await subscribe(1);
  await show(<QVFollowUpBanner consultationInfo={reminded} isAdvised isMainPhr />);
  await press('Ok');
  expect(screen.queryByText(NO_SHIFTS)).toBeNull();
  expect(alertText()).toBeDefined();
  await press('alert_action_0');
  await press('Ok');
  expect(shown()).toBe('QVBookFollowUp');
});

test('who can not move an appointment, since its doctor has no other hour, reads that it stands', async () => {
  network.answer('GET locations/9', {});
  const booked = { ...plain, status: 'scheduled' as const, scheduled_to: momentOf('2099-01-02 10:00:00') };
  network.answer('GET consultations/current', { ...booked, scheduledWithLocation: plain.location });
  await subscribe(1);
  await show();
  openFollowUpPopUp({ consultation: booked });
  await press('Edit Appointment');
  await pass(500);
  expect(screen.getByText(/appointment stays booked/)).toBeOnTheScreen();
  expect(shown()).toBe(NO_SHIFTS);
});

test.each([
  ['its button', () => press('My medical consultations')],
  ['the back key', pressBack],
])(
  'a cancel holds though its reasons are refused, and is made once, whatever closes the sheet: %s',
  async (_, leave) => {
    network.answer('GET consultations/reasons', [{ reason_id: 1, reason_text: 'Better' }]);
    network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
    network.answer('POST consultations/add-reasons', status(500));
    const booked = { ...plain, status: 'scheduled' as const, scheduled_to: momentOf('2099-01-02 10:00:00') };
    network.answer('GET consultations/current', booked);
    await subscribe(2);
    act(() => void store.dispatch(noteBooked(booked)));
    await show();
    openFollowUpPopUp({ consultation: booked });
    for (const name of ['Cancel Follow Up', 'Cancel Follow Up', 'Better', 'Confirm cancellation'])
      await press(name);
    expect(screen.getByText('Follow Up Cancelled')).toBeTruthy();
    expect(store.getState().consultationInfo.booked).toBeNull();

    await leave();
    await pass(1000);
    expect(network.sent('PUT consultations/3/cancel')).toHaveLength(1);
  },
);

test('who cancels an appointment that its doctor has just begun is told first', async () => {
  const booked = {
    consultation_id: 3,
    status: 'scheduled' as const,
    scheduled_to: momentOf('2099-01-02 10:00:00'),
  };
  network.answer('GET consultations/current', booked);
  network.answer('GET consultations/reasons', []);
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  await subscribe(2);
  await show();
  openFollowUpPopUp({ consultation: booked });
  await pass();
  network.answer('GET consultations/current', { ...booked, status: 'in_progress', medium: 'GSM' });
  for (const name of ['Cancel Follow Up', 'Cancel Follow Up', 'Confirm cancellation']) await press(name);
  expect([alertText(), network.sent('PUT consultations/3/cancel')]).toEqual([t('doctorHasTaken'), []]);
  await press('alert_action_0');
  expect(network.sent('PUT consultations/3/cancel')).toHaveLength(1);
});

test('an appointment that another phone has cancelled is not shown as if it stood', async () => {
  const booked = { ...plain, status: 'scheduled' as const, scheduled_to: momentOf('2099-01-02 10:00:00') };
  const onChange = jest.fn();
  const stop = events.on('changed', onChange);
  await subscribe(1);
  await show();
  openFollowUpPopUp({ consultation: booked });
  await pass(1000);
  stop();
  expect(screen.queryByText('Edit Appointment')).toBeNull();
  // The card below it is read again.
  expect(onChange).toHaveBeenCalled();
});

test('who cancels an appointment reads that it is cancelled, though the line was gone when its sheet opened', async () => {
  const booked = { ...plain, status: 'scheduled' as const, scheduled_to: momentOf('2099-01-02 10:00:00') };
  network.answer('GET consultations/current', status(500), booked, status(404));
  network.answer('GET consultations/reasons', []);
  network.answer('PUT consultations/3/cancel', { consultation_id: 3 });
  await subscribe(2);
  await show();
  openFollowUpPopUp({ consultation: booked });
  for (const name of ['Cancel Follow Up', 'Cancel Follow Up', 'Confirm cancellation']) await press(name);
  await pass(2000);
  expect(network.sent('PUT consultations/3/cancel')).toHaveLength(1);
  expect(screen.getByText('Follow Up Cancelled')).toBeOnTheScreen();
});

test('an appointment that another phone has moved meanwhile is shown first, and that one is cancelled', async () => {
  const at = (consultation_id: number, day: string): Consultation => ({
    consultation_id,
    status: 'scheduled',
    scheduled_to: momentOf(`${day} 10:00:00`),
  });
  network.answer('GET consultations/current', at(3, '2099-01-02'));
  network.answer('GET consultations/reasons', []);
  network.answer('PUT consultations/4/cancel', { consultation_id: 4 });
  await subscribe(2);
  await show();
  openFollowUpPopUp({ consultation: at(3, '2099-01-02') });
  await pass();
  network.answer('GET consultations/current', at(4, '2099-01-05'));
  const cancel = ['Cancel Follow Up', 'Cancel Follow Up', 'Confirm cancellation'];
  for (const name of cancel) await press(name);
  expect(screen.getByText(/^Monday 5\sJanuary$/)).toBeTruthy();

  for (const name of cancel) await press(name);
  expect(screen.getByText('Follow Up Cancelled')).toBeTruthy();
  expect(network.sent('PUT consultations/3/cancel')).toEqual([]);
});

test('no consultation of somebody who has left the family is offered to be followed up, and each other one says whose it is', async () => {
  await signIn({ phrs: [{ phr_id: 70, name: 'Hani Salem' }] });
  const [left, here] = [71, 70].map((phr_id) => ({
    ...{ consultation_id: phr_id, phr: { phr_id }, info: { questionBody: `Question of ${phr_id}` } },
  }));
  network.answer('GET consultations/follow-up-consultations', [left, here]);
  network.answer('GET consultations', []);
  await show(<QVFollowUpList />);
  expect(screen.getAllByText(/^Question of/).map(({ props }) => props.children)).toEqual(['Question of 70']);
  // The servers leave the patient out of `info` where only its question is asked for.
  expect(screen.getByText('Hani')).toBeVisible();
});

test('whose doctor still answers in writing is led to him beside the follow-up, and no other', async () => {
  await signIn({ canAccessService: true });
  const held = (consultation_id: number, is_active: number) => ({
    ...{ consultation_id, status: 'closed', offlineChatService: { id: consultation_id, is_active } },
  });
  network.answer('GET consultations/follow-up-consultations', [held(3, 0), held(4, 1)]);
  network.answer('GET consultations', []);
  await show(<QVFollowUpList />);
  expect(screen.getAllByText(t('ConsFollowUpCta'))).toHaveLength(2);
  await press('Message the doctor');
  expect(openScreens().at(-1)).toMatchObject({ params: { offlineChat: { consultation_id: 4 } } });
});
