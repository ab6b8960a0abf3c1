/*
 * Tests the plan summary, the grouping of reasons and the subscription screens against a faked
 * network. The pure functions are called directly with variations of one running subscription. For
 * the screens a member is signed in and answers are registered by method and path before
 * showScreen, since the screens fetch as they open. The outcome is then read from the visible
 * text, the alert, the requests sent or the names in the navigation stack.
 */
import { screen } from '@testing-library/react-native';
import type { Subscription } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { momentOf } from '#/core/time/moments';
import { push } from '#/platform/vendors/push';
import { pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { groupReasons } from './groupReasons';
import { currentPlan } from './planSummary';
import { QVSubscriptionDetails } from './QVSubscriptionDetails';
import { QVSubscriptionInfoVC } from './QVSubscriptionInfoVC';
import { QVUnsubscribeVC } from './QVUnsubscribeVC';

/**
 * Its price equals the one paid in the subscription below, which is what lets currentPlan report a
 * frequency; the case with 7.2 breaks that equality.
 */
const subscriptionPlan = {
  type: 'recurring',
  number_of_days: 30,
  auto_renew: 1,
  price_local: 9,
  currency: 'JOD',
} as const;
/**
 * Has neither canSubscribe nor canUnsubscribe, so it reads as active and offers no cancelling. A
 * test adds just the fields it is about.
 */
const running: Subscription = {
  qvo_subscription_status_id: 1,
  price_local: 9,
  currency: 'JOD',
  start_date: momentOf('2030-01-02 22:00:00'),
  next_payment_date: momentOf('2030-02-01 22:00:00'),
  subscriptionPlan,
};
/**
 * Route names from the bottom of the stack to the top, HomePage included.
 */
const stack = () => Constants.navigator?.getRootState()?.routes.map(({ name }) => name);

/**
 * The title matters to the screen test as well, which opens a group by pressing 'Category 1'.
 */
const reason = (reason_id: number, reason_text: string, category: number) => ({
  reason_id,
  reason_text,
  reasonCategory: { reason_category_id: category, title: `Category ${category}` },
});

// Each row lays its fields over the running subscription, and only the listed keys are compared. A
// price of 0 wins over the activity when the title is chosen, and a plan paid once says so
// whatever its price.
test.each<[Subscription, object]>([
  [{}, { planTitle: 'activeSubscription', price: '9 JOD', frequency: 'Monthly' }],
  // The coupon was for this period.
  [{ price_local: 7.2 }, { price: '7.2 JOD', frequency: undefined }],
  [{ price_local: 0 }, { planTitle: 'FreeTrial' }],
  [{ price_local: undefined }, { planTitle: 'activeSubscription', price: '' }],
  [{ canSubscribe: true }, { planTitle: 'inActiveSubscription' }],
  [{ subscriptionPlan: { type: 'once' } }, { frequency: 'One time' }],
])('a subscription with %j reads as %j', (fields, summary) => {
  expect(currentPlan({ ...running, ...fields })?.info).toMatchObject(summary);
});

test('a plan that is used up and renews can still be cancelled, and one that is paid once is not called so', () => {
  // canSubscribe alone would make the plan inactive; canUnsubscribe outweighs it, as !true || true
  // is true.
  const usedUp = { ...running, qvo_subscription_status_id: 6, canSubscribe: true, canUnsubscribe: true };
  expect(currentPlan(usedUp)).toMatchObject({ subscribedUser: true, showUnsubscribe: true });
  const once = { ...running, subscriptionPlan: { type: 'once' } };
  expect(currentPlan(once)).toMatchObject({ isCancelled: false, showUnsubscribe: false });
});

// The plan link leaves no info screen beneath the overview, while the receipt link keeps it under
// the details. Without a subscription the details do not open.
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
  // The store starts without a plan, so 'A bill' can only come from the member read over the
  // network.
  await signIn({ subscription: null });
  network.answer('GET subscriptions/archive', []);
  const paymentType = { payment_type_id: 26, name: 'A bill' };
  const subscription = { ...running, subscriptionPlan: { ...subscriptionPlan, paymentType } };
  network.answer('GET members/current-info', { member_id: 7, subscription });
  await showScreen(QVSubscriptionInfoVC, {});
  expect(screen.getByText('A bill')).toBeTruthy();
});

