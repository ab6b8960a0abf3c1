import type { Member } from '#/core/records/member';
import {
  type PlanPaymentOption,
  type Subscription,
  type SubscriptionPlan,
  SubscriptionStatus,
} from '#/core/records/subscriptions';
import { serverNow } from '#/core/session/serverClock';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { localMoment } from '#/core/utils/moments';

type Plan = Partial<SubscriptionPlan> | undefined;

/** Links name a plan by the text of its id. */
export const isPlan = (plan: Plan, id: number | string | null | undefined): boolean =>
  Boolean(id) && String(plan?.qvo_subscription_plan_id) === String(id);

/** Whether the next period is paid by itself. */
export const renews = (plan: Plan): boolean => Boolean(plan?.auto_renew ?? plan?.type === 'recurring');

/** Whether it renews until the member cancels it in the app, though it be used up. */
export const isStoppedHere = (subscription?: Subscription | null): boolean =>
  Boolean(subscription?.canUnsubscribe) && renews(subscription?.subscriptionPlan);

/**
 * Whether it renews, and the app can't cancel it. One that is held up may be charged for once there is money again. One that
 * is used up tells only this phone that it was cancelled: a card's the app could stop, and of any other nobody knows.
 */
export function isStoppedElsewhere(subscription?: Subscription | null): boolean {
  const status = subscription?.qvo_subscription_status_id;
  const isInDoubt =
    status === SubscriptionStatus.limit_exceeded && paymentTypeOf(subscription) !== CARD_PROCESSOR;
  if (subscription?.wasCancelled) return false;
  const mayRenew = status === SubscriptionStatus.active || isHeldUp(subscription) || isInDoubt;
  return mayRenew && renews(subscription?.subscriptionPlan) && !subscription?.canUnsubscribe;
}

/** Whether the member goes on paying for it until somebody stops it. */
export const goesOn = (subscription?: Subscription | null): boolean =>
  isStoppedHere(subscription) || isStoppedElsewhere(subscription);

/** Nobody is served until the member has paid: a charge has failed, or never came. */
export function isHeldUp(subscription?: Subscription | null): boolean {
  const status = Number(subscription?.qvo_subscription_status_id);
  return status === SubscriptionStatus.suspended || status === SubscriptionStatus.unpaid;
}

/** Whether it was stopped before its end, since no money has come from its courier. The member may have paid him. */
export function lacksCourierMoney(subscription?: Subscription | null): boolean {
  const { qvo_subscription_status_id: status, next_payment_date } = subscription ?? {};
  const isStopped = status === SubscriptionStatus.unpaid || status === SubscriptionStatus.expired;
  const isByCourier = paymentTypeOf(subscription) === paymentMethodsIDs.AyMakan;
  return isStopped && isByCourier && localMoment(next_payment_date).valueOf() > serverNow();
}

/** Whether this period costs nothing, and the next one does. A month that a coupon gives may be the only one. */
export const isTrial = (subscription?: Subscription | null): boolean =>
  Number(subscription?.price_local ?? 1) === 0 && renews(subscription?.subscriptionPlan);

/** Of a plan that doesn't say by which mediums it is used, nobody is told that it lacks one. */
export const coversMedium = (plan: Plan, medium: string): boolean =>
  plan?.conferenceTypes?.some(({ name }) => name.toLowerCase() === medium.toLowerCase()) ?? true;

/** How many consultations a period has. Without a number there is no limit. */
export const limitOf = (plan: Plan): number => Number(plan?.number_of_consultations) || 0;

/** Whether the next consultation is the last one of its period. */
export const hasOneLeft = (subscription?: Subscription | null): boolean =>
  limitOf(subscription?.subscriptionPlan) - Number(subscription?.number_of_consultations) === 1;

/** Whether no consultation is left. Of one that was cancelled, the status tells only that. */
export function isUsedUp(subscription?: Subscription | null): boolean {
  const { qvo_subscription_status_id: status, number_of_consultations: used } = subscription ?? {};
  const limit = limitOf(subscription?.subscriptionPlan);
  const isCancelled = status === SubscriptionStatus.unsubscribe;
  return status === SubscriptionStatus.limit_exceeded || (isCancelled && limit > 0 && Number(used) >= limit);
}

/**
 * Whether somebody has a plan now. Its state alone doesn't tell: a cancelled one ends, and a bill may never have been paid,
 * and then the service lets nobody in.
 */
export function isSubscribed(member: Pick<Member, 'canAccessService' | 'subscription'> | null): boolean {
  const { active, unsubscribe, pending, warning, blocked } = SubscriptionStatus;
  const status = Number(member?.subscription?.qvo_subscription_status_id);
  const isRunning = status === active || status === unsubscribe;
  const tellsNothing = status === pending || status === warning || status > blocked;
  return (isRunning || tellsNothing) && Boolean(member?.canAccessService ?? isRunning);
}

/** What was never paid, or is pending, serves nobody, and neither renews nor ends. */
export function hasNotBegun(member: Pick<Member, 'canAccessService' | 'subscription'> | null): boolean {
  const { active, pending, warning } = SubscriptionStatus;
  const status = Number(member?.subscription?.qvo_subscription_status_id);
  return !isSubscribed(member) && (status === active || status === pending || status === warning);
}

export const CARD_PROCESSOR = paymentMethodsIDs.credit_card_checkout;

/** A card that is typed in or saved, as opposed to a wallet. */
export const isCardOption = ({ key }: PlanPaymentOption): boolean =>
  key === 'credit_card_checkout_1' || key === 'credit_card';

/** They ask nothing of the member, and have begun once they are asked for. A sponsor's payment type has an id, and no key. */
export const GIFTS = ['partner_coupon', 'free', '28'];
export const isGift = ({ key, id }: PlanPaymentOption): boolean => GIFTS.includes(key ?? id);

export const paymentTypeOf = (subscription?: Subscription | null): number | undefined =>
  subscription?.subscriptionPlan?.paymentType?.payment_type_id;

const { mobile_number, media_world, Idex, MondiaPay, fortumo, FortumoNew, threeANet } = paymentMethodsIDs;
const BY_CREDIT: unknown[] = [mobile_number, media_world, Idex, MondiaPay, fortumo, FortumoNew, threeANet];

/** Its operator charges a SIM, whatever becomes of the account and its number. */
export const paysByCredit = (subscription?: Subscription | null): boolean =>
  BY_CREDIT.includes(paymentTypeOf(subscription));

/** A card can be charged again for a plan that is used up. Any other way of paying begins with the plans. */
export const isRenewedByCard = (subscription?: Subscription | null): boolean =>
  subscription?.qvo_subscription_status_id === SubscriptionStatus.limit_exceeded &&
  Boolean(subscription.canRenew) &&
  paymentTypeOf(subscription) === CARD_PROCESSOR;

export const isSuspendedCard = (subscription?: Subscription | null): boolean =>
  subscription?.qvo_subscription_status_id === SubscriptionStatus.suspended &&
  paymentTypeOf(subscription) === CARD_PROCESSOR;
