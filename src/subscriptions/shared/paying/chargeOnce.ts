import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { beginPayment, earlierPayment, expectPayment } from './earlierPayment';

/**
 * For a request that takes the money by itself. When its answer is lost the member's record is asked, and asked
 * again before the next try, which has to wait a while: a charge that went through is neither called failed nor made
 * twice.
 */
export async function chargeOnce<Data>(
  planId: number | undefined,
  send: () => Promise<ApiResponse<Data>>,
  isRenewal = false,
): Promise<ApiResponse<Data>> {
  const before = currentMember();
  const earlier = await earlierPayment(isRenewal && Boolean(before?.canAccessService));
  if (earlier) return earlier;

  const endPayment = beginPayment(planId, before);
  const response = await send();
  if (hasAnswered(response)) {
    endPayment();
    return response;
  }
  expectPayment();
  return (await earlierPayment()) ?? response;
}
