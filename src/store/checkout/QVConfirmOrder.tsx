import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getPaymentMethods } from '#/core/endpoints';
import { navigate, stackRoutes } from '#/core/navigation';
import type { TotalSegment } from '#/core/records/orders';
import type { EcommerceCartItem } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { untilTold } from '#/home/shared/confirmed';
import { device } from '#/platform/device';
import { refreshCart } from '#/store/cart/cartActions';
import { isHourGone } from '#/store/lab_visit/slots';
import { sayOrder } from '#/store/orders/orderedBefore';
import { orderStyles } from '#/store/orders/orderStyles';
import { Fact, Heading, IconRow, Lined, Page, Problem, visitFacts } from '#/store/orders/pieces';
import { addressText, amountText } from '#/store/orders/wording';
import { useProducts } from '#/store/products/productQueries';
import { isSameProduct } from '#/store/products/productRules';
import { QVButton } from '#/ui/buttons/QVButton';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { CheckoutParams } from './checkoutParams';
import { DeliveryCards } from './DeliveryCards';
import { MethodRows } from './MethodRows';
import { offeredMethods } from './paymentMethods';
import {
  confirmEcommerceOrder,
  confirmOrder,
  isOrderedElsewhere,
  isOrderOnItsWay,
  isWithinReach,
  type Placed,
  placeAlone,
  storePaymentPage,
} from './placeOrder';
import { amountsOf, type Bill, readTotals } from './readTotals';
import { isOrderPaid, keepUnpaid } from './unpaidOrder';

