import type { Member } from '#/core/records/member';
import { type Subscription, type SubscriptionPlan, SubscriptionStatus } from '#/core/records/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { dayText } from '#/ui/text/dayText';
import { leftToRight } from '#/ui/text/leftToRight';
import { extractFrequency } from './extractFrequency';
import { renews } from './planRules';
import { fullPrice, type Money, money, moneyText, priceToday } from './prices';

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

/** What a renewal costs, and when it is taken. */
function renewalText(paid: Money, plan: Plan, day: string): string {
  const price = fullPrice(plan);
  if (Number.isNaN(price.amount)) return `${t('renewsOn')} ${day}`;
  const [now, next] = [paid, price].map((one) => leftToRight(moneyText(one)));
  if (paid.amount === 0 && price.amount > 0)
    return t('freeUntilThen', day, next, extractFrequency(plan).toLowerCase());
  return now === next ? t('renewsOnFor', day, next) : t('nowThenFrom', now, next, day);
}

/** What comes after the period that the member has paid for: the next payment, or the end. */
export function nextPayment(subscription?: Subscription | null): string {
  const { qvo_subscription_status_id: status, subscriptionPlan: plan, price_local } = subscription ?? {};
  const day = dayText(paidUntil(subscription));
  if (!plan || !day || STOPPED.includes(status)) return '';
  if (status === expired) return t('courseEnded', day);
  if (status === unsubscribe || !renews(plan)) return t('endsOnDay', day);
  // Of what was paid, only a free period tells anything of the next.
  return renewalText(Number(price_local ?? 1) === 0 ? money(0) : fullPrice(plan), plan, day);
}

/** The same of a plan before it is bought. The days that the member has left are added to it. */
export function paymentAfter(plan: Plan, member: Member | null = currentMember()): string {
  if (!renews(plan)) return t('paidOnce');
  const left = dayOf(member?.canAccessService ? paidUntil(member.subscription) : '');
  const start = left.isAfter(today()) ? left : today();
  const end = start.add(Number(plan.promotion?.number_of_days ?? plan.number_of_days), 'day');
  return renewalText(priceToday(plan), plan, dayText(isoDay(end)));
}
