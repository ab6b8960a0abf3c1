import { act, screen } from '@testing-library/react-native';
import type { Consultation } from '#/core/records/consultations';
import { logoutFunction } from '#/core/session/tokens';
import { momentOf } from '#/core/time/moments';
import { openAfterPlan } from '#/subscriptions/shared/wayToPlan';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { isWithinFollowUpDays } from './advice';
import { startFollowUp } from './followUpEntry';
import { QVFollowUpBanner } from './QVFollowUpBanner';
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
  ['a reminder books at once, whatever the plan', reminded, 'inbox', 7, 'QVBookFollowUp'],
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

test('a choice of doctors without a plan waits for one, and then books', async () => {
  await subscribe(6);
  await show();
  startFollowUp(plain, 'inbox');
  await pass();
  expect(shown()).toBe(PLANS);
  act(openAfterPlan);
  await pass();
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVBookFollowUp',
    params: { consultationDetails: plain },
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
  network.answer('GET consultations/current', { consultation_id: 8, status: 'open' });
  network.answer('PUT consultations/8/cancel', answer);
  network.answer('GET consultations/8', { consultation_id: 8, status: 'in_queue' });
  await subscribe(1);
  await show();
  startFollowUp(reminded, 'list');
  await pass();
  await press('Yes');
  await pass(500);
  expect(shown()).toBe(expected);
  expect(store.getState().consultation?.id).toBe(expected === 'Too late' ? 8 : undefined);
});

test('a follow-up is offered for exactly 30 days, also where its doctor has advised one', () => {
  const recommendationInfo = { reminder: { number_of_days: 14 } };
  const asked = { consultation_id: 1, date_added: momentOf('2030-01-01 10:00:00'), recommendationInfo };
  jest.setSystemTime(Date.UTC(2030, 0, 31, 10, 0));
  expect(isWithinFollowUpDays(asked)).toBe(true);
  jest.setSystemTime(Date.UTC(2030, 0, 31, 10, 1));
  expect(isWithinFollowUpDays(asked)).toBe(false);
});

test("the banner's button reads the doctor's shifts, and says so if it can't", async () => {
  network.answer('GET locations/9', status(500, { message: 'Busy' }), after(3000, { nextShift }));
  const last = { ...reminded, location: { location_id: 9 } };
  await subscribe(1);
  await show(<QVFollowUpBanner consultationInfo={last} isAdvised isMainPhr />);
  await press('Ok');
  expect(shown()).toBe('Busy');
  await press('alert_action_0');
  await press('Ok');
  expect(shown()).toBeUndefined();
  await pass(3000);
  expect(openScreens()).toMatchObject([{ name: 'QVBookFollowUp', params: { firstNextShift: nextShift } }]);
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
    await subscribe(2);
    await show();
    openFollowUpPopUp({ consultation: plain });
    for (const name of ['Cancel Follow Up', 'Cancel Follow Up', 'Better', 'Confirm cancellation'])
      await press(name);
    expect(screen.getByText('Follow Up Cancelled')).toBeTruthy();

    await leave();
    await pass(1000);
    expect(network.sent('PUT consultations/3/cancel')).toHaveLength(1);
  },
);