/** The last step of an order, for a prescription and for the store's cart alike. */
export function QVConfirmOrder({ navigation, route }: ScreenProps<CheckoutParams>) {
  const { params = {} } = route;
  const { fromEcommerce, consultation_id, addressId, mapData, item, unpaid } = params;
  const basketSize = useAppSelector((state) => state.ecommerceData.numberOfItemsInCart);
  const cart = useAppSelector((state) => state.ecommerceData.cartData?.items);
  const lines = (fromEcommerce && cart) || [];
  const products = useProducts(lines.map(({ sku }) => String(sku)));
  const nameOf = (line: EcommerceCartItem) =>
    products.data?.find((product) => isSameProduct(product, line))?.name ?? line.name ?? line.sku;
  const inCart = products.isLoading ? [] : lines.map((line) => `${nameOf(line)} × ${line.qty ?? 1}`);
  const names = params.ordered ?? inCart;
  const [chosen, setChosen] = useState(unpaid?.method);
  // Someone who comes back from the payment page goes there again, with the same order.
  const [placed, setPlaced] = useState(unpaid?.placed);

  const report = useEffectEvent(() =>
    trackEvent('Order details Page', {
      Platform: device.os,
      consultation_id,
      'Initial basket size': basketSize,
      addEventForStreamEngine: true,
    }),
  );
  useEffect(() => void report(), []);

  const readBill = async () => {
    if (unpaid) return { code: 200, data: unpaid.bill };
    const totals = await readTotals(params);
    // Another phone may have changed what is paid for.
    if (fromEcommerce && totals.code === 200) refreshCart();
    return totals;
  };
  /** Its cart is gone, so there is nothing left to confirm. */
  async function isOver(): Promise<boolean> {
    const isGone = await isOrderedElsewhere();
    if (isGone) closeScreen({ navigation, route });
    return isGone;
  }
  async function tellWithoutBill(reply: ApiResponse): Promise<void> {
    if (fromEcommerce && isRefusal(reply.code) && (await isOver())) return;
    showAllResponseMessage(reply);
    if (isRefusal(reply.code) && (await isHourGone()) && navigation.isFocused())
      navigation.popTo('QVBookDayForLabVisit', undefined, { merge: true });
  }
  const bill = useReply(readBill, addressId, { onFailure: tellWithoutBill });
  const methods = useReply(() => getPaymentMethods({}), '', {
    onData: () =>
      trackEvent('Payment Methods Presented', {
        Source: 'ConfirmOrderPage',
        ConsultationId: consultation_id,
      }),
    onFailure: showAllResponseMessage,
  });
  const offered = offeredMethods(methods.data);
  const [only, other] = offered;
  const method = chosen ?? (other ? undefined : only?.code);
  const lacksMethod = !method && offered.length > 0;
  const [isMethodAsked, setIsMethodAsked] = useState(false);
  // Without a method, the store still takes the order on its own payment page.
  const canPay = offered.length > 0 || (Boolean(fromEcommerce) && !methods.isLoading);

  function changeAddress() {
    navigation.goBack();
    params.openAddressesPopUp?.();
  }

  /** While the bill shows here, another phone can change the cart, and the hour of a visit may pass. */
  async function isStillSo({ segments }: Bill): Promise<boolean> {
    const now = await readTotals(params);
    const { data } = now;
    // An order whose answer was lost has emptied the cart. Who confirms it again is led to it.
    if (fromEcommerce && isRefusal(now.code)) return true;
    if (now.code !== 200 || !data) await tellWithoutBill(now);
    else if (JSON.stringify(data.segments) === JSON.stringify(segments)) return true;
    else {
      bill.update(() => data);
      if (fromEcommerce) refreshCart();
      QVAlert.show({ title: t('billHasChanged') });
    }
    return false;
  }

  async function place(shown: Bill): Promise<Placed | undefined> {
    if (!method) return undefined;
    if (!fromEcommerce) return confirmOrder(params, method, shown, isStillSo);
    const mayPlace = (await isWithinReach(mapData, changeAddress)) && (await isStillSo(shown));
    return mayPlace ? confirmEcommerceOrder(params, method) : undefined;
  }

  /** For this step, or for the end of the order. */
  const pageIsLeft = () =>
    new Promise<unknown>((resolve) => {
      navigation.addListener('focus', resolve);
      navigation.addListener('beforeRemove', resolve);
    });

  /** Whoever has left its payment page may have paid there. Then they are told. */
  async function wasPaid(): Promise<boolean> {
    if (fromEcommerce) return !method && isOver();
    if (!placed || !bill.data || !(await isOrderPaid(placed))) return false;
    if (navigation.isFocused())
      navigate('QVOrderSubmitted', { ...amountsOf(bill.data, params.total), consultation_id });
    return true;
  }
  useReturn(navigation, wasPaid);

  const [confirm, isConfirming] = useAction(async (shown: Bill) => {
    if (lacksMethod) return setIsMethodAsked(true);
    if (await wasPaid()) return;
    const summary = amountsOf(shown, params.total);
    const pageAt = (webViewUrl: string) => ({
      ...summary,
      phrId: params.phrId,
      consultation_id,
      fromEcommerce,
      webViewUrl,
      showLoader: true,
    });
    const at = serverNow();
    const confirmed = {
      kind: 'order',
      sent: { at },
      text: sayOrder({
        created_at: momentOf(at),
        items: names.map((name) => ({ name })),
        visit: Constants.userDataForLabOrder,
      }),
      begin: stackRoutes().find(({ name }) => name === 'QVMyCart' || name === 'QVDrugDelivery'),
    } as const;
    if (fromEcommerce && !method) {
      const page = pageAt(await storePaymentPage());
      untilTold({ ...confirmed, sent: { at, isPaidOnPage: true } }, pageIsLeft);
      return navigate('QV3DSecurePaymentVC', page);
    }
    const order = placed ?? (await placeAlone(() => untilTold(confirmed, () => place(shown))));
    setPlaced(order);
    if (order?.paymentPage) {
      const page = pageAt(order.paymentPage);
      keepUnpaid(params, { placed: order, bill: shown, method }, page);
      navigate('QV3DSecurePaymentVC', page);
    } else if (order)
      navigate('QVOrderSubmitted', { ...summary, selectedPaymentMethod: method, orderId: order.orderId });
  });

  const isPlacing = useTinyStore(isOrderOnItsWay) || isConfirming;
  const total = bill.data?.segments.find(isGrandTotal);
  const refusal = isRefusal(bill.failure?.code) ? getErrorMsg(bill.failure) : undefined;

  return (
    <Page
      // In sight with what it costs: an order whose button lies below the edge looks as if it had been sent.
      actions={
        <>
          {total && bill.data && <BillRow segment={total} currency={bill.data.currency} />}
          {isMethodAsked && lacksMethod && <Problem text={t('subscriptionSubTitle')} />}
          <QVButton
            label={t('ConfirmationOrder')}
            disabled={!bill.data || !canPay}
            loading={isPlacing}
            onPress={() => bill.data && confirm(bill.data)}
          />
        </>
      }
    >
      {fromEcommerce && mapData && (
        <DeliveryCards address={mapData} onModify={() => isPlacing || changeAddress()} />
      )}

      <Heading text={t('payThrough')} />
      <View style={orderStyles.card}>
        {methods.isLoading && <Waiting />}
        {methods.failure && <LoadFailed onRetry={methods.reload} />}
        {methods.data && offered.length === 0 && (
          <Text style={orderStyles.text}>{t(fromEcommerce ? 'payOnStorePage' : 'noOrderPaymentMethod')}</Text>
        )}
        <MethodRows
          methods={offered}
          chosen={method}
          onChoose={(code) => isPlacing || placed || setChosen(code)}
        />
      </View>

      {fromEcommerce ? (
        <Heading text={t('PaymentSummary')} />
      ) : (
        <Heading text={t('OrderDetails')} hint={t('DeliveryAndPayment')} />
      )}
      <View style={orderStyles.card}>
        <Lined>
          {names.map((name) => (
            <Text key={name} style={orderStyles.title}>
              {inReadingOrder(name)}
            </Text>
          ))}
          {!fromEcommerce && Constants.MOVE_ADDRESS_FLOW_TO_END && item && (
            <IconRow icon="ic_pin_linear" title={`${t('deliveryTo')} ${item.street[0] ?? ''}`}>
              <Text style={orderStyles.text}>{addressText(item)}</Text>
            </IconRow>
          )}
          {bill.isLoading && <Waiting />}
          {bill.failure && <LoadFailed text={refusal} onRetry={bill.reload} />}
          {refusal && fromEcommerce && (
            <QVButton
              secondary
              label={t('myShoppingCart')}
              onPress={() => closeScreen({ navigation, route })}
            />
          )}
          {bill.data && visitFacts()}
          {bill.data?.segments.map(
            (segment) =>
              isGrandTotal(segment) || (
                <BillRow key={segment.code} segment={segment} currency={bill.data?.currency ?? ''} />
              ),
          )}
        </Lined>
      </View>
    </Page>
  );
}

const isGrandTotal = ({ code }: TotalSegment) => code === 'grand_total';

const BillRow = ({ segment, currency }: { segment: TotalSegment; currency: string }) => (
  <Fact label={segment.title} value={amountText(segment.value, currency)} isTotal={isGrandTotal(segment)} />
);
