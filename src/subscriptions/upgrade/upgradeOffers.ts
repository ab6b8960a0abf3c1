import type { PlanPaymentOption, Subscription, SubscriptionPlan } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { extractPlansList } from '../shared/plans/extractPlansList';
import { displayPackage } from '../shared/plans/packages';
import { CARD_PROCESSOR, isCardOption, isPlan } from '../shared/plans/planRules';

/** A running subscription is changed by card or wallet only. */
export const processorOptions = (plans?: SubscriptionPlan[]): PlanPaymentOption[] =>
  extractPlansList(plans).filter((option) => Number(option.payment_type_id) === CARD_PROCESSOR);

/** The options of one plan as the checkout takes them. A saved card pays the `minimum`, so that is no wallet. */
export const checkoutItem = (plans: PlanPaymentOption[]) => ({
  plans,
  minimum: plans.findLast(isCardOption) ?? plans[0],
});

export type RenewalOffers = { switchPlans: PlanPaymentOption[]; upgradePlans: PlanPaymentOption[] };

/** The present plan, and the plans of its duration that leave room for more consultations, the largest first. */
export function renewalOffers(
  plans: SubscriptionPlan[] | undefined,
  subscription?: Subscription | null,
): RenewalOffers {
  const present = subscription?.subscriptionPlan;
  const options = processorOptions(plans);
  const isPresent = (option: PlanPaymentOption) => isPlan(option, present?.qvo_subscription_plan_id);
  const allowance = (option: PlanPaymentOption) => Number(option.number_of_consultations);
  return {
    switchPlans: options.filter(isPresent),
    upgradePlans: options
      .filter(
        (option) => !isPresent(option) && Number(option.number_of_days) === Number(present?.number_of_days),
      )
      .filter((option) => allowance(option) > Number(subscription?.number_of_consultations))
      .sort((a, b) => allowance(b) - allowance(a)),
  };
}

/** What the package of a plan gives, or what every plan gives where it lists nothing. */
export function upgradeBenefits(option: PlanPaymentOption): string[] {
  const info = displayPackage(option);
  const own = (info?.packageAttributes ?? []).map(({ body }) => body).filter(Boolean);
  const { number_of_consultations: count } = option;
  const offered = t('number_of_offered_consultations', count);
  if (own.length > 0) return count && info?.show_consultation_number ? [...own, offered] : own;
  const last = count && option.packages?.[0]?.show_consultation_number ? offered : t('plan_attr_4');
  return [t('plan_attr_1'), t('plan_attr_2'), t('plan_attr_3'), last];
}
