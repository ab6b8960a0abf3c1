import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { confirmQuestion, keepForPlan, keepQuestion, updateUserInfo } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { keepBill, openBills } from '#/payments/shared/openBill';
import { say } from '#/platform/views/screenReader';
import { expectPayment, rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { usePlanArrival } from './usePlanArrival';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

function Root() {
  usePlanArrival();
  return null;
}

const payLater = () => act(async () => void store.dispatch(updateUserInfo({ canAccessService: true })));
const screens = () => openScreens().map(({ name }) => name);

beforeEach(async () => {
  const phrs = ['Hani', 'Rana'].map((name, place) => ({ phr_id: 70 + place, name }));
  await signIn({ canAccessService: false, phrs });
  await show(<Root />);
});

test('a plan that is paid a day later leads on to the question that has waited', async () => {
  startWith({ consultation: { medium: 'Chat', questionBody: 'A cough' } });
  await signIn({ canAccessService: false });
  await show(<Root />);
  const member = { member_id: 7, canAccessService: true, phone_verified: 1 as const };
  network.answer('GET members/current-info', member);
  network.answer('GET consultations/current', {});
  network.answer('GET consultations/follow-up-consultations', []);
  await payLater();
  await pass(1500);
  expect(alertText()).toMatch(/Your plan is active.*\s+A cough/);
  await press('Continue');
  await pass(2000);
  expect(screens()).toEqual(['QVConsultationForm']);
});

test('who has sent a question, and went home from its bill, is offered to go on once that is paid', async () => {
  store.dispatch(keepQuestion({ preQuestionBody: 'A cough', writtenAt: Date.now() }));
  store.dispatch(confirmQuestion());
  await payLater();
  await pass(1500);
  expect(alertText()).toMatch(/A cough/);
  await press('Continue');
  expect(QVActionSheet.isShowing()).toBe(true);
});

test.each([
  ['a screen that has waited is offered', () => store.dispatch(keepForPlan(BOOKING)), true],
  ['without anything nothing is said', () => {}, false],
  ['nothing covers a free question that has gone on by itself', goOnAsking, false],
])('%s', async (_, arrange, isOffered) => {
  act(arrange);
  await payLater();
  await pass(1500);
  expect(alertText() !== undefined).toBe(isOffered);
  if (!isOffered) return;
  // The plan may have renewed itself, weeks after another was refused.
  expect(alertText()).toMatch(/^Your plan is active.*\s+Book a follow-up: Rana/);
  await press('Continue');
  expect([screens(), store.getState().flow.afterPlan]).toEqual([['QVBookFollowUp'], undefined]);
});

test('whoever closed the app on the page of their bank hears at the next start that it has paid, once', async () => {
  const isTold = () => jest.mocked(say).mock.lastCall?.[0] === 'Subscription Successful';
  rememberPayment(42);
  expectPayment();
  startWith({ consultation: { medium: 'Chat', questionBody: 'A cough' } });
  await signIn({ canAccessService: true });
  for (const told of [true, false]) {
    screen.unmount();
    jest.mocked(say).mockClear();
    await show(<Root />);
    act(() => navigate('QVConsultationForm'));
    await pass(3000);
    expect(isTold()).toBe(told);
  }
});

test('whoever still looks at the plans hears that they are paid for', async () => {
  act(buy);
  await payLater();
  await pass(1500);
  expect(screens()).toEqual(['QVSubscriptionOverview', 'QVCompleteSubscriptionPopUp']);
});

test('nothing comes over the doctor who has called during a purchase', async () => {
  act(buy);
  act(() => navigate('QVNewChat', { consultation_id: 5 }));
  await payLater();
  await pass(5000);
  expect(screens().at(-1)).toBe('QVNewChat');
  act(goBack);
  await pass(1000);
  expect(screens()).toEqual(['QVSubscriptionOverview', 'QVCompleteSubscriptionPopUp']);
});

test('a purchase that has led on says nothing more', async () => {
  act(buy);
  await payLater();
  act(() => navigate('HomePage'));
  await pass(1500);
  expect(alertText()).toBeUndefined();
});

test.each([
  ['the bill', 42, false],
  ['another way', 43, true],
])('a bill beside a plan that %s has paid', async (_, planId, isTold) => {
  keepBill({ screen: 'QVWeAcceptPayment', plan: optionOf('we_accept'), reference: 7400 });
  const subscription = { qvo_subscription_plan_id: planId };
  await act(async () => void store.dispatch(updateUserInfo({ canAccessService: true, subscription })));
  expect([Boolean(screen.queryByText(/Do not pay this bill/)), openBills()[0]?.isNeedless]).toEqual(
    isTold ? [true, true] : [false, undefined],
  );
});

test('the courier is called off once another phone has changed the plan that he was to be paid for', async () => {
  const change = (qvo_subscription_plan_id: number) =>
    act(async () => {
      store.dispatch(updateUserInfo({ canAccessService: true, subscription: { qvo_subscription_plan_id } }));
    });
  await change(42);
  keepBill({ plan: optionOf('AyMakan'), address: '12 Sea Road', servedUntil: isoDay(today().add(2, 'day')) });
  await change(43);
  expect(screen.getByText(/12 Sea Road/)).toBeTruthy();
});

const BOOKING = {
  name: 'QVBookFollowUp',
  params: { consultationDetails: { consultation_id: 3, phr_id: 71 } },
} as const;

function goOnAsking(): void {
  store.dispatch(keepForPlan({ name: 'QVAskFreeQuestion', params: { questionTitle: 'A cough' } }));
  navigate('QVAskFreeQuestion');
}

function buy(): void {
  store.dispatch(keepForPlan(BOOKING));
  navigate('QVSubscriptionOverview');
}
