import { navigate } from '#/core/navigation';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { keepForPlan, removeAfterPlan } from '#/core/store/actions';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isRenewedByCard } from './plans/planRules';
import { QVSubscriptionSimpleActions } from './QVSubscriptionSimpleActions';

const { expired, suspended, unpaid } = SubscriptionStatus;

/**
 * For whoever needs a plan to go on. `next` waits until there is one, however long that takes: a bill may be paid
 * tomorrow. A question waits in the store by itself.
 */
export function showWayToPlan(next?: TargetRoute): void {
  if (next) Constants.store?.dispatch(keepForPlan(next));
  const subscription = currentMember()?.subscription;
  const status = Number(subscription?.qvo_subscription_status_id);
  const hasNotice = [expired, suspended, unpaid].some((one) => one === status);
  if (hasNotice || isRenewedByCard(subscription)) showSubscriptionPopup();
  else navigate('QVSubscriptionOverview');
}

/** Opens the screen that the member was on the way to. */
export function openAfterPlan(): void {
  const next = Constants.store?.getState().flow.afterPlan;
  Constants.store?.dispatch(removeAfterPlan());
  if (next) (navigate as (name: string, params?: object) => void)(next.name, next.params);
}

function showSubscriptionPopup(): void {
  const updateCard = () => {
    QVActionSheet.hide();
    navigate('QVCreditCardPayment', { updatePaymentInfo: true });
  };
  QVActionSheet.show({ customView: <QVSubscriptionSimpleActions popUpMode onRequestUpdate={updateCard} /> });
}
