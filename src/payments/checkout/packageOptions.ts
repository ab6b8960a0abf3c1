import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { isCardOption, isPlan } from '#/subscriptions/shared/planRules';

/** A package's plans, and the one whose price the member has seen. */
export type PackageOffer = { plans?: PlanPaymentOption[]; minimum?: PlanPaymentOption; key?: string };

const APPLE_PAY = 'credit_card_checkout_3';
const GOOGLE_PAY = 'credit_card_checkout_2';

const isWallet = ({ key }: PlanPaymentOption) => key === APPLE_PAY || key === GOOGLE_PAY;

/** Each platform's wallet option: that of the plan whose price was shown, or else the last. */
export function checkAppleAndGooglePay({ plans = [], minimum }: PackageOffer) {
  const wallets = plans.filter(isWallet);
  const shown = wallets.findIndex(
    (one) => one.qvo_subscription_plan_id === minimum?.qvo_subscription_plan_id,
  );
  const walked = shown < 0 ? wallets : wallets.slice(0, shown + 1);
  return {
    ios: walked.findLast(({ key }) => key === APPLE_PAY),
    android: walked.findLast(({ key }) => key === GOOGLE_PAY),
  };
}

/** The card option, which a link may have chosen, and all that is neither card nor wallet. */
export function checkProviders({ plans = [] }: PackageOffer, detectedRedirectPlan?: number | string | null) {
  const cards = plans.filter(isCardOption);
  const linked = cards.find((one) => isPlan(one, detectedRedirectPlan));
  return { card: linked ?? cards[0], others: plans.filter((one) => !isCardOption(one) && !isWallet(one)) };
}
