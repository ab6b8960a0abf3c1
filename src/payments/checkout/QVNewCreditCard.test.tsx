/*
 * Checks which ways to pay the package screen offers and what a press on them sends, with the
 * network and the wallet check faked. The setup before each test gives a signed-in member, a
 * usable wallet, an empty plan list and two saved cards; tests then replace the answers they care
 * about, before showing the screen. Most follow a saved card through its two requests, preparing
 * and then charging, and look at where the chain stops.
 */
import { act, screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { updateUserInfo } from '#/core/store/actions';
import { canMakeApplePayments } from '#/platform/vendors/wallets';
import { rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf } from '#/testing/plans';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVNewCreditCard } from './QVNewCreditCard';

// A bare mock returns undefined, and the wallet button calls `then` on the result, so the setup
// below must give it a promise.
jest.mock('#/platform/vendors/wallets', () => ({ canMakeApplePayments: jest.fn() }));

const PREPARE = 'POST subscriptions/prepare-payment';
/**
 * The method id 1 comes back as `sub_payment_method_id` in the request that prepares a saved
 * card's payment.
 */
const card = optionOf('credit_card_checkout_1', { qvo_checkout_payment_method_id: 1 });
const item = { plans: [card, optionOf('credit_card_checkout_3'), optionOf('paypal')], minimum: card };
/**
 * Lists the ids in this fixed order, not in the order on the screen, so it tells what is offered
 * but not how it is arranged.
 */
const offered = () =>
  ['quick_pay', 'pay_by_card', 'other_methods', 'saved_card_5', 'add_card'].filter((id) =>
    screen.queryByTestId(id),
  );

beforeEach(async () => {
  await signIn();
  // A function, so that the answer is the member in the store at the time of the request and not
  // the one at setup.
  network.answer('GET members/current-info', () => store.getState().loggedUser);
  network.answer('GET subscriptions/plans', []);
  jest.mocked(canMakeApplePayments).mockResolvedValue(true);
  // Two cards, so that a press on the second shows that the chosen id is charged and not simply
  // the first.
  network.answer('GET subscriptions/cards-list', [
    { qvo_checkout_details_id: 4 },
    { qvo_checkout_details_id: 5 },
  ]);
});

test.each([
  { hasWallet: true, upgradeSubscription: undefined, ways: ['quick_pay', 'pay_by_card', 'other_methods'] },
  { hasWallet: false, upgradeSubscription: undefined, ways: ['pay_by_card', 'other_methods'] },
  { hasWallet: true, upgradeSubscription: 1 as const, ways: ['quick_pay', 'saved_card_5', 'add_card'] },
])('offers $ways, and names the sum of a change', async ({ hasWallet, upgradeSubscription, ways }) => {
  // Replaces the usable wallet of the setup; it must come before the screen is shown, because the
  // wallet is asked on mounting.
  jest.mocked(canMakeApplePayments).mockResolvedValue(hasWallet);
  await showScreen(QVNewCreditCard, { item, upgradeSubscription });
  expect(screen.queryAllByTestId('price_band')).toHaveLength(upgradeSubscription ? 1 : 0);
  expect(offered()).toEqual(ways);
});

test('a free trial is not offered by a wallet, whose sheet would never open', async () => {
  // Seven free days bring today's price to 0, which takes the wallet away although the phone could
  // pay with it.
  const plans = item.plans.map((plan) => ({ ...plan, promotion: { number_of_days: 7 } }));
  await showScreen(QVNewCreditCard, { item: { ...item, plans } });
  expect(offered()).toEqual(['pay_by_card', 'other_methods']);
});

test('a saved card pays with the coupon whose price was shown, and stays when nothing is prepared', async () => {
  Constants.couponCode = 'HALF';
  network.answer(PREPARE, status(500));
  await showScreen(QVNewCreditCard, { item, upgradeSubscription: 1 });
  await press('saved_card_5');
  expect(network.sent(PREPARE)).toEqual([
    {
      qvo_subscription_plan_id: 42,
      qvo_coupon_code: 'HALF',
      sub_payment_method_id: 1,
      upgrade_subscription: 1,
    },
  ]);
  expect(alertText()).toMatch(/Something went wrong with your payment/);
  // One open screen and no loader mean that the member is still here and can press again.
  expect([openScreens().length, screen.queryByTestId('loader')]).toEqual([1, null]);
});

