import type { Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { coversMedium, limitOf } from './planRules';

type Plan = Partial<SubscriptionPlan>;

/** What a plan gives in each period, by the ways that are open where its buyer is: "1 medical consultation, by call only". */
export function planGives(plan: Plan): string {
  const limit = limitOf(plan);
  const consultations = limit ? counted('consultationsCounted', limit) : t('consultationsAsNeeded');
  const open = Constants.store?.getState().consultationInfo.serviceMediums;
  const byCall = open?.gsm && coversMedium(plan, 'gsm');
  const byChat = open?.chat && coversMedium(plan, 'chat');
  if (Boolean(byCall) === Boolean(byChat)) return consultations;
  return t(byCall ? 'byCallOnly' : 'byChatOnly', consultations);
}

/** How much of the member's plan is left: "1 of 8 left". Empty where nobody knows. */
export function planLeft(subscription?: Subscription | null): string {
  const { subscriptionPlan: plan, number_of_consultations: used } = subscription ?? {};
  if (!plan) return '';
  const limit = limitOf(plan);
  if (!limit) return t('asManyAsNeeded');
  return used === undefined ? '' : t('leftOf', Math.max(0, limit - used), limit);
}

/** The same as a line of its own: "Consultations: 1 of 8 left". */
export function sayPlanLeft(subscription?: Subscription | null): string {
  const left = planLeft(subscription);
  return left && `${t('consultationsTab')}: ${left}`;
}
