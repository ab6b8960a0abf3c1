import { act, screen } from '@testing-library/react-native';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { momentOf } from '#/core/utils/moments';
import { endBills, keepBill, mayPayBesideBill } from '#/payments/shared/openBill';
import { push } from '#/platform/vendors/push';
import { say } from '#/platform/views/screenReader';
import { expectPayment, isPaymentOpen, rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf } from '#/testing/plans';
import { alertText, fill, press, show, showScreen } from '#/testing/screen';
import { groupReasons } from './groupReasons';
import { currentPlan } from './planSummary';
import { QVSubscriptionDetails } from './QVSubscriptionDetails';
import { QVSubscriptionInfoVC } from './QVSubscriptionInfoVC';
import { QVUnsubscribeVC } from './QVUnsubscribeVC';
import { showCancelPrompt } from './showCancelPrompt';

const subscriptionPlan = {
  type: 'recurring',
  number_of_days: 30,
  auto_renew: 1,
  price_local: 9,
  currency: 'JOD',
} as const;
const running: Subscription = {
  qvo_subscription_status_id: 1,
  price_local: 9,
  currency: 'JOD',
  start_date: momentOf('2030-01-02 22:00:00'),
  next_payment_date: momentOf('2030-02-01 22:00:00'),
  subscriptionPlan,
};
const stack = () => Constants.navigator?.getRootState()?.routes.map(({ name }) => name);

const reason = (reason_id: number, reason_text: string, category: number) => ({
  reason_id,
  reason_text,
  reasonCategory: { reason_category_id: category, title: `Category ${category}` },
});

test.each<[Subscription, object]>([
  [{}, { planTitle: 'activeSubscription', price: '9 JOD', frequency: 'Monthly' }],
  // The coupon was for this period.
  [{ price_local: 7.2 }, { price: '7.2 JOD', frequency: undefined }],
  [{ price_local: 0 }, { planTitle: 'FreeTrial' }],
  // A coupon's only month.
  [{ price_local: 0, subscriptionPlan: { type: 'once' } }, { planTitle: 'activeSubscription' }],
  [{ price_local: undefined }, { planTitle: 'activeSubscription', price: '' }],
  [{ qvo_subscription_status_id: 4 }, { planTitle: 'inActiveSubscription' }],
  [
    { qvo_subscription_status_id: SubscriptionStatus.expired, canSubscribe: true },
    { planTitle: 'inActiveSubscription' },
  ],
  [{ subscriptionPlan: { type: 'once' } }, { frequency: 'One time' }],
])('a subscription with %j reads as %j', (fields, summary) => {
  expect(currentPlan({ subscription: { ...running, ...fields } })?.info).toMatchObject(summary);
});

test('a plan that is used up and renews can still be cancelled, and one that is paid once is not called so', () => {
  const usedUp = { ...running, qvo_subscription_status_id: 6, canSubscribe: true, canUnsubscribe: true };
  const info = { planTitle: 'medicalConsHaveReachedLimit' };
  expect(currentPlan({ subscription: usedUp })).toMatchObject({
    info,
    subscribedUser: true,
    showUnsubscribe: true,
  });
  // Only the support can stop it, and its details say so.
  const byPhoneCredit = { ...usedUp, canUnsubscribe: false };
  expect(currentPlan({ subscription: byPhoneCredit })).toMatchObject({
    info,
    subscribedUser: true,
    showUnsubscribe: false,
  });
  const once = { ...running, canUnsubscribe: true, subscriptionPlan: { type: 'once' } };
  expect(currentPlan({ subscription: once })).toMatchObject({ isCancelled: false, showUnsubscribe: false });
});

test.each([7, 8])(
  'whoever is let in has a plan, in state %i as on the home',
  (qvo_subscription_status_id) => {
    const subscription = { ...running, qvo_subscription_status_id, canSubscribe: true };
    const hasPlan = [true, false].map(
      (canAccessService) => currentPlan({ subscription, canAccessService })?.subscribedUser,
    );
    expect(hasPlan).toEqual([true, false]);
  },
);

