import { navigate } from '#/core/navigation';
import type { LabVisit } from '#/core/records/orders';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import type { CheckoutParams, UnpaidOrder } from './checkoutParams';

const pageOf = (consultation_id?: number) => `orderPayment/${consultation_id ?? ''}`;

let kept: { checkout: CheckoutParams; visit?: LabVisit | null } | undefined;

/** A prescription's order that is placed, and still to be paid on its page. Its cart is gone, so no other can be made. */
export function keepUnpaid(checkout: CheckoutParams, unpaid: UnpaidOrder): void {
  kept = { checkout: { ...checkout, unpaid }, visit: Constants.userDataForLabOrder };
  Constants.store?.dispatch(keepDraft({ key: pageOf(checkout.consultation_id), content: {} }));
}

/** Its payment page has said how it ended. */
export function endPayment(consultation_id?: number): void {
  Constants.store?.dispatch(removeDraft(pageOf(consultation_id)));
}

/**
 * Whether the page of an order for this consultation was left in the middle, by a restart too. It may have been paid, which
 * the member has to know once before they place another.
 */
export function hasLeftPayment(consultation_id?: number): boolean {
  const state = Constants.store?.getState();
  if (!state || !draftIn(state, pageOf(consultation_id))) return false;
  endPayment(consultation_id);
  return true;
}

const isOf = (consultation_id?: number) => kept?.checkout.consultation_id === consultation_id;

export function forgetUnpaid(consultation_id?: number): void {
  if (isOf(consultation_id)) kept = undefined;
}
atLogout(() => {
  kept = undefined;
});

/** Whoever has left the payment page and goes on from an earlier step comes back to the same order, if there is one. */
export function returnToUnpaid(consultation_id?: number): boolean {
  if (!kept || !isOf(consultation_id)) return false;
  Constants.userDataForLabOrder = kept.visit;
  navigate('QVConfirmOrder', kept.checkout);
  return true;
}
