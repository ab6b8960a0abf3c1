/*
 * Holds the sentence shown before a payment against the one shown after it, with the clock fixed
 * at the moment of purchase. `paymentAfter` gets the plan and reckons from today, while
 * `nextPayment` reads the dates of the subscription that `bought` builds from the same plan. Both
 * must name the same day.
 */
import type { Member } from '#/core/records/member';
import type { Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { momentOf } from '#/core/time/moments';
import { speak } from '#/testing/app';
import { planOf } from '#/testing/plans';
import { nextPayment, paymentAfter } from './nextPayment';

/**
 * Strips the invisible left-to-right marks, so that the expected texts can be written plainly.
 */
const unmarked = (text: string) => text.replace(/\u200E/g, '');
const DAY = 86_400_000;

/** An hour after midnight in Amman, while the servers still write the day before. */
const BOUGHT = Date.UTC(2026, 11, 27, 22);
// Today is 28-12-2026 in Amman, from which 30 days lead to 27-01-2027. Counting from the UTC day
// would give 26-01.
beforeEach(() => jest.setSystemTime(BOUGHT));

const bought = (plan: SubscriptionPlan, days: number): Subscription => ({
  qvo_subscription_status_id: 1,
  start_date: momentOf(BOUGHT),
  next_payment_date: momentOf(BOUGHT + days * DAY),
  subscriptionPlan: plan,
});

// The coupon row expects 399 and not 199.5, since only the first payment is lowered. The trial row
// keeps the full price but counts 7 days.
test.each<[string, Partial<SubscriptionPlan>, number, RegExp, string]>([
  ['a month', {}, 30, /9 JOD Monthly .*27-01-2027/, 'Renews on 27-01-2027'],
  [
    'a year with a coupon',
    { number_of_days: 365, price_local: 399, discounted_price: 199.5 },
    365,
    /399 JOD Yearly .*28-12-2027/,
    'Renews on 28-12-2027',
  ],
  [
    'a free trial',
    { promotion: { number_of_days: 7 } },
    7,
    /9 JOD Monthly .*04-01-2027/,
    'Renews on 04-01-2027',
  ],
  ['one payment', { type: 'once' }, 30, /^$/, 'Ends on 27-01-2027'],
])('%s: what is said before it is paid holds afterwards', (_, fields, days, before, after) => {
  const plan = planOf(1, 11, fields);
  expect(unmarked(paymentAfter(plan))).toMatch(before);
  expect(unmarked(nextPayment(bought(plan, days)))).toBe(after);
});

// State 4 is among the stopped ones and gives no text; 6 has no rule of its own, so the plan's
// renewal decides.
test.each([
  [2, 'Ended on 27-01-2027'],
  [3, 'Ends on 27-01-2027'],
  [4, ''],
  [6, 'Renews on 27-01-2027'],
])('in state %i a plan says "%s"', (qvo_subscription_status_id, words) => {
  const subscription = { ...bought(planOf(1, 11), 30), qvo_subscription_status_id };
  expect(unmarked(nextPayment(subscription))).toBe(words);
});

test('a server that does not name the next day leaves it to be reckoned', () => {
  const { start_date, subscriptionPlan } = bought(planOf(1, 11), 30);
  expect(unmarked(nextPayment({ start_date, subscriptionPlan }))).toBe('Renews on 27-01-2027');
});

// With access, 16 days from 28-12 reach 13-01, and 30 more reach 12-02. Without it the 30 days
// start today.
test.each([
  [true, '12-02-2027'],
  [false, '27-01-2027'],
])('the days that are left are added to the next plan while there is access: %s', (canAccessService, day) => {
  speak('ar');
  const member: Member = { canAccessService, subscription: bought(planOf(1, 11), 16) };
  expect(paymentAfter(planOf(2, 11), member)).toContain(day);
});
