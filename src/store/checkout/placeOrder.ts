import { trackEvent } from '#/core/analytics';
import { customerPlaceOrder, submitDrugOrder } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { StoreRefusal } from '#/core/records/store';
import { encodeText } from '#/core/service/queryText';
import { isRefusal } from '#/core/service/responses';
import { addressOf } from '#/core/service/serviceClient';
import { getStoreToken, sessionNumber } from '#/core/session/secureStore';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { showStoreRefusal } from '#/store/cart/cartActions';
import { updateCart } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { CheckoutParams } from './checkoutParams';
import { storeAddress } from './readTotals';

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
): Promise<Placed | undefined> {
  const reply = await submitDrugOrder({
    consultation_id,
    address_id: addressId,
    payment_method_code: method,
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
  else showUnconfirmed(reply.code);
  return undefined;
}

/** The same for the store's cart, paid on delivery. */
export async function confirmEcommerceOrder(
  { mapData }: CheckoutParams,
  method: string,
): Promise<Placed | undefined> {
  const answer = await asCustomer(() =>
    customerPlaceOrder({ paymentMethod: { method }, billing_address: storeAddress(mapData) }),
  );
  const { code, message } = Object(answer) as StoreRefusal;
  if (message && !code) return void showStoreRefusal(answer as StoreRefusal);
  // Also where the outcome is unknown: an order that has arrived has emptied the cart.
  updateCart(0, null, true);
  // The store answers with the order's bare id. Anything else may come from a gateway that never reached it.
  if (Number(answer) > 0) return {};
  return void showUnconfirmed(code);
}

/** Signs the member in on the store's own site, where the cart is ordered and paid. */
export async function storePaymentPage(method = ''): Promise<string> {
  const token = (await getStoreToken()) ?? '';
  const page = Constants.ProductionMode
    ? await addressOf({ server: 'magento', link: FORCED_LOGIN })
    : `${deployment.stagingStoreSite}/sa-ar/${FORCED_LOGIN}`;
  return `${page}?token=${encodeText(token)}&selected_payment_method=${encodeText(method)}`;
}

/** The order may have arrived although its answer did not, so the member should look before ordering again. */
function showUnconfirmed(code?: number): void {
  if (code === SIGNED_OUT) return;
  // The usual words for a failure ask for another try.
  askFirst({ title: t('WeApologize'), body: t('orderNotConfirmed'), yes: t('myOrder'), no: t('close') }, () =>
    navigate('QVMyOrder'),
  );
}
