import { whenFree } from '#/consultation/shared/whenFree';
import { subscribeUser } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { noteChange } from '#/core/service/ledger';
import { hasAnswered } from '#/core/service/responses';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { steadyNow } from '#/platform/steadyClock';
import { mayPlanGoOn } from './mayPlanGoOn';
import { goesOn } from './planRules';
import { fullPrice } from './prices';

/** For what may have changed the subscription without a request that says so: the member is read again. */
export const updateSubscriptionStatus = () => noteChange(['member']);

/** The member may be read again before the server has put the gift away, or is back in reach. */
const ASK_AGAIN_AFTER = 15_000;

/** Who asked last, beside which plan, and when. */
let last = { by: '', at: 0 };

/** Takes up a free subscription that waits for the member. What that changes is read by itself. */
export async function takeFreeSubscription(member: Member): Promise<void> {
  const { member_id, pendingFreeSubscription, subscription } = member;
  const isPaying = goesOn(subscription) && fullPrice(subscription?.subscriptionPlan ?? {}).amount !== 0;
  const by = `${member_id} ${isPaying}`;
  if (!pendingFreeSubscription || (last.by === by && steadyNow() < last.at + ASK_AGAIN_AFTER)) return;
  const own = { by, at: Number.POSITIVE_INFINITY };
  last = own;
  if (isPaying) {
    // They would go on paying, or begin to after a free trial, without seeing for what.
    const isFree = await whenFree(rememberMember());
    if (!isFree || !(await mayPlanGoOn(t('freePlanWaits'), t('startFreePlan')))) return;
  }
  const { plan_id, payment_type_id, partner_id } = pendingFreeSubscription;
  const response = await subscribeUser({ plan_id, payment_type_id, partner_id });
  own.at = steadyNow();
  // Meanwhile the member is offered what costs money.
  if (!hasAnswered(response)) setTimeout(updateSubscriptionStatus, ASK_AGAIN_AFTER);
}
