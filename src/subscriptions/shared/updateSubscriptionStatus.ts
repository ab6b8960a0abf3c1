import { subscribeUser } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { noteChange } from '#/core/service/ledger';
import { hasAnswered } from '#/core/service/responses';
import { steadyNow } from '#/platform/steadyClock';

/** For what may have changed the subscription without a request that says so: the member is read again. */
export const updateSubscriptionStatus = () => noteChange(['member']);

/** The member may be read again before the server has put the gift away, or is back in reach. */
const ASK_AGAIN_AFTER = 15_000;

/** Who asked last, and when. */
let last: { memberId?: number; at: number } = { at: 0 };

/** Takes up a free subscription that waits for the member. What that changes is read by itself. */
export async function takeFreeSubscription({ member_id, pendingFreeSubscription }: Member): Promise<void> {
  const isSoon = last.memberId === member_id && steadyNow() < last.at + ASK_AGAIN_AFTER;
  if (!pendingFreeSubscription || isSoon) return;
  const own = { memberId: member_id, at: Number.POSITIVE_INFINITY };
  last = own;
  const { plan_id, payment_type_id, partner_id } = pendingFreeSubscription;
  const response = await subscribeUser({ plan_id, payment_type_id, partner_id });
  own.at = steadyNow();
  // Meanwhile the member is offered what costs money.
  if (!hasAnswered(response)) setTimeout(updateSubscriptionStatus, ASK_AGAIN_AFTER);
}
