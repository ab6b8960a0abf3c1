/*
 * Tests the screen that ends a purchase, which weighs the claim in its route params against a
 * fresh read of the member and then shows a success, a failure or a payment still unconfirmed.
 * Most tests go through arrive, which registers that read, rebuilds the navigation stack and lets
 * the screen settle. What follows is checked in the text, the tracked events, the store and the
 * stack. Before each test a member is signed in and the app-state listener is captured, so that a
 * return to the front can be played.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import type { RouteName } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, keepForPlan, postConsultation, updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { type Answer, after as late, network, offline } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { earlierPayment } from '../shared/paying/earlierPayment';
import { QVCompleteSubscriptionPopUp } from './QVCompleteSubscriptionPopUp';

const READ = 'GET members/current-info';
const ENTRY = 'QVSubscriptionOverview';
const CHECKOUT = 'QVNewCreditCard';
const CARD_FORM = 'QVCreditCardVariantB';

/**
 * A member with access to the given plan. The defaults, a start on January 1 and 2 consultations
 * left, are the state that renewals are compared with; fields override them one by one.
 */
const holding = (planId: number, fields: object = {}, mediums = ['chat', 'GSM']) => ({
  member_id: 7,
  canAccessService: 1 as const,
  subscription: {
    qvo_subscription_plan_id: planId,
    start_date: momentOf('2030-01-01 10:00:00'),
    qvo_subscription_status_id: 1,
    number_of_consultations: 2,
    subscriptionPlan: { conferenceTypes: mediums.map((name) => ({ name })) },
    ...fields,
  },
});
const withoutAccess = { member_id: 7, canAccessService: false };
const Start = () => null;
/**
 * The lists expected below do not name HomePage although arrive puts it at the bottom, so an empty
 * list means the member is home.
 */
const stack = () => openScreens().map(({ name }) => name);

/**
 * The read is registered before the screen exists, as the screen asks for it on opening. The blank
 * Start only brings up the navigator.
 */
async function arrive(params: object, fresh: Answer, below: RouteName[] = []) {
  network.answer(READ, fresh);
  await showScreen(Start, undefined, { QVCompleteSubscriptionPopUp });
  const routes = [
    ...['HomePage', ...below].map((name) => ({ name })),
    { name: 'QVCompleteSubscriptionPopUp', params },
  ];
  // Replaces the whole stack at once: HomePage, the screens below in their order, and the tested
  // one on top.
  act(() => Constants.navigator?.dispatch({ type: 'RESET', payload: { routes } }));
  await pass();
}

/**
 * Set by the mocked addEventListener, so it can be called only after a screen has subscribed; a
 * later subscription replaces an earlier one.
 */
let comesToFront: (state: 'active') => void;

async function comeToFront(): Promise<void> {
  await act(async () => comesToFront('active'));
  await pass();
}

beforeEach(() => {
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    comesToFront = listener;
    return { remove() {} } as ReturnType<typeof AppState.addEventListener>;
  });
  // Returned so that Jest waits for the sign-in before the test starts.
  return signIn();
});

/**
 * The member holds plan 1 beforehand, so planId 2 makes this an upgrade and planId 1 a renewal.
 */
const upgrade = { isSuccess: false, upgradeSubscription: 1 };
// The page and the tracked status can differ: a success that the server does not show yet is
// displayed as paid but tracked as Failed. For a renewal, holding the plan proves nothing. A start
// moved from January 1 to January 20 does, and so does a count going from 2 to 0, while 2 to 3 is
// one more consultation used.
test.each([
  ['a failure that has given access', { isSuccess: false }, holding(1), true, 'Succeed'],
  ['a failure', { isSuccess: false }, withoutAccess, false, 'Failed'],
  ['a success that the server does not show yet', { isSuccess: true }, withoutAccess, true, 'Failed'],
  ['a refused new card', { isSuccess: false, updatePaymentInfo: true }, holding(1), false, 'Failed'],
  ['an upgrade that left the old plan', { ...upgrade, planId: 2 }, holding(1), false, 'Failed'],
  ['an upgrade', { ...upgrade, planId: 2 }, holding(2), true, 'Succeed'],
  ['a renewal that changed nothing', { ...upgrade, planId: 1 }, holding(1), false, 'Failed'],
  [
    'a renewal that was declined after another consultation',
    { ...upgrade, planId: 1 },
    holding(1, { number_of_consultations: 3, qvo_subscription_status_id: 6 }),
    false,
    'Failed',
  ],
  [
    'a renewal of a used-up package on the same day',
    { ...upgrade, planId: 1 },
    holding(1, { number_of_consultations: 0 }),
    true,
    'Succeed',
  ],
  [
    'a renewal',
    { ...upgrade, planId: 1 },
    holding(1, { start_date: momentOf('2030-01-20 10:00:00') }),
    true,
    'Succeed',
  ],
])('%s', async (_, params, fresh, isPaid, Status) => {
  // An upgrade is judged against the plan held before, so that plan has to be in the store before
  // the screen opens.
  if ('upgradeSubscription' in params) await signIn(holding(1));
  await arrive(params, fresh);

  // getByText throws when the text is missing, so it serves as the assertion.
  screen.getByText(isPaid ? 'Subscription Successful' : 'Payment error');
  expect(tracked('Account Charged')).toMatchObject([{ Status }]);
  expect(store.getState().loggedUser).toMatchObject(fresh);
});

