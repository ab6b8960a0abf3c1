import { cleverTapProfileSet, sendAdjustEvent, trackEvent } from '#/core/analytics';
import { countryCode } from '#/core/countries/countries';
import type { Member } from '#/core/records/member';
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { isRefusal } from '#/core/service/responses';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { memberBefore } from '../shared/paying/earlierPayment';
import { isPaid } from '../shared/paying/isPaid';
import { coversMedium } from '../shared/plans/planRules';

/** What the screen that took the payment knows of it. */
export type Claim = {
  isSuccess?: boolean;
  /** Nobody has said no, so a payment that doesn't show may still be on its way. */
  isUnconfirmed?: boolean;
  methodType?: string | null;
  upgradeSubscription?: 0 | 1;
  /** The plan that was bought. */
  planId?: number;
  /** A card was to replace the member's own, and was refused: the access that they still have proves no payment. */
  updatePaymentInfo?: boolean;
};

export type Verdict = {
  state: 'paid' | 'failed' | 'unknown';
  /** What the member has now, once that is known. */
  subscription?: Member['subscription'];
  /** What the new plan offers, when the medium of the consultation in progress is not among it. */
  mediumOptions?: SubscriptionPlan['conferenceTypes'];
};

/** Reads the member afresh, which may turn a failure into a success, but never the other way. */
export async function checkPurchase(claim: Claim, errorText: string): Promise<Verdict> {
  const before = memberBefore();
  const medium = Constants.store?.getState().consultation?.medium;
  const response = await readMember();
  const member = response.code === 200 ? response.data : undefined;
  const isConfirmed = !claim.updatePaymentInfo && isPaid(response, { ...claim, before });
  // A connection can break after the money was taken.
  const isOpen = claim.isUnconfirmed || (!member && !isRefusal(response.code));
  if (isOpen && !isConfirmed && !claim.isSuccess && !errorText) return { state: 'unknown' };

  if (isConfirmed && member) reportSuccess(claim, member);
  else reportFailure(claim, errorText);

  if (!isConfirmed) return { state: claim.isSuccess ? 'paid' : 'failed' };
  const plan = member?.subscription?.subscriptionPlan;
  return {
    state: 'paid',
    subscription: member?.subscription,
    mediumOptions: medium && !coversMedium(plan, medium) ? plan?.conferenceTypes : undefined,
  };
}

function reportCharge({ methodType }: Claim, outcome: object): void {
  for (const name of ['Payment Method Submitted', 'Account Charged']) {
    trackEvent(name, { 'Payment Method Name': methodType, ...outcome });
  }
}

function reportFailure(claim: Claim, errorMsg: string): void {
  reportCharge(claim, { Status: 'Failed' });
  if (errorMsg) trackEvent('Account Charged Error', { errorMsg });
}

async function reportSuccess(claim: Claim, { subscription, canAccessService }: Member): Promise<void> {
  cleverTapProfileSet({
    planType: subscription?.subscriptionPlan?.name,
    mob_qvo_subscription_status_id: subscription?.qvo_subscription_status_id,
    mob_can_access_service: canAccessService,
  });
  reportCharge(claim, { Status: 'Succeed', 'Plan ID': subscription?.qvo_subscription_plan_id });
  sendAdjustEvent(Constants.ADJUST_SUBSCRIPTION(), { countryCode: await countryCode() });
}
