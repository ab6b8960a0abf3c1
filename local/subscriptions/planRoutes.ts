/*
 * Lists the plans a member can buy and checks coupon codes. Both routes read a code through
 * `couponOf`, so a code that is refused in one is refused in the other.
 */
import { Hono } from 'hono';

import { planById } from '../data/plans';
import { answer, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { couponOf, plansFor, refuseCoupon } from './offers';
import { countConsultations } from './usage';

const SUSPENDED = 4;
const BY_CARD = 11;

/** What is on sale, and the coupons that change it. */
export function planRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  countConsultations(world);

  routes.get('/subscriptions/plans', (c) => {
    const member = sessions.member(c);
    const { qvo_coupon_code, package_name, upgrade_subscription } = c.req.query();
    const held = member.subscription;
    if (
      held?.qvo_subscription_status_id === SUSPENDED &&
      planById(held.qvo_subscription_plan_id)?.payment_type_id === BY_CARD
    ) {
      // Comes before the check for an active subscription, so asking for an upgrade doesn't get
      // past it.
      refuse(
        403,
        text('اشتراكك معلّق حتى تحدّث بطاقتك.', 'Your subscription is on hold until your card pays.'),
      );
    }
    if (member.canAccessService && upgrade_subscription !== '1')
      refuseFields({ subscription: text('لديك اشتراك فعّال.', 'You are already subscribed.') });

    // Matches the start of a package's English name in any case; without a name all the plans
    // stay.
    const wanted = package_name?.toLowerCase();
    return answer(
      c,
      plansFor(member, couponOf(qvo_coupon_code)).filter(
        (plan) => !wanted || plan.packages.some((one) => one.english_name.toLowerCase().startsWith(wanted)),
      ),
    );
  });

  routes.get('/subscriptions/validate-coupon', (c) => {
    // No code means no coupon in the list of plans, but here there must be one, so an empty code
    // is refused too.
    const { coupon_id, code } = couponOf(c.req.query('coupon_code')) ?? refuseCoupon();
    return answer(c, { coupon_id, code });
  });

  return routes;
}
