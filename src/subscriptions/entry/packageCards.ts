import type { PlanPaymentOption, SubscriptionPackage, SubscriptionPlan } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { t } from '#/core/text/translate';
import { extractProviderInfo } from '../shared/paying/extractProviderInfo';
import { bySort, extractPlansList } from '../shared/plans/extractPlansList';
import { isShownPackage } from '../shared/plans/packages';
import { CARD_PROCESSOR, isCardOption, isPlan } from '../shared/plans/planRules';

export type PlanId = number | string | null | undefined;

/** Options by their number of days. Such keys come in ascending order, however they were added. */
type Durations = Record<number, PlanPaymentOption[]>;

export type PackageCard = {
  info: SubscriptionPackage;
  plans: Durations;
  /** The option that a link asked for, when it lies in this package. */
  defaultDuration?: PlanPaymentOption;
  /** The option that stands for the card, and that its button buys. */
  cardForcePlan?: PlanPaymentOption;
  sort?: number;
};

export type Catalogue = {
  cards: PackageCard[];
  /** What belongs to no package, and one option of it for each picture. */
  otherPlans: Durations;
  providers: PlanPaymentOption[];
  /** An option that leaves nothing to choose. */
  handOver?: PlanPaymentOption;
};

/** In these countries the packages say themselves what is listed, and at what price. */
export function isPlanConfigurationCountry(): boolean {
  const country = Constants.COUNTRY_CODE;
  return Boolean(country && Constants.PLANS_CONFIGURATION_COUNTRIES?.includes(country));
}

export function buildCatalogue(
  plans: SubscriptionPlan[],
  redirectPlanID: PlanId,
  isConfigured: boolean,
): Catalogue {
  const options = extractPlansList(plans);
  const packagesOf = (option: PlanPaymentOption) =>
    (option.packages ?? []).filter((one) => one && isShownPackage(one));
  const byPackage: Record<number, PackageCard> = {};

  for (const option of options) {
    const info = packagesOf(option).find((one) => !isConfigured || one.only_listing);
    if (!info) continue;
    const card = byPackage[info.qvo_package_id] ?? { info, plans: {} };
    byPackage[info.qvo_package_id] = card;
    addOption(card.plans, option);
    if (isPlan(option, redirectPlanID)) card.defaultDuration = option;
  }
  const cards = Object.values(byPackage).map(withForcePlan).sort(bySort);
  const others = options.filter((option) => packagesOf(option).length === 0);

  const isRedirectShown = cards.some((card) => card.defaultDuration);
  const redirect = isRedirectShown ? undefined : options.findLast((option) => isPlan(option, redirectPlanID));
  const gift =
    options.length === 1 ? options.find(({ key }) => key === 'free' || key === 'partner_coupon') : undefined;
  return {
    cards,
    otherPlans: others.reduce(addOption, {}),
    providers: oneOfEachPicture(others),
    handOver: redirect ?? gift,
  };
}

function addOption(durations: Durations, option: PlanPaymentOption): Durations {
  const days = Number(option.number_of_days) || 0;
  durations[days] = [...(durations[days] ?? []), option];
  return durations;
}

const byCard = (list: PlanPaymentOption[]) => list.some(isCardOption);

/**
 * The longest duration that a bank card pays decides, unless a link has named the plan: the package must show what will
 * be charged.
 */
function withForcePlan(card: PackageCard): PackageCard {
  const linkedId = card.defaultDuration?.qvo_subscription_plan_id;
  const durations = Object.values(card.plans).map((list) =>
    linkedId ? list.filter((option) => isPlan(option, linkedId)) : list,
  );
  const plan = (durations.some(byCard) ? durations.filter(byCard) : durations)
    .map(leadOption)
    .findLast((option) => Number(option?.number_of_days));
  return plan ? { ...card, cardForcePlan: plan, sort: plan.sort } : card;
}

const wholePart = (price: unknown) => Number.parseInt(String(price), 10) || 0;

/** The card's option, or else the dearest. */
function leadOption(list: PlanPaymentOption[]): PlanPaymentOption | undefined {
  const ofType = (id: number) => list.find((option) => Number(option.payment_type_id) === id);
  const [dearest] = [...list].sort((a, b) => wholePart(b.price_usd) - wholePart(a.price_usd));
  return ofType(CARD_PROCESSOR) ?? ofType(paymentMethodsIDs.credit_card) ?? dearest;
}

function oneOfEachPicture(options: PlanPaymentOption[]): PlanPaymentOption[] {
  const seen = new Set<unknown>();
  return options.filter((option) => {
    const icon = extractProviderInfo(option);
    const picture = icon.type === 'image' ? icon.source.uri : icon.source;
    if (seen.has(picture) || (icon.type === 'image' && icon.isAppleOrGooglePay)) return false;
    seen.add(picture);
    return true;
  });
}

export const firstDuration = (card: PackageCard): PlanPaymentOption[] => Object.values(card.plans)[0] ?? [];

export function benefitLines(card: PackageCard, isConfigured: boolean): string[] {
  const { packageAttributes, show_consultation_number } = card.info;
  if (!packageAttributes) return [];
  const lines = packageAttributes.map(({ body }) => body);
  const count = (card.cardForcePlan ?? firstDuration(card)[0])?.number_of_consultations;
  if (!count || (isConfigured && !show_consultation_number)) return lines;
  return [...lines, t('number_of_offered_consultations', count)];
}

/** What the checkout gets. It pays by the first card or wallet option, which is of the `minimum`'s plan. */
export function packageItem(card: PackageCard, isConfigured: boolean) {
  const all = Object.values(card.plans).flat();
  const chosen = firstDuration(card);
  // A duration that no bank card pays has no other way to be sold.
  const cardless = Object.values(card.plans).filter((one) => !byCard(one) && one !== chosen);
  const list = isConfigured && !card.info.show_duration ? all : [...chosen, ...cardless.flat()];
  const shown = card.cardForcePlan ?? card.defaultDuration;
  const isShown = (option: PlanPaymentOption) => isPlan(option, shown?.qvo_subscription_plan_id);
  // Card and wallet sell the plan that is shown, and no other under its price.
  const isOther = (option: PlanPaymentOption) =>
    !isShown(option) && !(shown && Number(option.payment_type_id) === CARD_PROCESSOR);
  const plans = [...all.filter(isShown), ...list.filter(isOther)];

  const cheaper = (best: PlanPaymentOption | undefined, option: PlanPaymentOption) =>
    wholePart(option.price_local) < wholePart(best?.price_local) ? option : best;
  const minimum = shown
    ? (plans.filter(isShown).find(isCardOption) ?? shown)
    : plans.filter(isCardOption).reduce(cheaper, plans[0]);
  return { plans, minimum };
}
