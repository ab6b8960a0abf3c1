import { act } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { keepForPlan, updateUserInfo } from '#/core/store/actions';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { usePlanArrival } from './usePlanArrival';

function Root() {
  usePlanArrival();
  return null;
}

const payLater = () => act(async () => void store.dispatch(updateUserInfo({ canAccessService: true })));
const screens = () => openScreens().map(({ name }) => name);

beforeEach(async () => {
  await signIn({ canAccessService: false });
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
  expect(alertText()).toMatch(/Subscription Successful\s+A cough/);
  await press('Continue');
  await pass(2000);
  expect(screens()).toEqual(['QVConsultationForm']);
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
  await press('Continue');
  expect([screens(), store.getState().flow.afterPlan]).toEqual([['QVBookFollowUp'], undefined]);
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

const BOOKING = { name: 'QVBookFollowUp', params: { consultationDetails: { consultation_id: 3 } } } as const;

function goOnAsking(): void {
  store.dispatch(keepForPlan({ name: 'QVAskFreeQuestion', params: { questionTitle: 'A cough' } }));
  navigate('QVAskFreeQuestion');
}

function buy(): void {
  store.dispatch(keepForPlan(BOOKING));
  navigate('QVSubscriptionOverview');
}
