import { trackEvent } from '#/core/analytics';
import {
  customerPlaceOrder,
  getDrugDeliveryProviderInfo,
  orderHistory,
  submitDrugOrder,
} from '#/core/endpoints';
import { type Outcome, once } from '#/core/endpoints/once';
import { navigate } from '#/core/navigation';
import { encodeText } from '#/core/service/queryText';
import { isRefusal } from '#/core/service/responses';
import { addressOf } from '#/core/service/serviceClient';
import { getStoreToken, sessionNumber } from '#/core/session/secureStore';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { linesInCart, replyOf, showStoreRefusal } from '#/store/cart/cartActions';
import { knownPosition, positionTexts } from '#/store/orders/position';
import { deliversTo } from '#/store/orders/servedCities';
import { beginNextCart } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { CheckoutParams } from './checkoutParams';
import { type Bill, storeAddress } from './readTotals';
import { hasLeftPayment } from './unpaidOrder';

const SIGNED_OUT = 704;
const FORCED_LOGIN = 'customer/login/force';

/** An order that the server has taken. With a `paymentPage`, it is still to be paid there. */
export type Placed = { paymentPage?: string };

/** It outlives the checkout, which a member may leave and open again while the answer is awaited. */
export const isOrderOnItsWay = tinyStore(false);

/** Places one order at a time. Whoever has signed in meanwhile is not shown it. */
export async function placeAlone(place: () => Promise<Placed | undefined>): Promise<Placed | undefined> {
  if (isOrderOnItsWay.get()) return undefined;
  const session = sessionNumber();
  isOrderOnItsWay.set(true);
  const placed = await place().finally(() => isOrderOnItsWay.set(false));
  return session === sessionNumber() ? placed : undefined;
}

/** Places a prescription's order. Nothing when that failed, which the member has then been told. */
export async function confirmOrder(
  { consultation_id, addressId }: CheckoutParams,
  method: string,
  { segments }: Bill,
): Promise<Placed | undefined> {
  if (hasLeftPayment(consultation_id)) return void showUnconfirmed({ code: 504 });
  const { visit_date, timeForVisit } = Constants.userDataForLabOrder ?? {};
  const reply = await submitDrugOrder({
    consultation_id,
    address_id: addressId,
    payment_method_code: method,
    bill: [segments, visit_date, timeForVisit],
  });
  const isPlaced = reply.code === 200;

  trackEvent('Order Confirmed', {
    page: 'Order details Page',
    consultation_id,
    Platform: device.os,
    status: isPlaced ? 'success' : 'failed',
    addEventForStreamEngine: true,
  });
  trackEvent('Payment Method Submitted', {
    Source: 'ConfirmOrderPage',
    Platform: device.os,
    // Spelt as the reports know it.
    ...(isPlaced
      ? { Status: 'Suceessed', ConsultationId: consultation_id, ChosenPaymentMethod: method }
      : { Status: 'Failed' }),
  });

  if (isPlaced) {
    Constants.labsAndDrugsOrderLongLat = null;
    return { paymentPage: reply.data?.redirect_url };
  }
  if (isRefusal(reply.code)) showAllResponseMessage(reply);
  else showUnconfirmed(reply);
  return undefined;
}

const placeCart = once(
  // By its lines, which the server has, one cart is told from the next.
  async ({ lines, ...order }: { lines: number[] }) => {
    const answer = await asCustomer(() => customerPlaceOrder(order));
    // The store answers with the order's bare id. Anything else may come from a gateway that never reached it.
    return replyOf<unknown>(answer, Number(answer) > 0);
  },
  () => orderHistory({}),
  ([placed]) => placed?.entity_id,
  { name: 'placeCart', idOf: (order) => order.entity_id },
);

/** The same for the store's cart, paid on delivery. */
export async function confirmEcommerceOrder(
  { mapData }: CheckoutParams,
  method: string,
): Promise<Placed | undefined> {
  const lines = linesInCart().map(({ item_id }) => item_id);
  const reply = await placeCart({
    paymentMethod: { method },
    billing_address: storeAddress(mapData),
    lines,
  });
  if ('data' in reply && isRefusal(reply.code)) return void showStoreRefusal(Object(reply.data));
  // Also where the outcome is unknown: the order may have arrived.
  beginNextCart();
  // With an empty cart, the order that is asked for is the one that has emptied it.
  const isPlaced = reply.code === 200 || ('earlier' in reply && lines.length === 0);
  return isPlaced ? {} : void showUnconfirmed(reply);
}

/**
 * Whether the store delivers there: without a pin, the city decides. Nothing where that could not be found out, which
 * the member has then been told.
 */
export async function isWithinReach({ mapData }: CheckoutParams): Promise<boolean | undefined> {
  if (!mapData || !deliversTo(mapData.city)) return false;
  const position = positionTexts(mapData);
  if (!knownPosition(position)) return true;
  const range = await getDrugDeliveryProviderInfo(position);
  if (range.code === 200) return Boolean(range.data?.in_range);
  showAllResponseMessage(range);
  return undefined;
}

/** Signs the member in on the store's own site, where the cart is ordered and paid. */
export async function storePaymentPage(method = ''): Promise<string> {
  const token = (await getStoreToken()) ?? '';
  const page = Constants.ProductionMode
    ? await addressOf({ server: 'magento', link: FORCED_LOGIN })
    : `${deployment.stagingStoreSite}/sa-ar/${FORCED_LOGIN}`;
  return `${page}?token=${encodeText(token)}&selected_payment_method=${encodeText(method)}`;
}

/** The order, or one before it, may have arrived, so the member should look before ordering again. */
function showUnconfirmed(reply: Outcome<unknown>): void {
  if (reply.code === SIGNED_OUT) return;
  // The usual words for a failure ask for another try.
  const body = 'earlier' in reply ? reply.message : t('orderNotConfirmed');
  askFirst({ title: t('WeApologize'), body, yes: t('myOrder'), no: t('close') }, () => navigate('QVMyOrder'));
}
