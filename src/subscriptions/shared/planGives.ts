import type { Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { coversMedium } from './planRules';

type Plan = Partial<SubscriptionPlan>;

/** How many consultations a period has. Without a number there is no limit. */
const limitOf = (plan?: Plan): number => Number(plan?.number_of_consultations) || 0;

/** What a plan gives in each period: "1 medical consultation, by call only". */
export function planGives(plan: Plan): string {
  const limit = limitOf(plan);
  const consultations = limit ? counted('consultationsCounted', limit) : t('consultationsAsNeeded');
  if (!plan.conferenceTypes?.length) return consultations;
  if (!coversMedium(plan, 'Chat')) return t('byCallOnly', consultations);
  return plan.conferenceTypes.length === 1 ? t('byChatOnly', consultations) : consultations;
}

/** How much of the member's plan is left: "1 of 8 left". Empty where nobody knows. */
export function planLeft(subscription?: Subscription | null): string {
  const { subscriptionPlan: plan, number_of_consultations: used } = subscription ?? {};
  if (!plan) return '';
  const limit = limitOf(plan);
  if (!limit) return t('asManyAsNeeded');
  return used === undefined ? '' : t('leftOf', Math.max(0, limit - used), limit);
}
