import { navigate } from '#/core/navigation';
import type { LabVisit } from '#/core/records/orders';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import type { CheckoutParams, UnpaidOrder } from './checkoutParams';

let kept: { checkout: CheckoutParams; visit?: LabVisit | null } | undefined;

/** A prescription's order that is placed, and still to be paid on its page. Its cart is gone, so no other can be made. */
export function keepUnpaid(checkout: CheckoutParams, unpaid: UnpaidOrder): void {
  kept = { checkout: { ...checkout, unpaid }, visit: Constants.userDataForLabOrder };
}

export function forgetUnpaid(): void {
  kept = undefined;
}
atLogout(forgetUnpaid);

/** Whoever has left the payment page and goes on from an earlier step comes back to the same order, if there is one. */
export function returnToUnpaid(): boolean {
  if (!kept) return false;
  Constants.userDataForLabOrder = kept.visit;
  navigate('QVConfirmOrder', kept.checkout);
  return true;
}