test.each([
  ['a plan link', { autoOpenSubscribe: true }, running, ['QVSubscriptionOverview']],
  ['a receipt link', { autoOpenDetails: true }, running, ['QVSubscriptionInfoVC', 'QVSubscriptionDetails']],
  ['a receipt link without a plan', { autoOpenDetails: true }, null, ['QVSubscriptionInfoVC']],
])('%s lands on its screen', async (_, params, subscription, screens) => {
  await signIn({ subscription });
  network.answer('GET members/current-info', { member_id: 7, subscription });
  network.answer('GET subscriptions/archive', []);
  await showScreen(QVSubscriptionInfoVC, params);
  await pass(1000);
  expect(stack()).toEqual(['HomePage', ...screens]);
});

test('a plan that was paid for outside the app shows with its payment', async () => {
  await signIn({ subscription: null });
  network.answer('GET subscriptions/archive', []);
  const paymentType = { payment_type_id: 26, name: 'A bill' };
  const subscription = { ...running, subscriptionPlan: { ...subscriptionPlan, paymentType } };
  network.answer('GET members/current-info', { member_id: 7, subscription });
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.getByText('A bill')).toBeTruthy();
});

test('whose plan is over still finds whom to ask about money that was taken', async () => {
  const subscription = { ...running, qvo_subscription_status_id: 2, canSubscribe: true };
  network.answer('GET members/current-info', { member_id: 7, subscription });
  network.answer('GET subscriptions/archive', [{ qvo_subscription_archive_id: 3, price: 9 }]);
  await signIn({ subscription });
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.getByText(t('askAboutPaid'))).toBeVisible();
  expect(screen.getByText(t('contact_using_email'))).toBeVisible();
});

test('a plan whose card has failed is told as such, and not as none', async () => {
  const paymentType = { payment_type_id: 11 };
  const failed = { qvo_subscription_status_id: 4, canSubscribe: true };
  const subscription = { ...running, ...failed, subscriptionPlan: { ...subscriptionPlan, paymentType } };
  network.answer('GET members/current-info', { member_id: 7, subscription });
  network.answer('GET subscriptions/archive', []);
  await signIn({ subscription });
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.queryByText('You have no active subscription')).toBeNull();
  await press('Update payment information');
  expect(stack()).toEqual(['HomePage', 'QVSubscriptionInfoVC', 'QVCreditCardPayment']);
});

test.each([
  [{}, 1],
  [{ canUnsubscribe: true }, 0],
  [{ qvo_subscription_status_id: 3 }, 0],
  [{ subscriptionPlan: { ...subscriptionPlan, auto_renew: 0 } }, 0],
] as const)('a plan with %j tells who stops it, where the app can not: %i', async (fields, count) => {
  await signIn({ subscription: { ...running, ...fields } });
  await showScreen(QVSubscriptionDetails);
  expect(screen.queryAllByText(/To stop it from renewing/)).toHaveLength(count);
});

test.each([
  [true, 1],
  [false, 0],
])('a cancelled plan promises its service only while there is one (%s)', async (canAccessService, count) => {
  await signIn({ canAccessService, subscription: { ...running, qvo_subscription_status_id: 3 } });
  await showScreen(QVSubscriptionDetails);
  expect(screen.queryAllByText(/service is valid until/)).toHaveLength(count);
});

test('the number of a bill that is still open can be looked up, also after another way was tried', async () => {
  network.answer('GET members/current-info', { member_id: 7 });
  network.answer('GET subscriptions/archive', []);
  await signIn();
  keepBill({ screen: 'QVWeAcceptPayment', plan: optionOf('we_accept'), reference: 7400 });
  await showScreen(QVSubscriptionInfoVC, {});
  const answer = mayPayBesideBill();
  await press('Pay otherwise');
  expect([await answer, await mayPayBesideBill()]).toEqual([true, true]);
  await pass(1000);
  expect(screen.getByText('Bill for a plan that has not begun: \u200E9 JOD\u200E')).toBeVisible();
  await press('Show the bill');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVWeAcceptPayment', params: { reference: 7400 } });
  // Who comes back from the bank's app has the payment looked for.
  expect(isPaymentOpen()).toBe(true);
});

