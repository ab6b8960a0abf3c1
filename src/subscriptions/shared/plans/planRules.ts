import type { Member } from '#/core/records/member';
import {
  type PlanPaymentOption,
  type Subscription,
  type SubscriptionPlan,
  SubscriptionStatus,
} from '#/core/records/subscriptions';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';

type Plan = Partial<SubscriptionPlan> | undefined;

/** Links name a plan by the text of its id. */
export const isPlan = (plan: Plan, id: number | string | null | undefined): boolean =>
  Boolean(id) && String(plan?.qvo_subscription_plan_id) === String(id);

/** Whether the next period is paid by itself. */
export const renews = (plan: Plan): boolean => Boolean(plan?.auto_renew ?? plan?.type === 'recurring');

export const coversMedium = (plan: Plan, medium: string): boolean =>
  plan?.conferenceTypes?.some(({ name }) => name.toLowerCase() === medium.toLowerCase()) ?? false;

/**
 * A cancelled subscription counts until its paid period ends, and one in a state that the app doesn't know for as long as
 * the service lets its member in.
 */
export function isSubscribed(member: Member | null): boolean {
  const status = Number(member?.subscription?.qvo_subscription_status_id);
  if (status > SubscriptionStatus.blocked) return Boolean(member?.canAccessService);
  return status === SubscriptionStatus.active || status === SubscriptionStatus.unsubscribe;
}

export const CARD_PROCESSOR = paymentMethodsIDs.credit_card_checkout;

/** A card that is typed in or saved, as opposed to a wallet. */
export const isCardOption = ({ key }: PlanPaymentOption): boolean =>
  key === 'credit_card_checkout_1' || key === 'credit_card';

export const paymentTypeOf = (subscription?: Subscription | null): number | undefined =>
  subscription?.subscriptionPlan?.paymentType?.payment_type_id;

/** A card can be charged again for a plan that is used up. Any other way of paying begins with the plans. */
export const isRenewedByCard = (subscription?: Subscription | null): boolean =>
  subscription?.qvo_subscription_status_id === SubscriptionStatus.limit_exceeded &&
  Boolean(subscription.canRenew) &&
  paymentTypeOf(subscription) === CARD_PROCESSOR;

export const isSuspendedCard = (subscription?: Subscription | null): boolean =>
  subscription?.qvo_subscription_status_id === SubscriptionStatus.suspended &&
  paymentTypeOf(subscription) === CARD_PROCESSOR;
