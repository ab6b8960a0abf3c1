import { getMemberInfo } from '#/core/endpoints/account';
import type { Member } from '#/core/records/member';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { isPaid } from './isPaid';

type Charge = { planId?: number; before?: Member | null };

/** The last charge, while nobody has said how it ended. */
let unanswered: Charge | undefined;

/**
 * For a request that takes the money by itself. When its answer is lost the member's record is asked, and asked
 * again before the next try, so that a charge that went through is neither called failed nor made twice.
 */
export async function chargeOnce(
  planId: number | undefined,
  send: () => Promise<ApiResponse>,
): Promise<ApiResponse> {
  const member = currentMember();
  const earlier = unanswered;
  if (earlier && earlier.planId === planId && earlier.before?.userId === member?.userId) {
    const read = await getMemberInfo({});
    if (read.code !== 200) return read;
    unanswered = undefined;
    if (proves(read, earlier)) return { code: 200 };
  }

  const response = await send();
  if (response.code === 200 || isRefusal(response.code)) return response;
  const charge = { planId, before: member };
  if (proves(await getMemberInfo({}), charge)) return { code: 200 };
  unanswered = charge;
  return response;
}

const proves = (read: ApiResponse<Member>, { planId, before }: Charge): boolean =>
  isPaid(read, { planId, before, upgradeSubscription: before?.canAccessService ? 1 : 0 });
