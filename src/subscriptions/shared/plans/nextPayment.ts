import type { Member } from '#/core/records/member';
import { type Subscription, type SubscriptionPlan, SubscriptionStatus } from '#/core/records/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/time/dates';
import { dayOf, today } from '#/core/time/days';
import { localMoment } from '#/core/time/moments';
import { dayText } from '#/ui/text/dayText';
import { extractFrequency } from './extractFrequency';
import { renews } from './planRules';
import { fullPrice } from './prices';

type Plan = Partial<SubscriptionPlan>;

const { expired, unsubscribe, suspended, unpaid, blocked } = SubscriptionStatus;
/** Nobody is served, and nothing is taken, until the member has paid. */
const STOPPED: unknown[] = [suspended, unpaid, blocked];

/** The day until which the member has paid. Empty where nobody knows. */
export function paidUntil(subscription?: Subscription | null): string {
  const { next_payment_date, start_date, subscriptionPlan: plan } = subscription ?? {};
  const end = localMoment(next_payment_date);
  const last = end.isValid() ? end : localMoment(start_date).add(Number(plan?.number_of_days), 'day');
  return last.isValid() ? isoDay(last) : '';
}

/** What comes after the period that the member has paid for: the day of the next payment, or of the end. */
export function nextPayment(subscription?: Subscription | null): string {
  const { qvo_subscription_status_id: status, subscriptionPlan: plan } = subscription ?? {};
  const day = dayText(paidUntil(subscription));
  if (!plan || !day || STOPPED.includes(status)) return '';
  if (status === expired) return t('courseEnded', day);
  return status === unsubscribe || !renews(plan) ? t('endsOnDay', day) : `${t('renewsOn')} ${day}`;
}

/**
 * What a plan that renews costs from the second payment on: a free trial or a coupon changes the first alone. The days that
 * the member has left are added to it.
 */
export function paymentAfter(plan: Plan, member: Member | null = currentMember()): string {
  const { amount, currency } = fullPrice(plan);
  if (!renews(plan) || Number.isNaN(amount)) return '';
  const left = dayOf(member?.canAccessService ? paidUntil(member.subscription) : '');
  const start = left.isAfter(today()) ? left : today();
  const end = start.add(Number(plan.promotion?.number_of_days ?? plan.number_of_days), 'day');
  const day = dayText(isoDay(end));
  return t('creditCardFormPromotionDescription', amount, currency, extractFrequency(plan), day);
}
