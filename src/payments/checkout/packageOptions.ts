import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { isCardOption } from '#/subscriptions/shared/plans/planRules';

/** A package's ways to pay. Its cards and wallets all buy the plan whose price the member has seen, the `minimum`. */
export type PackageOffer = { plans?: PlanPaymentOption[]; minimum?: PlanPaymentOption };

const APPLE_PAY = 'credit_card_checkout_3';
const GOOGLE_PAY = 'credit_card_checkout_2';

/** Each platform's wallet option. */
export const checkAppleAndGooglePay = ({ plans = [] }: PackageOffer) => ({
  ios: plans.find(({ key }) => key === APPLE_PAY),
  android: plans.find(({ key }) => key === GOOGLE_PAY),
});

/** The card option, and all that is neither card nor wallet. */
export function checkProviders({ plans = [] }: PackageOffer) {
  const isOther = (option: PlanPaymentOption) =>
    !isCardOption(option) && option.key !== APPLE_PAY && option.key !== GOOGLE_PAY;
  return { card: plans.find(isCardOption), others: plans.filter(isOther) };
}