test('of two bills only one is to be paid, and the one that was said to be paid has a way to ask for help', async () => {
  network.answer('GET members/current-info', { member_id: 7 });
  network.answer('GET subscriptions/archive', []);
  await signIn();
  for (const qvo_subscription_plan_id of [42, 43])
    keepBill({ screen: 'QVWeAcceptPayment', plan: optionOf('we_accept', { qvo_subscription_plan_id }) });
  rememberPayment(43);
  expectPayment(true);
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.getAllByText(/has not begun/)).toHaveLength(2);
  expect(screen.queryByText('Your last payment is not confirmed yet')).toBeNull();
  expect(screen.getAllByText(/pay only one of them\.\sIf you have paid, do not pay again/)).toHaveLength(2);
  expect(screen.getAllByText(t('contact_using_email'))).toHaveLength(1);
});

test('who has paid the courier reads not to pay again, until his two days are over', async () => {
  // It was ordered before midnight.
  const start_date = momentOf(today().add(1, 'day').valueOf());
  const subscription = { qvo_subscription_plan_id: 42, start_date, subscriptionPlan: planOf(42, 24) };
  const member = { member_id: 7, canAccessService: true, subscription };
  network.answer('GET members/current-info', member);
  network.answer('GET subscriptions/archive', []);
  await signIn(member);
  keepBill({ plan: optionOf('AyMakan'), address: '12 Sea Road', servedUntil: isoDay(today().add(2, 'day')) });
  await showScreen(QVSubscriptionInfoVC, {});
  expect([screen.getByText(/12 Sea Road.*have paid, do not pay again/s), nextPayment(subscription)]).toEqual([
    expect.anything(),
    expect.stringContaining('courier'),
  ]);
  jest.setSystemTime(today().add(4, 'day').valueOf());
  // As at the next start.
  act(endBills);
  expect([screen.queryByText(/12 Sea Road/), nextPayment(subscription)]).toEqual([
    null,
    expect.not.stringContaining('courier'),
  ]);
});

test.each([
  ['without a plan', {}],
  ['for another plan', { canAccessService: true, subscription: { ...running, qvo_subscription_plan_id: 1 } }],
])('a payment of which nobody has heard is told to whoever was charged %s', async (_, member) => {
  network.answer('GET members/current-info', { member_id: 7, ...member });
  network.answer('GET subscriptions/archive', []);
  await signIn(member);
  rememberPayment(42);
  expectPayment();
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.getByText(/If your bank has taken the money/)).toBeVisible();
  expect(screen.getByText('By email')).toBeVisible();
  const subscription = { ...running, qvo_subscription_plan_id: 42 };
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true, subscription });
  await act(async () => void (await readMember()));
  expect(screen.queryByText('By email')).toBeNull();
});

test.each([
  [1, 'in the same minute', '2030-01-02 22:00:40', 42],
  [0, 'a month apart', '2029-12-03 22:00:00', 42],
  [0, 'at once for another plan', '2030-01-02 22:00:40', 43],
])('%i notices of a second payment stand where it came %s', async (count, _, start_date, planId) => {
  const period = (start: string, qvo_subscription_plan_id: number) => ({
    qvo_subscription_archive_id: qvo_subscription_plan_id + Date.parse(start),
    start_date: start,
    qvoSubscriptionPlan: { qvo_subscription_plan_id },
  });
  network.answer('GET members/current-info', { member_id: 7, subscription: running });
  network.answer('GET subscriptions/archive', [
    period('2030-01-02 22:00:00', 42),
    period(start_date, planId),
  ]);
  await signIn({ subscription: running });
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.queryAllByText('Your plan was paid for twice')).toHaveLength(count);
});

const OLD = {
  qvo_checkout_details_id: 2,
  card_last_4_digits: '4242',
  card_expiry_month: '11',
  card_expiry_year: '2020',
};

