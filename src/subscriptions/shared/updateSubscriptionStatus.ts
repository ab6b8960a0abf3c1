import { subscribeUser } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { noteChange } from '#/core/service/ledger';

/** For what may have changed the subscription without a request that says so: the member is read again. */
export const updateSubscriptionStatus = () => noteChange(['member']);

/** The member may be read again before the server has put it away. */
let lastTaken = '';

/** Takes up a free subscription that waits for the member. What that changes is read by itself. */
export async function takeFreeSubscription({ member_id, pendingFreeSubscription }: Member): Promise<void> {
  const mark = JSON.stringify([member_id, pendingFreeSubscription]);
  if (!pendingFreeSubscription || mark === lastTaken) return;
  lastTaken = mark;
  const { plan_id, payment_type_id, partner_id } = pendingFreeSubscription;
  await subscribeUser({ plan_id, payment_type_id, partner_id });
}
