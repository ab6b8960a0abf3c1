/*
 * Works out the texts of a package card from the card, the option that stands for it and two
 * flags. Amount, currency and duration are settled first, each with its own order of fallbacks,
 * and the texts are put together from them at the end.
 */
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { frequencyType } from '#/core/utils/dates';
import { extractFrequency } from '../shared/extractFrequency';
import { discountedPrice, priceToPay } from '../shared/prices';
import type { PackageCard } from './packageCards';

type CardFace = {
  /** The trial's message, or else how long the plan lasts. */
  pill: string;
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
  const { info, defaultDuration, cardForcePlan } = card;
  const { promotion } = option;
  const followsPackage = isConfigured && !defaultDuration && !hasCoupon;
  const usesPackagePrice = followsPackage && Boolean(info.price);
  const amount =
    (cardForcePlan && priceToPay(cardForcePlan)) || (usesPackagePrice ? info.price : priceToPay(option));
  const country = Constants.COUNTRY_CODE ?? '';
  // A lookup that gives the country code back unchanged has found no currency name, so the
  // option's own currency serves.
  const ownCurrency = usesPackagePrice && t(country) !== country ? t(country) : undefined;
  const currency = ownCurrency ?? option.currency ?? '';
  const ownDuration =
    followsPackage && !info.show_duration ? t('plansDurationLabel') : extractFrequency(option);
  const duration = cardForcePlan ? t(frequencyType(cardForcePlan.number_of_days)) : ownDuration;
  const isStruck = isConfigured && !info.price && discountedPrice(option) !== undefined;
  // parseFloat keeps only the leading number: "9.00 JOD" becomes 9.
  const fullPrice = Number.parseFloat(option.printablePrice ?? String(option.price_local));

  // With a promotion, an amount of 9 and the currency JOD, price reads "0.0 JOD" and the 9 appears
  // in afterTrial.
  return {
    pill: promotion?.message || duration,
    price: `${promotion ? '0.0' : amount} ${currency}`,
    oldPrice: isStruck ? `${fullPrice} ${option.currency ?? ''}` : undefined,
    afterTrial: promotion ? t('cardBottomPromotionDescription', amount, currency, duration) : undefined,
  };
}