// The last column is the way the payment is looked for again: a press, 5000 ms going by, or the
// app coming to the front.
test.each([
  ['a lost connection', {}, offline, () => press(t('paymentCheckAgain'))],
  ['a payment on its way', { isUnconfirmed: true }, withoutAccess, () => pass(5000)],
  ["one that was approved in the bank's app", { isUnconfirmed: true }, withoutAccess, comeToFront],
])('%s is no failed payment, and is found when it has arrived', async (_, claim, fresh, look) => {
  await arrive({ isSuccess: false, ...claim }, fresh, [CHECKOUT]);
  await pass(5000);
  screen.getByText(/do not pay again/);
  // While the payment is open there is neither an error page nor a tracked charge; the single
  // event comes once the next read shows the plan.
  expect([screen.queryByText('Payment error'), tracked('Account Charged')]).toEqual([null, []]);
  network.answer(READ, holding(1));
  await look();
  screen.getByText('Subscription Successful');
  expect(tracked('Account Charged')).toMatchObject([{ Status: 'Succeed', 'Plan ID': 1 }]);
});

test('an upgrade on its way is found, although the app has read the member in between', async () => {
  await signIn(holding(1));
  network.answer(READ, holding(1));
  // Has to run while the store still holds plan 1. The update after it puts plan 2 there, so
  // comparing the fresh read with the store would show no change; success here means that the
  // earlier plan was kept elsewhere.
  await earlierPayment(true);
  store.dispatch(updateUserInfo(holding(2)));
  await arrive({ isSuccess: false, isUnconfirmed: true, upgradeSubscription: 1, planId: 2 }, holding(2));
  screen.getByText('Subscription Successful');
});

// Showing the error also clears it from the shared Constants, so a later failure does not repeat
// it. The tracked event keeps the raw code.
test("the payment's reason is shown in words, once", async () => {
  Constants.paymentError = 'insufficient_funds';
  await arrive({ isSuccess: false }, withoutAccess);
  screen.getByText(/not enough money/);
  expect(Constants.paymentError).toBeNull();
  expect(tracked('Account Charged Error')).toMatchObject([{ errorMsg: 'insufficient_funds' }]);
});

// The last two columns are the stack before and after the press. Above the card form, a new card
// leads back to that form and another method to the checkout under it. Where no screen for
// choosing is open, as above QVPlansDurations alone, the entry is opened on top.
test.each<[string, object, RouteName[], RouteName[]]>([
  ['addNewCard', {}, [ENTRY, CHECKOUT, CARD_FORM], [ENTRY, CHECKOUT, CARD_FORM]],
  ['use_another_payment_cta', {}, [ENTRY, CHECKOUT, CARD_FORM], [ENTRY, CHECKOUT]],
  ['use_another_payment_cta', {}, [ENTRY, CHECKOUT], [ENTRY, CHECKOUT]],
  ['use_another_payment_cta', {}, ['QVPlansDurations'], ['QVPlansDurations', ENTRY]],
  ['use_another_payment_cta', {}, [ENTRY, 'QVPlansDurations', 'QVCliq'], [ENTRY]],
  ['use_another_payment_cta', { upgradeSubscription: 1 }, [CHECKOUT], [CHECKOUT]],
])('after a failure, %s with %j above %j leads to %j', async (button, params, below, left) => {
  await arrive({ isSuccess: false, methodType: 'credit_card_checkout_1', ...params }, withoutAccess, below);
  await press(t(button));
  expect(stack()).toEqual(left);
});

