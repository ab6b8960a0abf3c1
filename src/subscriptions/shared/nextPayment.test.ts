import type { Member } from '#/core/records/member';
import type { Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { momentOf } from '#/core/utils/moments';
import { speak } from '#/testing/app';
import { planOf } from '#/testing/plans';
import { nextPayment, paymentAfter } from './nextPayment';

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
const untilTrialEnds = 'Free until 04-01-2027, then 9 JOD monthly';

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
  ['one payment', { type: 'once' }, 30, 9, 'Paid once. It does not renew.', 'Ends on 27-01-2027'],
])('%s: what is said before it is paid holds afterwards', (_, fields, days, paid, before, after = before) => {
  const plan = planOf(1, 11, fields);
  expect(unmarked(paymentAfter(plan))).toBe(before);
  expect(unmarked(nextPayment(bought(plan, days, paid)))).toBe(after);
});

test.each([
  [2, 'Ended on 27-01-2027'],
  [3, 'Ends on 27-01-2027'],
  [4, ''],
  [6, 'Renews on 27-01-2027, 9 JOD'],
])('in state %i a plan says "%s"', (qvo_subscription_status_id, words) => {
  const subscription = { ...bought(planOf(1, 11), 30, 9), qvo_subscription_status_id };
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
  const member: Member = { canAccessService, subscription: bought(planOf(1, 11), 16, 9) };
  expect(unmarked(paymentAfter(planOf(2, 11), member))).toBe(`يتجدد في ${day} بقيمة 9 JOD`);
});
