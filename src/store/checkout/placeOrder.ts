import { trackEvent } from '#/core/analytics';
import { customerPlaceOrder, submitDrugOrder } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { encodeText } from '#/core/service/queryText';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import { type ApiResponse, addressOf } from '#/core/service/serviceClient';
import { getStoreToken } from '#/core/session/secureStore';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { updateCart } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { CheckoutParams } from './checkoutParams';
import { storeAddress } from './readTotals';

const SIGNED_OUT = 704;
const FORCED_LOGIN = 'customer/login/force';

/** An order that the server has taken. With a `paymentPage`, it is still to be paid there. */
export type Placed = { paymentPage?: string };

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
  else showUnconfirmed(reply);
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
  if (typeof answer === 'object') {
    // Of an empty reply, as a broken gateway sends it, only the client's own note is left.
    const isEmpty = Object.keys(answer).every((name) => name === 'baseURL');
    if (answer.code || isEmpty) return void showUnconfirmed(answer);
    if (answer.message) return void showAllResponseMessage(answer);
  }
  updateCart(0, null, true);
  return {};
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
function showUnconfirmed(reply: ApiResponse): void {
  if (reply.code === SIGNED_OUT) return;
  const openOrders = (close: () => void) => {
    close();
    navigate('QVMyOrder');
  };
  QVAlert.show({
    title: getErrorMsg(reply),
    body: t('orderNotConfirmed'),
    buttons: [
      { label: t('myOrder'), action: openOrders },
      { label: t('close'), secondary: true, action: (close) => close() },
    ],
  });
}