test.each([
  ['2029', 1, 1, /No saved card can pay on .*2030/],
  ['2031', 1, 1, /Before the payment on .*2030.*4242.* runs out/],
  // It was replaced.
  ['2031', 0, 0, /runs out|No saved card/],
])(
  'where a card runs out before a payment in 2030, another in %s, in place %i, the plan and its details warn: %i',
  async (year, place, count, warning) => {
    const byCard = { ...subscriptionPlan, paymentType: { payment_type_id: 11, name: 'Card' } };
    const subscription = { ...running, subscriptionPlan: byCard, canUnsubscribe: true };
    network.answer('GET members/current-info', { member_id: 7, subscription });
    network.answer('GET subscriptions/archive', []);
    const other = { ...OLD, qvo_checkout_details_id: 1, card_expiry_year: year };
    network.answer('GET subscriptions/cards-list', place === 0 ? [other, OLD] : [OLD, other]);
    await signIn({ subscription });
    await showScreen(QVSubscriptionInfoVC, {}, { QVSubscriptionDetails });
    expect(screen.queryAllByText(warning)).toHaveLength(count);
    await press('planCard');
    await pass(1000);
    expect(screen.queryAllByText(warning)).toHaveLength(count);
    expect(screen.getByText('Update payment information')).toBeOnTheScreen();
  },
);

test.each([
  ['is that of a wallet, and not listed', [], 0],
  ['is in a list that fails', status(500), 1],
])('a card that %s can be changed all the same', async (_, cards, retries) => {
  const byCard = { ...subscriptionPlan, paymentType: { payment_type_id: 11, name: 'Card' } };
  network.answer('GET subscriptions/cards-list', cards);
  await signIn({ subscription: { ...running, subscriptionPlan: byCard, canUnsubscribe: true } });
  await showScreen(QVSubscriptionDetails);
  expect(screen.queryAllByText('Retry')).toHaveLength(retries);
  await press('Update payment information');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVCreditCardPayment' });
});

test('the plan names the card that pays it, and the invoice is that of the latest payment', async () => {
  Constants.COUNTRY_CODE = 'SA';
  const byCard = { ...subscriptionPlan, paymentType: { payment_type_id: 11, name: 'Card' } };
  const subscription = {
    ...running,
    subscriptionPlan: byCard,
    canUnsubscribe: true,
    isCheckoutKsaAccount: true,
  };
  const subscriptionArchives = [32, 31].map((id) => ({ qvo_subscription_archive_id: id }));
  network.answer('GET members/current-info', { member_id: 7, subscription, subscriptionArchives });
  network.answer('GET subscriptions/archive', []);
  network.answer('GET subscription/receipt', offline);
  network.answer('GET subscriptions/cards-list', [{ ...OLD, payment_brand: 'Visa' }]);
  await signIn({ subscription });
  await showScreen(QVSubscriptionInfoVC, { autoOpenDetails: true }, { QVSubscriptionDetails });
  await pass(1000);
  expect(screen.getByText(/4242.*Expired: 11\/2020/)).toBeOnTheScreen();
  expect(screen.getByText(/No saved card can pay on .*2030/)).toBeOnTheScreen();
  await press('Download invoice');
  expect(network.sent('GET subscription/receipt')).toEqual([{ id: '32' }]);
});

test('an older card that pays again stands first among those that are kept', async () => {
  const byCard = { ...subscriptionPlan, paymentType: { payment_type_id: 11, name: 'Card' } };
  const subscription = { ...running, subscriptionPlan: byCard, canUnsubscribe: true };
  const renewed = {
    ...OLD,
    qvo_checkout_details_id: 1,
    card_last_4_digits: '1881',
    card_expiry_year: '2031',
  };
  network.answer('GET subscriptions/cards-list', [renewed, OLD]);
  await signIn({ subscription });
  await showScreen(QVSubscriptionDetails);
  expect(screen.getByText(/xxxx-1881.*xxxx-4242/s)).toBeOnTheScreen();
});