// The info screen survives when the purchase was entered from it through the entry; in the last
// row there is no entry in the stack, and everything down to home is removed.
test.each<[RouteName[], RouteName[]]>([
  [['QVSubscriptionInfoVC', ENTRY, CHECKOUT], ['QVSubscriptionInfoVC']],
  [['QVSubscriptionInfoVC', 'QVPlansDurations', ENTRY, CHECKOUT], ['QVSubscriptionInfoVC']],
  [['QVSubscriptionInfoVC', CHECKOUT], []],
])('a success above %j leaves %j, and resumes once although it also skips by itself', async (below, left) => {
  store.dispatch(keepForPlan({ name: 'QVNotificationCenter' }));
  Object.assign(Constants, { couponCode: 'A', tempCoupon: 'B' });
  await arrive({ isSuccess: true, autoSkip: true }, holding(1), below);
  await press(t('continue'));
  // Runs past the 2500 ms after which the screen skips by itself. A second resume would show as
  // another route in the stack.
  await pass(3000);

  expect(stack()).toEqual([...left, 'QVNotificationCenter']);
  expect({ ...Constants }).toMatchObject({ couponCode: null, tempCoupon: null });
});

test('back from a success never leads to the form that has been paid with', async () => {
  // The read takes 500 ms. Going back during that time must do nothing, and once the success is
  // known it leads home, past the checkout and the card form.
  await arrive({ isSuccess: true }, late(500, holding(1)), [ENTRY, CHECKOUT, CARD_FORM]);
  await pressBack();
  expect(stack().at(-1)).toBe('QVCompleteSubscriptionPopUp');
  await pass(500);
  await pressBack();
  expect(stack()).toEqual([]);
});

test('one who was subscribed before is not told of a purchase, and goes on by itself after 2500 ms', async () => {
  await arrive({ isSuccess: true, autoSkip: true, wasSubscribed: true }, holding(1), [ENTRY]);
  screen.getByText('You have already a valid subscription');
  // 2400 ms plus the 100 below make the 2500. Until then both the entry and this screen are still
  // open.
  await pass(2400);
  expect(stack()).toHaveLength(2);
  await pass(100);
  expect(stack()).toEqual([]);
});

test('a waiting free question is opened again', async () => {
  const waiting = { name: 'QVAskFreeQuestion', params: { questionId: 6, phr_id: 31 } } as const;
  startWith({ flow: { afterPlan: waiting } });
  await arrive({ isSuccess: true }, holding(1), [ENTRY]);
  await press(t('continue'));
  // Compares the whole route, so the question must be reopened with the very params that were
  // kept.
  expect(openScreens().at(-1)).toEqual(waiting);
});

test('a plan without any medium does not resume the consultation', async () => {
  startWith({ consultation: { medium: 'Chat', questionBody: 'A cough' } });
  // The empty list of mediums leaves nothing to switch the chat to, so the member gets an alert
  // and is taken home.
  await arrive({ isSuccess: true }, holding(1, {}, []), [ENTRY]);
  await press(t('continue'));
  expect(alertText()).toMatch(/not supported by this subscription/);
  expect(stack()).toEqual([]);
});

// The middle column is what happens while the member is being read after the press. Only a
// question that is still the same one afterwards may be sent.
test.each([
  ['is moved on, by call where the plan has no chat', () => {}, true],
  ['that was given up meanwhile stays so', () => store.dispatch(clearConsultation()), false],
  [
    'that another one has replaced is not sent',
    () => store.dispatch(postConsultation({ id: 9, questionBody: 'A rash' })),
    false,
  ],
])('after a slow read of the member, a question %s', async (_, meanwhile, isCreated) => {
  const asked = {
    medium: 'Chat',
    questionBody: 'A cough',
    reached: 'checked' as const,
    haveFollowUp: false,
  };
  // This plan has calls but no chat, so a question asked by chat is expected to go out with medium
  // GSM.
  const member = { ...holding(1, {}, ['GSM']), phone_verified: 1 };
  startWith({ consultation: asked });
  await arrive({ isSuccess: true }, member, ['QVNotificationCenter', 'QVConsultationForm', ENTRY]);
  // Registered after arriving, so the first read is quick and just the one after the press takes
  // 3000 ms.
  network.answer(READ, late(3000, member));
  network.answer('POST consultations', { consultation_id: 5, pusherConnection: {} });
  await press(t('start_your_consultation_now'));
  // Runs while that read is still pending, which is the moment under test.
  await act(async () => void meanwhile());
  await pass(3000);
  const sent = [{ consultation: 'A cough', medium: 'GSM' }];
  expect(network.sent('POST consultations')).toMatchObject(isCreated ? sent : []);
});

test('one who came by the options sends the question from the form, and the flow is not moved on', async () => {
  startWith({ consultation: { medium: 'Chat', questionBody: 'A cough' } });
  await arrive({ isSuccess: true }, holding(1), [
    'QVConsultationOptions',
    'QVConsultationForm',
    ENTRY,
    CHECKOUT,
  ]);
  await press(t('continue'));
  expect(stack()).toEqual(['QVConsultationOptions', 'QVConsultationForm']);
  // The set ignores how often the member was read but fails on any other request, such as one that
  // creates the consultation.
  expect(new Set(network.operations())).toEqual(new Set([READ]));
});