test('of several saved cards the chosen one is charged, and a new one for the same change of plan', async () => {
  network.answer(PREPARE, { qvo_checkout_checkout_request_initiation_id: 81 });
  network.answer('POST subscriptions/process-card-token', status(422));
  // The PayPal option comes first and belongs to plan 41, so a request for 42 shows that the
  // `minimum` is bought and not the first option.
  const plans = [optionOf('paypal', { qvo_subscription_plan_id: 41 }), card];
  await showScreen(QVNewCreditCard, { item: { plans, minimum: card }, upgradeSubscription: 1 });
  await press('saved_card_5');
  expect(network.sent(PREPARE)).toMatchObject([{ qvo_subscription_plan_id: 42 }]);
  // Card 5 is the pressed one, and 81 is the id that the preparing request returned; the charge
  // needs both.
  expect(network.sent('POST subscriptions/process-card-token')).toEqual([
    { qvo_checkout_details_id: 5, qvo_checkout_checkout_request_initiation_id: 81 },
  ]);
  await pressBack();
  await press('add_card');
  expect(openScreens()[1]?.params).toMatchObject({ upgradeSubscription: 1, item: card });
});

test('a saved card is not charged more than the price that shows without a word', async () => {
  network.answer(PREPARE, { qvo_checkout_checkout_request_initiation_id: 81 });
  // The price now is 12. Preparing and asking run side by side, so the test looks only at the
  // charge, which must wait for the member's consent.
  network.answer('GET subscriptions/plans', [planOf(42, 11, { discounted_price: 12 })]);
  await showScreen(QVNewCreditCard, { item, upgradeSubscription: 1 });
  await press('saved_card_5');
  expect(alertText()).toContain('12 JOD');
  await press('Close');
  expect(network.sent('POST subscriptions/process-card-token')).toEqual([]);
});

test("the phone's wallet changes the plan too", async () => {
  network.answer(PREPARE, status(500));
  await showScreen(QVNewCreditCard, { item, upgradeSubscription: 1 });
  await press('quick_pay');
  expect(network.sent(PREPARE)).toMatchObject([{ upgrade_subscription: 1 }]);
});

test('one who has paid for a plan can change it', async () => {
  // A payment for plan 42 is remembered, but here the store already holds that plan with access,
  // so it doesn't stand in the way of a change.
  act(() => rememberPayment(42));
  const subscription = { qvo_subscription_plan_id: 42 };
  store.dispatch(updateUserInfo({ userId: 7, canAccessService: true, subscription }));
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true, subscription });
  network.answer(PREPARE, status(500));
  await showScreen(QVNewCreditCard, { item, upgradeSubscription: 1 });
  await press('saved_card_5');
  expect(network.sent(PREPARE)).toHaveLength(1);
});

test('a saved card is not charged when the last payment has gone through', async () => {
  rememberPayment(42);
  // The server now reports access, so the remembered payment counts as arrived: the success screen
  // opens and nothing is prepared.
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true });
  await showScreen(QVNewCreditCard, { item, upgradeSubscription: 1 });
  await press('saved_card_5');
  expect([network.sent(PREPARE), openScreens()[1]]).toMatchObject([[], { params: { isSuccess: true } }]);
});

// With a coupon the lone free option is taken as soon as the screen shows, without a press.
// Without one it waits, so nothing is sent.
test.each([
  ['GIFT', 1],
  [null, 0],
])('a free package with the coupon %j is taken %i times', async (coupon, times) => {
  Constants.couponCode = coupon;
  network.answer('GET members/current-info', { member_id: 7 });
  network.answer('POST subscriptions', {});
  await showScreen(QVNewCreditCard, { item: { plans: [optionOf('free')] } });
  await pass();
  expect(network.sent('POST subscriptions')).toHaveLength(times);
});

test('an upgrade shows its discounted price, and is not charged once the member has gone back', async () => {
  // The answer takes 2000 ms, so the member can go back while it is under way. It then arrives on
  // a screen that is no longer open, and the charge must not follow.
  network.answer(PREPARE, after(2000, { qvo_checkout_checkout_request_initiation_id: 5 }));
  const minimum = { ...card, discounted_price: 7.2 };
  await showScreen(QVNewCreditCard, { item: { ...item, minimum }, upgradeSubscription: 1 });
  expect(screen.getByTestId('price_band')).toHaveTextContent(/7\.2/);
  await press('saved_card_5');
  await pressBack();
  await pass(2000);
  expect([network.sent('POST subscriptions/process-card-token'), openScreens()]).toEqual([[], []]);
});
