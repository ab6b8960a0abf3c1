import { planById } from '../data/plans';
import type { Row } from '../query';
import { refuseFields, text } from '../reply';
import { grantPlan } from '../subscriptions/grant';
import { couponOf, termsOf } from '../subscriptions/offers';
import type { Member } from '../types';
import { newId, type World } from '../world';
import type { Payment } from './records';

/** A purchase as a request asks for it. Nothing is charged yet. */
export function startPayment(world: World, member: Member, form: Row): Payment {
  const planId = Number(form.qvo_subscription_plan_id ?? form.plan_id);
  const listed = planById(planId);
  // A free subscription that is held ready needs no coupon.
  const isHeldReady = member.pendingFreeSubscription?.plan_id === planId;
  const plan =
    listed && termsOf(listed, member, couponOf(isHeldReady ? listed.coupon : form.qvo_coupon_code));
  if (!plan) refuseFields({ plan_id: text('هذه الباقة غير متاحة.', 'This plan is not available.') });
  const payment: Payment = {
    id: newId(world),
    member,
    plan,
    planId,
    paymentTypeId: plan.payment_type_id,
    amount: plan.promotion ? 0 : (plan.discounted_price ?? plan.price_local),
    currency: plan.currency,
    dollars: plan.discounted_price_usd ?? plan.price_usd,
    coupon: form.qvo_coupon_code ? String(form.qvo_coupon_code) : undefined,
    form,
    state: 'open',
  };
  world.payments.started.push(payment);
  return payment;
}

/** The newest purchase of the member that waits for its money, or the newest of one plan. */
export function openPaymentOf(world: World, member: Member, planId?: number): Payment | undefined {
  return world.payments.started.findLast(
    (one) => one.member === member && one.state === 'open' && one.planId === (planId ?? one.planId),
  );
}

/**
 * The money has come: the member is charged and has the plan. One payment is charged once, but a second payment
 * for the same plan is charged again, so that an app that sends two is found out.
 */
export function settle(world: World, payment: Payment): void {
  if (payment.state !== 'open') return;
  const { member, planId, paymentTypeId, amount, currency } = payment;
  payment.state = 'paid';
  world.payments.charges.push({ memberId: member.member_id, planId, paymentTypeId, amount, currency });
  grantPlan(member, payment.plan);
  payment.onPaid?.();
}

export function decline(payment: Payment): void {
  if (payment.state === 'open') payment.state = 'declined';
}
