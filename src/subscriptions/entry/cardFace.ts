import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { extractFrequency } from '../shared/extractFrequency';
import { discountedPrice, priceToPay } from '../shared/prices';
import type { PackageCard } from './packageCards';

const MOST_TABS = 3;

type CardFace = {
  /** The trial's message, or else the one duration. Without it the member chooses among `tabs`. */
  pill?: string;
  tabs: PlanPaymentOption[][];
  price: string;
  oldPrice?: string;
  /** What is paid once a free trial has ended. */
  afterTrial?: string;
};

/** What a card says of the option that it stands for. */
export function cardFace(
  card: PackageCard,
  option: PlanPaymentOption,
  isConfigured: boolean,
  hasCoupon: boolean,
): CardFace {
  const { info, defaultDuration } = card;
  const { promotion } = option;
  const followsPackage = isConfigured && !defaultDuration && !hasCoupon;
  const usesPackagePrice = followsPackage && Boolean(info.price);
  const amount = card.cardForcePrice || (usesPackagePrice ? info.price : priceToPay(option));
  const country = Constants.COUNTRY_CODE ?? '';
  const ownCurrency = usesPackagePrice && t(country) !== country ? t(country) : undefined;
  const currency = ownCurrency ?? option.currency ?? '';
  const duration =
    card.cardForceDuration || (followsPackage && !info.show_duration ? t('plansDurationLabel') : undefined);
  const linkedDays = Number(defaultDuration?.number_of_days);
  const isStruck = isConfigured && !info.price && discountedPrice(option) !== undefined;
  const fullPrice = Number.parseFloat(option.printablePrice ?? String(option.price_local));

  return {
    pill: promotion?.message || duration,
    tabs: linkedDays ? [card.plans[linkedDays] ?? []] : Object.values(card.plans).slice(0, MOST_TABS),
    price: `${promotion ? '0.0' : amount} ${currency}`,
    oldPrice: isStruck ? `${fullPrice} ${option.currency ?? ''}` : undefined,
    afterTrial: promotion
      ? t('cardBottomPromotionDescription', amount, currency, duration ?? extractFrequency(option))
      : undefined,
  };
}
