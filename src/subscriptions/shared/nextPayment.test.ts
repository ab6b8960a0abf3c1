import type { Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { momentOf } from '#/core/utils/moments';
import { speak, startWith } from '#/testing/app';
import { planOf } from '#/testing/plans';
import { nextPayment, paymentAfter, sayKeptUntil } from './nextPayment';

const unmarked = (text: string) => text.replace(/\u200E/g, '');
const DAY = 86_400_000;

/** An hour after midnight in Amman, while the servers still write the day before. */
const BOUGHT = Date.UTC(2026, 11, 27, 22);
beforeEach(() => jest.setSystemTime(BOUGHT));

/** What the servers then have. Of a coupon only the first price tells. */
const bought = (plan: SubscriptionPlan, days: number, paid: number): Subscription => ({
  qvo_subscription_status_id: 1,
  start_date: momentOf(BOUGHT),
  next_payment_date: momentOf(BOUGHT + days * DAY),
  price_local: paid,
  subscriptionPlan: { ...plan, promotion: undefined, discounted_price: undefined },
});

const yearly = { number_of_days: 365, price_local: 399, currency: 'SAR', discounted_price: 199.5 };
const trial = { promotion: { number_of_days: 7 }, discounted_price: 7.2 };
const untilTrialEnds = 'Free now, then 9 JOD monthly from 04-01-2027';

test.each<[string, Partial<SubscriptionPlan>, number, number, string, string?]>([
  ['a month', {}, 30, 9, 'Renews on 27-01-2027, 9 JOD'],
  [
    'a year with a coupon',
    yearly,
    365,
    199.5,
    '199.5 SAR now, 399 SAR from 28-12-2027',
    'Renews on 28-12-2027, 399 SAR',
  ],
  ['a free trial with a coupon', trial, 7, 0, untilTrialEnds],
  ['one payment', { type: 'once' }, 30, 9, 'It does not renew.', 'Ends on 27-01-2027'],
])('%s: what is said before it is paid holds afterwards', (_, fields, days, paid, before, after = before) => {
  const plan = planOf(1, 11, fields);
  expect(unmarked(paymentAfter(plan))).toBe(before);
  expect(unmarked(nextPayment(bought(plan, days, paid)))).toBe(after);
});

test.each([
  // Stopped before its end.
  [2, false, ''],
  [3, false, 'Ends on 27-01-2027'],
  [4, true, ''],
  [6, true, 'Renews on 27-01-2027, 9 JOD. You then have new consultations, with nothing more to pay'],
  [9, true, ''],
  // Cancelled, and then used up.
  [6, false, ''],
])('in state %i a plan that can be cancelled (%s) says "%s"', (id, canUnsubscribe, words) => {
  const subscription = { ...bought(planOf(1, 11), 30, 9), qvo_subscription_status_id: id, canUnsubscribe };
  expect(unmarked(nextPayment(subscription))).toBe(words);
});

test.each([
  [3, '31-12-2026'],
  [0, '28-12-2026, 01:00 AM'],
])('%i days before the end it is told to the hour where that is near', (days, end) => {
  expect(unmarked(nextPayment(bought(planOf(1, 11), days, 9)))).toBe(`Renews on ${end}, 9 JOD`);
  const subscription = bought(planOf(1, 11, { type: 'once' }), days, 9);
  expect(unmarked(nextPayment(subscription))).toBe(`Ends on ${end}. You can subscribe again after that`);
  expect(unmarked(sayKeptUntil({ canAccessService: true, subscription }))).toBe(end);
});

test('nobody who cancels is promised the service until an hour that is over', () => {
  const subscription = bought(planOf(1, 11), 30, 9);
  jest.setSystemTime(BOUGHT + 30 * DAY + 3_600_000);
  expect(sayKeptUntil({ canAccessService: true, subscription })).toBe('');
});

test('with nothing left, nobody is told to wait for the end', () => {
  const subscription = { ...bought(planOf(1, 11, { type: 'once' }), 3, 9), qvo_subscription_status_id: 6 };
  expect(unmarked(nextPayment(subscription))).toBe('Ends on 31-12-2026');
});

test('a free trial that is used up is not called free any more', () => {
  const subscription = {
    ...bought(planOf(1, 11), 7, 0),
    qvo_subscription_status_id: 6,
    canUnsubscribe: true,
  };
  expect(unmarked(nextPayment(subscription))).toMatch(/^Renews on 04-01-2027, 9 JOD/);
});

test.each([
  ['once', -1, 'Ended on 27-12-2026'],
  ['once', -0.02, 'Ended on 28-12-2026'],
  ['recurring', -1, ''],
])('a plan of type %s that has ended, %d days on, promises nothing: "%s"', (type, days, words) => {
  const subscription = bought(planOf(1, 11, { type }), days, 9);
  expect(unmarked(nextPayment(subscription))).toBe(words);
});

test('a server that names neither the next day nor what was paid leaves them to be reckoned', () => {
  const { start_date, subscriptionPlan } = bought(planOf(1, 11), 30, 9);
  expect(unmarked(nextPayment({ start_date, subscriptionPlan }))).toBe('Renews on 27-01-2027, 9 JOD');
});

test.each([
  [true, '12-02-2027'],
  [false, '27-01-2027'],
])('the days that are left are added to the next plan while there is access: %s', (canAccessService, day) => {
  speak('ar');
  startWith({ loggedUser: { canAccessService, subscription: bought(planOf(1, 11), 16, 9) } });
  expect(unmarked(paymentAfter(planOf(2, 11)))).toBe(`يُسحب 9 JOD تلقائياً في ${day} للتجديد`);
});