test('reasons stand by category, and the typed one last even when its category has more', () => {
  const answer = [
    reason(1, 'a', 7),
    reason(5, 'other', 3),
    reason(2, 'b', 3),
    reason(0, 'c', 3),
    reason(4, 'd', 7),
  ];
  const { reasons, otherReasonId } = groupReasons(answer);
  expect(reasons.map((row) => row.subReasons?.map(({ reasonId }) => reasonId) ?? row.title)).toEqual([
    [2],
    [1, 4],
    'other',
  ]);
  expect(otherReasonId).toBe(5);
});

test.each([
  ['2030-01-31 13:00:00', 0],
  ['2030-02-08 13:00:00', 1],
])('whoever cancels is told of a follow-up at %s only when the plan ends before: %i', async (at, count) => {
  await signIn({ canAccessService: true, subscription: running, myPhr: { name: 'Huda' } });
  const booked = { consultation_id: 4, status: 'scheduled', scheduled_to: at, phr: { name: 'Omar' } };
  network.answer('GET consultations/current', booked);
  await show();
  await act(async () => showCancelPrompt());
  await pass(100);
  expect(screen.queryAllByText(/^A follow-up is booked for Friday.8.February: Omar$/)).toHaveLength(count);
  expect(screen.getByText(/^The plan ends for everybody who uses this account: .*Huda/)).toBeTruthy();
});

test.each([3, 6])('a cancellation whose answer is lost is no failure, in state %i', async (id) => {
  await signIn({ subscription: running });
  network.answer('GET subscriptions/reasons', []);
  network.answer('PUT subscriptions/unsubscribe', offline);
  network.answer('GET members/current-info', {
    member_id: 7,
    subscription: { ...running, qvo_subscription_status_id: id },
  });
  await showScreen(QVUnsubscribeVC, {});
  await press('Cancel subscription');
  await pass(100);
  expect([alertText(), stack()]).toEqual([undefined, ['HomePage']]);
});

test.each([
  ['nobody can tell whether it arrived', offline, /^We don't know whether/],
  [
    'it was refused',
    { member_id: 7, subscription: { ...running, canUnsubscribe: true } },
    /^Nothing was cancelled/,
  ],
])('who leaves after trying to cancel is told how it stands: %s', async (_, member, says) => {
  await signIn({ subscription: running });
  network.answer('GET subscriptions/reasons', []);
  network.answer('PUT subscriptions/unsubscribe', offline);
  network.answer('GET members/current-info', member);
  await showScreen(QVUnsubscribeVC, {});
  await press('Cancel subscription');
  await press('alert_action_0');
  await pass(1000);
  await press('Keep my subscription');
  await pass(1000);
  expect(jest.mocked(say).mock.lastCall?.[0]).toMatch(says);
});

test('a refused cancellation keeps what was chosen, and the next try sends it once', async () => {
  await signIn();
  const leaveTopic = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  network.answer('GET subscriptions/reasons', [
    reason(8, 'Dear', 1),
    reason(9, 'Slow', 1),
    reason(5, 'other', 2),
  ]);
  network.answer('PUT subscriptions/unsubscribe', status(422, [{ message: 'Not now' }]), {});
  const subscription = { ...running, canUnsubscribe: true };
  network.answer('GET members/current-info', { member_id: 7, subscription });
  await showScreen(QVUnsubscribeVC, { planID: 3 });
  for (const name of ['Category 1', 'Slow', 'Dear', 'Slow']) await press(name);
  await fill('item_1', ' Moving ');
  await press('Cancel subscription');
  expect(alertText()).toBe('Not now');
  expect(leaveTopic).not.toHaveBeenCalled();

  await press('OK');
  await pass(1000);
  expect(screen.getByDisplayValue(' Moving ')).toBeTruthy();
  await press('Cancel subscription');
  await pass(100);
  const sent = { member_id: 7, reason_id: [8, '2'], reason_ids: [8, '2'], other_reason: ' Moving ' };
  expect(network.sent('PUT subscriptions/unsubscribe')).toEqual([sent, sent]);
  expect(leaveTopic).toHaveBeenCalledWith('plan_3');
  expect(stack()).toEqual(['HomePage']);
});
