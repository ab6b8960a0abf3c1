import { getMemberInfo } from '#/core/endpoints/account';
import { isRefusal } from '#/core/service/responses';

const EXPAND = 'canAccessService,subscription.subscriptionPlan.paymentType,country ,myPhr';
const NO_TOKEN = 704;

/**
 * Reads the member when a payment page is over. Nothing when the server was not reached or broke down: the money
 * may be gone, so that is no failed payment.
 */
export async function readPayer() {
  const response = await getMemberInfo({ expand: EXPAND });
  const { code } = response;
  return code === 200 || code === NO_TOKEN || isRefusal(code) ? response : undefined;
}
