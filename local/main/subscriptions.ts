/*
 * Answers an always empty archive of subscriptions and lets a member cancel the current one, which
 * is kept on the member object.
 */
import { Hono } from 'hono';

import { subscription } from '../data/subscriptions';
import { answer, listed, refuse, text } from '../reply';
import type { Sessions } from '../sessions';

/** Plans and coupons. */
export function subscriptionRoutes(sessions: Sessions) {
  const routes = new Hono();

  routes.get('/subscriptions/archive', (c) => {
    sessions.member(c);
    return listed(c, []);
  });

  routes.put('/subscriptions/unsubscribe', (c) => {
    const member = sessions.member(c);
    if (!member.subscription)
      refuse(422, text('لا يوجد اشتراك لإلغائه.', 'There is no subscription to cancel.'));
    // The plan's id is read from the old subscription before the new one replaces it, so the plan
    // stays the same.
    member.subscription = subscription(3, member.subscription.qvo_subscription_plan_id);
    return answer(c, member.subscription);
  });

  return routes;
}
