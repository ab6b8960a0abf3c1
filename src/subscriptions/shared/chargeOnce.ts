import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { sessionNumber } from '#/core/session/secureStore';
import { earlierPayment, rememberPayment } from './earlierPayment';

/** Nobody is told anything of this. */
const SIGNED_OUT = { code: 704 };

/**
 * For a request that takes the money by itself. When its answer is lost the member's record is asked, and asked
 * again before the next try, so that a charge that went through is neither called failed nor made twice.
 */
export async function chargeOnce(
  planId: number | undefined,
  send: () => Promise<ApiResponse>,
): Promise<ApiResponse> {
  const before = currentMember();
  const session = sessionNumber();
  const earlier = await earlierPayment(Boolean(before?.canAccessService));
  if (session !== sessionNumber()) return SIGNED_OUT;
  if (earlier) return earlier;

  const response = await send();
  if (session !== sessionNumber()) return SIGNED_OUT;
  if (response.code === 200 || isRefusal(response.code)) return response;
  rememberPayment(planId, before);
  return (await earlierPayment())?.code === 200 ? { code: 200 } : response;
}
