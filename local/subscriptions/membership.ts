/*
 * Shows members the periods they have paid for, gives a receipt for each as a PDF, and lets them
 * cancel. The periods are not stored: `archiveOf` works them out from the present subscription on
 * each request, and both the list and the receipt use it, so an id from the one is found by the
 * other.
 */
import { Hono } from 'hono';

import { planById } from '../data/plans';
import { daysSince, momentAgo } from '../dates';
import { pdf } from '../media';
import { answer, fieldsOf, listed, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import type { World } from '../world';

const price = { reason_category_id: 1, title: text('السعر', 'The price') };
const service = { reason_category_id: 3, title: text('الخدمة', 'The service') };

const reasons = (
  [
    [71, 'It costs too much', 'السعر مرتفع', price],
    [72, 'I do not use it enough', 'لا أستخدم الخدمة بما يكفي', price],
    [73, 'I waited too long for a doctor', 'طال انتظار الطبيب', service],
    [74, 'The advice did not help me', 'لم أستفد من الاستشارات', service],
    [2, 'other', 'سبب آخر', { reason_category_id: 9 }],
  ] as const
).map(([reason_id, reason_text, text, reasonCategory]) => ({ reason_id, reason_text, text, reasonCategory }));

/** The member's present period and, for those who were members before today, two earlier ones. The newest first. */
export function archiveOf(world: World, { member_id, subscription }: Member) {
  const plan = planById(subscription?.qvo_subscription_plan_id);
  if (!subscription || !plan) return [];
  // Any charge recorded in this world marks the member as new, which leaves just the present
  // period.
  const isNew = world.payments.charges.some(({ memberId }) => memberId === member_id);
  const age = daysSince(subscription.start_date.slice(0, 10));
  // Ids count down from the member's: 10100, 10099 and 10098 for member 101. With a plan of 30
  // days that began 10 days ago, the periods start 10, 40 and 70 days ago.
  return (isNew ? [0] : [0, 1, 2]).map((back) => ({
    qvo_subscription_archive_id: member_id * 100 - back,
    start_date: back === 0 ? subscription.start_date : momentAgo(age + back * plan.number_of_days),
    qvoSubscriptionPlan: plan,
    subscriptionPlan: plan,
  }));
}

/** What a member has paid for, and leaving. */
export function membershipRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  routes.get('/subscriptions/archive', (c) => listed(c, archiveOf(world, sessions.member(c))));

  routes.get('/subscription/receipt', (c) => {
    const member = sessions.member(c);
    // The search covers the member's own periods, so the id of another member's invoice gets the
    // same 404 as one that doesn't exist.
    const entry =
      archiveOf(world, member).find((one) => String(one.qvo_subscription_archive_id) === c.req.query('id')) ??
      refuse(404, text('هذه الفاتورة غير موجودة.', 'There is no such invoice.'));
    const { english_name, currency } = entry.subscriptionPlan;
    const lines = [
      `Tax invoice ${entry.qvo_subscription_archive_id}`,
      entry.start_date,
      '',
      english_name,
      `${member.subscription?.price_local} ${currency}`,
    ];
    return c.body(pdf(lines), 200, { 'content-type': 'application/pdf' });
  });

  routes.get('/subscriptions/reasons', (c) => answer(c, reasons));

  // The period that is paid for runs to its end.
  routes.put('/subscriptions/unsubscribe', async (c) => {
    const { subscription } = sessions.member(c);
    // Cancelling clears this flag, so a second attempt is refused.
    if (!subscription?.canUnsubscribe)
      refuse(422, text('لا يوجد اشتراك لإلغائه.', 'There is no subscription to cancel.'));
    const { reason_ids } = await fieldsOf(c);
    // Changes the subscription in place and leaves its `next_payment_date` and the member's access
    // as they are.
    return answer(
      c,
      Object.assign(subscription, {
        qvo_subscription_status_id: 3,
        canUnsubscribe: false,
        canRenew: false,
        reason_ids,
      }),
    );
  });

  return routes;
}
