import { orderHistory } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { LabVisit, Order } from '#/core/records/orders';
import type { RouteParams } from '#/core/routes';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { localMoment } from '#/core/utils/moments';
import { isOnItsWay } from '#/store/orders/wording';
import type { CheckoutParams, UnpaidOrder } from './checkoutParams';

const pageOf = (consultation_id?: number) => `orderPayment/${consultation_id ?? ''}`;

/** No answer to an order names it. So it is known by its time. */
const ANSWERED_WITHIN = 5 * 60_000;

type PaymentPage = RouteParams['QV3DSecurePaymentVC'];
type Left = { page?: PaymentPage; placedAt?: number; isTold?: boolean };

let kept: { checkout: CheckoutParams; visit?: LabVisit | null } | undefined;

/** A prescription's order that is placed, and still to be paid on its page. Its cart is gone, so no other can be made. */
export function keepUnpaid(checkout: CheckoutParams, unpaid: UnpaidOrder, page?: PaymentPage): void {
  kept = { checkout: { ...checkout, unpaid }, visit: Constants.userDataForLabOrder };
  const content: Left = { page, placedAt: unpaid.placed.placedAt };
  Constants.store?.dispatch(keepDraft({ key: pageOf(checkout.consultation_id), content }));
}

const isPlacedAt = ({ created_at }: Order, placedAt = 0) =>
  Math.abs(localMoment(created_at).diff(placedAt)) < ANSWERED_WITHIN;

/** Its page may have hung after the money was taken. */
export async function isOrderPaid({ placedAt }: UnpaidOrder['placed']): Promise<boolean> {
  const { data = [] } = await orderHistory({});
  const orders = data.filter((order) => isPlacedAt(order, placedAt));
  return orders.length > 0 && orders.every(isOnItsWay);
}

/** Where an order that waits for its payment is paid. Only the phone that has placed it knows. */
export function paymentPageOf(order: Order): PaymentPage | undefined {
  const state = Constants.store?.getState();
  if (!state || order.status !== 'pending_payment') return undefined;
  return Object.keys(state.drafts)
    .filter((key) => key.startsWith(pageOf()))
    .map((key) => draftIn(state, key) as Left | undefined)
    .find((left) => isPlacedAt(order, left?.placedAt))?.page;
}

/** Its payment page has said how it ended. What was refused there can still be paid there, as the member knows. */
export function endPayment(consultation_id: number | undefined, isPaid: boolean): void {
  if (isPaid) Constants.store?.dispatch(removeDraft(pageOf(consultation_id)));
  else hasLeftPayment(consultation_id);
}

/**
 * Whether the page of an order for this consultation was left in the middle, by a restart too. It may have been paid, which
 * the member has to know once before they place another.
 */
export function hasLeftPayment(consultation_id?: number): boolean {
  const state = Constants.store?.getState();
  const key = pageOf(consultation_id);
  const left = state && (draftIn(state, key) as Left | undefined);
  if (!left || left.isTold) return false;
  Constants.store?.dispatch(keepDraft({ key, content: { ...left, isTold: true } }));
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
