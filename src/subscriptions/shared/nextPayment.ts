import type { Member } from '#/core/records/member';
import { type Subscription, type SubscriptionPlan, SubscriptionStatus } from '#/core/records/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { serverNow } from '#/core/session/serverClock';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { isoDay, timeOfDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { endUnlessPaid } from '#/payments/shared/openBill';
import { dayText } from '#/ui/text/dayText';
import { beforeHour, leftToRight } from '#/ui/text/leftToRight';
import { extractFrequency } from './extractFrequency';
import { goesOn, isHeldUp, isTrial, isUsedUp, renews } from './planRules';
import { fullPrice, type Money, money, moneyText, priceToday } from './prices';

type Plan = Partial<SubscriptionPlan>;

/** Whoever has no card must first get to a shop. */
const DAYS_TO_PREPARE = 3;

const { expired, unsubscribe, blocked, limit_exceeded } = SubscriptionStatus;

/** The day until which the member has paid. Empty where nobody knows. */
export function paidUntil(subscription?: Subscription | null): string {
  const { next_payment_date, start_date, subscriptionPlan: plan } = subscription ?? {};
  const end = localMoment(next_payment_date);
  const last = end.isValid() ? end : localMoment(start_date).add(Number(plan?.number_of_days), 'day');
  return last.isValid() ? isoDay(last) : '';
}

const isOver = (subscription?: Subscription | null): boolean =>
  paidUntil(subscription) < isoDay() || localMoment(subscription?.next_payment_date).valueOf() < serverNow();

/** Until when a plan serves who cancels it. Nothing when it is used up, or when its bank is still to be asked for the renewal. */
export function keptUntil(member?: Member | null): string {
  return member?.canAccessService && !isOver(member.subscription) ? paidUntil(member.subscription) : '';
}

/** The end, with its hour once it is near: who leaves a question, or the cancelling, for that evening would come too late. */
function endText(subscription?: Subscription | null): string {
  const end = localMoment(subscription?.next_payment_date);
  const day = dayText(paidUntil(subscription));
  const isNear = end.isValid() && dayOf(paidUntil(subscription)).diff(today(), 'day') <= 1;
  return isNear ? listed([beforeHour(day), timeOfDay(end)]) : day;
}

export const sayKeptUntil = (member?: Member | null): string =>
  keptUntil(member) && endText(member?.subscription);

/** What a renewal costs, and when it is taken. */
function renewalText(paid: Money, plan: Plan, day: string): string {
  const price = fullPrice(plan);
  if (Number.isNaN(price.amount)) return `${t('renewsOn')} ${day}`;
  const [now, next] = [paid, price].map((one) => leftToRight(moneyText(one)));
  if (paid.amount === 0 && price.amount > 0)
    return t('freeThenFrom', day, next, extractFrequency(plan).toLowerCase());
  return now === next ? t('renewsOnFor', day, next) : t('nowThenFrom', now, next, day);
}

/** Whether nothing is paid by itself at the end. The next plan can be bought only then. */
export function isLastPeriod(subscription?: Subscription | null): boolean {
  const { qvo_subscription_status_id, subscriptionPlan, wasCancelled } = subscription ?? {};
  return (
    Boolean(wasCancelled) ||
    Number(qvo_subscription_status_id) === unsubscribe ||
    Boolean(subscriptionPlan && !renews(subscriptionPlan))
  );
}

/** What comes after the period that the member has paid for: the next payment, or the end. */
export function nextPayment(subscription?: Subscription | null): string {
  const { qvo_subscription_status_id: status, subscriptionPlan: plan } = subscription ?? {};
  const day = dayText(paidUntil(subscription));
  if (!plan || !day || isHeldUp(subscription) || status === blocked) return '';
  const daysLeft = dayOf(paidUntil(subscription)).diff(today(), 'day');
  const ended = isOver(subscription) ? t('courseEnded', day) : '';
  // Whoever pays for it, such as an employer, may have stopped it early, and nobody tells the day.
  if (status === expired) return ended;
  const owed = endUnlessPaid(subscription);
  if (owed) return owed;
  if (isLastPeriod(subscription)) {
    if (ended) return ended;
    // With nothing left, the next plan can be bought at once.
    const isSoon = daysLeft <= DAYS_TO_PREPARE && !isUsedUp(subscription);
    return t(isSoon ? 'endsSoonOnDay' : 'endsOnDay', endText(subscription));
  }
  // Nobody has told yet whether the card has paid. And a plan that is used up no longer tells whether it was cancelled.
  if (daysLeft < 0 || (status === limit_exceeded && !subscription?.canUnsubscribe)) return '';
  const price = fullPrice(plan);
  // Whoever can wait until then need not buy a second plan. "Free now" would be taken for that one.
  if (isUsedUp(subscription) && !Number.isNaN(price.amount))
    return t('renewsWithConsultations', endText(subscription), leftToRight(moneyText(price)));
  // Of what was paid, only a free period tells anything of the next.
  return renewalText(isTrial(subscription) ? money(0) : price, plan, endText(subscription));
}

/** For who is offered a plan and has one with nothing left: else they take it for lost, or pay a second one unawares. */
export function sayUsedUp(subscription?: Subscription | null): string {
  if (!isUsedUp(subscription)) return '';
  const next = nextPayment(subscription) || (goesOn(subscription) && t('planGoesOnTitle'));
  return [t('medicalConsHaveReachedLimit'), next].filter(Boolean).join('\n');
}

/** The day from which the next plan counts: the days that the member has left, and has paid, are added to it. */
function startOfNext() {
  const member = currentMember();
  const isPaid = member?.canAccessService && !endUnlessPaid(member.subscription);
  const left = dayOf(isPaid ? paidUntil(member.subscription) : '');
  return left.isAfter(today()) ? left : today();
}

export const hasDaysLeft = (): boolean => startOfNext().isAfter(today());

/** The same of a plan before it is bought. */
export function paymentAfter(plan: Plan): string {
  if (!renews(plan)) return t('paidOnce');
  const end = startOfNext().add(Number(plan.promotion?.number_of_days ?? plan.number_of_days), 'day');
  return renewalText(priceToday(plan), plan, dayText(isoDay(end)));
}
