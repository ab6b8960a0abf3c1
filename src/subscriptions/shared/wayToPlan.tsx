import { navigate } from '#/core/navigation';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { keepForPlan, removeAfterPlan } from '#/core/store/actions';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isHeldUp, isRenewedByCard } from './planRules';
import { QVSubscriptionSimpleActions } from './QVSubscriptionSimpleActions';

/**
 * For whoever needs a plan to go on. `next` waits until there is one, however long that takes: a bill may be paid
 * tomorrow. A question waits in the store by itself.
 */
export function showWayToPlan(next?: TargetRoute): void {
  if (next) Constants.store?.dispatch(keepForPlan(next));
  const subscription = currentMember()?.subscription;
  const isExpired = subscription?.qvo_subscription_status_id === SubscriptionStatus.expired;
  if (isExpired || isHeldUp(subscription) || isRenewedByCard(subscription))
    QVActionSheet.show({ customView: <QVSubscriptionSimpleActions popUpMode /> });
  else navigate('QVSubscriptionOverview');
}

/** Opens the screen that the member was on the way to. */
export function openAfterPlan(): void {
  const next = Constants.store?.getState().flow.afterPlan;
  Constants.store?.dispatch(removeAfterPlan());
  if (next) (navigate as (name: string, params?: object) => void)(next.name, next.params);
}