// A plan that lists no conference types at all counts as having chat; once there is a list, chat
// has to be in it.
test.each([
  [undefined, true],
  [[{ name: 'GSM' }, { name: 'chat' }], true],
  [[{ name: 'GSM' }], false],
])('a plan for %j names chats among what it gives: %s', async (conferenceTypes, hasChat) => {
  await signIn({ subscription: { ...running, subscriptionPlan: { ...subscriptionPlan, conferenceTypes } } });
  await showScreen(QVSubscriptionDetails);
  expect(screen.getByText('Voice calls with doctors')).toBeTruthy();
  expect(screen.queryByText('Text chats with doctors') !== null).toBe(hasChat);
});

test('the invoice is that of the latest payment', async () => {
  Constants.COUNTRY_CODE = 'SA';
  const subscription = { ...running, isCheckoutKsaAccount: true };
  // The archive lists 32 before 31, and the request must carry the first. The receipt itself is
  // answered as offline, since only what was sent is checked.
  const subscriptionArchives = [32, 31].map((id) => ({ qvo_subscription_archive_id: id }));
  network.answer('GET members/current-info', { member_id: 7, subscription, subscriptionArchives });
  network.answer('GET subscriptions/archive', []);
  network.answer('GET subscription/receipt', offline);
  await signIn({ subscription });
  await showScreen(QVSubscriptionInfoVC, { autoOpenDetails: true }, { QVSubscriptionDetails });
  await pass(1000);
  await press('Download invoice');
  expect(network.sent('GET subscription/receipt')).toEqual([{ id: '32' }]);
});

test('reasons stand by category, and the typed one last even when its category has more', () => {
  // Category 7 comes first here but is expected second, because an object lists integer keys in
  // ascending order. Reason 0 is dropped for its falsy id, and reason 5 leaves category 3 for a
  // row of its own, so that category keeps just [2].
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

test('a cancellation whose answer is lost is no failure', async () => {
  await signIn({ subscription: running });
  network.answer('GET subscriptions/reasons', []);
  // The request fails, but the member read below reports the plan as cancelled, so the screen
  // closes without an alert. The empty list of reasons shows that none is needed.
  network.answer('PUT subscriptions/unsubscribe', offline);
  network.answer('GET members/current-info', {
    member_id: 7,
    subscription: { ...running, qvo_subscription_status_id: 3 },
  });
  await showScreen(QVUnsubscribeVC, {});
  await press('Cancel subscription');
  await pass(100);
  expect([alertText(), stack()]).toEqual([undefined, ['HomePage']]);
});

test('a refused cancellation keeps what was chosen, and the next try sends it once', async () => {
  await signIn();
  const leaveTopic = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  network.answer('GET subscriptions/reasons', [
    reason(8, 'Dear', 1),
    reason(9, 'Slow', 1),
    reason(5, 'other', 2),
  ]);
  // Two answers in turn: a refusal for the first press and a success for the second.
  network.answer('PUT subscriptions/unsubscribe', status(422, [{ message: 'Not now' }]), {});
  // No subscription in this read, so it cannot pass for a cancellation and the refusal is shown.
  network.answer('GET members/current-info', { member_id: 7 });
  await showScreen(QVUnsubscribeVC, { planID: 3 });
  // 'Slow' is pressed twice and so ends up unselected, which leaves 8 as the only listed reason.
  for (const name of ['Category 1', 'Slow', 'Dear', 'Slow']) await press(name);
  await fill('item_1', ' Moving ');
  await press('Cancel subscription');
  expect(alertText()).toBe('Not now');
  // The push topic may be left only after the plan is really cancelled.
  expect(leaveTopic).not.toHaveBeenCalled();

  await press('OK');
  await pass(1000);
  // The typed text is still there after the refusal, so the list was not reset.
  expect(screen.getByDisplayValue(' Moving ')).toBeTruthy();
  await press('Cancel subscription');
  await pass(100);
  // The typed reason goes out as '2' although the list gave it id 5, and the second request must
  // equal the first, with no '2' added again.
  const sent = { member_id: 7, reason_id: [8, '2'], reason_ids: [8, '2'], other_reason: ' Moving ' };
  expect(network.sent('PUT subscriptions/unsubscribe')).toEqual([sent, sent]);
  expect(leaveTopic).toHaveBeenCalledWith('plan_3');
  expect(stack()).toEqual(['HomePage']);
});
