/*
 * Sorts the member's subscription status into three outcomes: go on, a sheet with the
 * subscription's actions, or an alert. The check returns at once and does not wait for what the
 * member does in either overlay.
 */
import { navigate } from '#/core/navigation';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { QVSubscriptionSimpleActions } from '#/subscriptions/shared/QVSubscriptionSimpleActions';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';

const ACTIVE_OR_RUNNING_OUT = [1, 3];
const EXPIRED_SUSPENDED_OR_UNPAID = [2, 4, 5];
const LIMIT_EXCEEDED = 6;
const CARD_CHECKOUT = 11;

/** Whether the member's subscription allows a follow-up. Where it doesn't, the member is told. */
export function checkSubscription(): boolean {
  const subscription = currentMember()?.subscription;
  // Without a subscription this is NaN, which matches no list and so ends in the alert.
  const status = Number(subscription?.qvo_subscription_status_id);
  if (ACTIVE_OR_RUNNING_OUT.includes(status)) return true;

  // Status 6 with `canRenew` and payment type 11 opens the sheet; with another payment type it
  // gets the alert.
  const isRenewable =
    status === LIMIT_EXCEEDED &&
    subscription?.canRenew &&
    subscription.subscriptionPlan?.paymentType?.payment_type_id === CARD_CHECKOUT;
  if (isRenewable || EXPIRED_SUSPENDED_OR_UNPAID.includes(status)) showSubscriptionPopup();
  else QVAlert.show({ title: t('notHandledSubscriptionStatus') });
  return false;
}

/**
 * The sheet is hidden before the card screen opens, so that it does not stay on top.
 */
export function showSubscriptionPopup(): void {
  const updateCard = () => {
    QVActionSheet.hide();
    navigate('QVCreditCardPayment', { updatePaymentInfo: true });
  };
  QVActionSheet.show({ customView: <QVSubscriptionSimpleActions popUpMode onRequestUpdate={updateCard} /> });
}
