/*
 * Lets the member pick a payment method, see the bill and place the order, either for a
 * prescription or, with fromEcommerce, for the store's cart. The bill and the methods load
 * independently, and the button waits for a bill and for a way to pay. Confirming hands on the
 * bill that was shown, places the order through placeAlone and opens either a payment page or
 * QVOrderSubmitted. An order that has been placed is kept, so confirming again leads back to its
 * payment page instead of sending a second one.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getPaymentMethods } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { OrderPaymentMethod } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { orderStyles } from '#/store/orders/orderStyles';
import { showOutOfRange } from '#/store/orders/outOfRange';
import { branchFact, Fact, Heading, IconRow, Lined, Page, RadioMark } from '#/store/orders/pieces';
import { positionTexts } from '#/store/orders/position';
import { addressLine, amountText, cityOf, localCity } from '#/store/orders/wording';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import type { CheckoutParams } from './checkoutParams';
import { DeliveryCards } from './DeliveryCards';
import { firstChoice, offeredMethods } from './paymentMethods';
import {
  confirmEcommerceOrder,
  confirmOrder,
  isOrderOnItsWay,
  isWithinReach,
  type Placed,
  placeAlone,
  storePaymentPage,
} from './placeOrder';
import { amountsOf, type Bill, readTotals } from './readTotals';
import { keepUnpaid } from './unpaidOrder';

/** The last step of an order, for a prescription and for the store's cart alike. */
export function QVConfirmOrder({ navigation, route }: ScreenProps<CheckoutParams>) {
  const { params = {} } = route;
  const { fromEcommerce, consultation_id, addressId, mapData, item, unpaid } = params;
  const basketSize = useAppSelector((state) => state.ecommerceData.numberOfItemsInCart);
  const [chosen, setChosen] = useState(unpaid?.method);
  // Someone who comes back from the payment page goes there again, with the same order.
  const [placed, setPlaced] = useState(unpaid?.placed);

  // As an effect event it reads the current values without being a dependency, so a basket that
  // changes later does not report the page again.
  const report = useEffectEvent(() =>
    trackEvent('Order details Page', {
      Platform: device.os,
      consultation_id,
      'Initial basket size': basketSize,
      addEventForStreamEngine: true,
    }),
  );
  useEffect(() => void report(), []);

  // An unpaid order brings its own bill, wrapped as a successful reply so that useReply can treat
  // both cases alike. The totals are not asked for again, because that order has already been
  // placed.
  const readBill = async () => (unpaid ? { code: 200, data: unpaid.bill } : readTotals(params));
  const bill = useReply(readBill, addressId, { onFailure: showAllResponseMessage });
  const methods = useReply(() => getPaymentMethods({}), '', {
    onData: () =>
      trackEvent('Payment Methods Presented', {
        Source: 'ConfirmOrderPage',
        ConsultationId: consultation_id,
      }),
    onFailure: showAllResponseMessage,
  });
  const offered = offeredMethods(methods.data);
  // Until a row is pressed, the choice follows the methods on offer. In the tests Card is
  // preselected when Cash and Card are both there, and Cash when Card is missing.
  const method = chosen ?? firstChoice(offered);
  // Without a method, the store still takes the order on its own payment page.
  const canPay = method !== undefined || (Boolean(fromEcommerce) && !methods.isLoading);

  // This screen has to close first, because the choice of addresses belongs to the screen that
  // opened it. The callback is optional, and without it the member is just taken back.
  function changeAddress() {
    navigation.goBack();
    params.openAddressesPopUp?.();
  }

  // Gives undefined whenever nothing was placed: without a method, when the range check brings no
  // result, or when the address is out of reach. The caller then stays on this screen.
  async function place(shown: Bill): Promise<Placed | undefined> {
    if (!method) return undefined;
    // A prescription goes out without the range check, which is for the store's cart.
    if (!fromEcommerce) return confirmOrder(params, method, shown);
    const isReached = await isWithinReach(params);
    // Undefined means that the check itself failed, which differs from a false. The member must
    // not be told that the address is out of range, and the next press checks again.
    if (isReached === undefined) return undefined;
    if (isReached) return confirmEcommerceOrder(params, method);
    const position = mapData ? positionTexts(mapData) : undefined;
    trackEvent('Address is out of range', { Longitude: position?.longitude, Latitude: position?.latitude });
    showOutOfRange({ label: t('ChooseAnotherAddress'), onPress: changeAddress });
    return undefined;
  }

  // Takes the bill as an argument, so that the amounts passed on are those that were on the screen
  // when the button was pressed.
  const [confirm, isConfirming] = useAction(async (shown: Bill) => {
    const summary = amountsOf(shown, params.total);
    // Leaves out selectedPaymentMethod, since what is paid on a page must not be announced later
    // as paid on delivery.
    const pay = (webViewUrl: string) =>
      navigate('QV3DSecurePaymentVC', {
        ...summary,
        phrId: params.phrId,
        consultation_id,
        fromEcommerce,
        webViewUrl,
        showLoader: true,
      });
    // Here the store's own page takes the order, so this returns before anything is placed or
    // kept.
    if (fromEcommerce && !method) return pay(await storePaymentPage());

    // An order that was placed before is used as it is. Otherwise placeAlone receives a function
    // and not a running request, so nothing is sent until it calls that function.
    const order = placed ?? (await placeAlone(() => place(shown)));
    // After a failure this stays undefined and the next press may try anew. Once it is set, the
    // payment method can no longer be changed.
    setPlaced(order);
    if (order?.paymentPage) {
      // The order is kept together with the bill and the method before the page opens, so that a
      // later visit can restore all three through unpaid.
      keepUnpaid(params, { placed: order, bill: shown, method });
      pay(order.paymentPage);
    } else if (order) navigate('QVOrderSubmitted', { ...summary, selectedPaymentMethod: method });
  });

  // The shared flag also covers an order started by an earlier visit to this screen, which the
  // local one cannot know. The hook has to stay on the left: behind the || it would be skipped
  // whenever isConfirming is true, and React needs the same hooks in each render.
  const isPlacing = useTinyStore(isOrderOnItsWay) || isConfirming;

  // While an order is being placed, presses on the address button and on the methods are ignored,
  // so neither can change under a request that is already out.
  return (
    <Page>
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
        <Lined>
          {offered.map((one) => (
            <MethodRow
              key={one.code}
              method={one}
              isChosen={one.code === method}
              onPress={() => isPlacing || placed || setChosen(one.code)}
            />
          ))}
        </Lined>
      </View>

      {fromEcommerce ? (
        <Heading text={t('PaymentSummary')} />
      ) : (
        <Heading text={t('OrderDetails')} hint={t('DeliveryAndPayment')} />
      )}
      <View style={orderStyles.card}>
        <Lined>
          {!fromEcommerce && Constants.MOVE_ADDRESS_FLOW_TO_END && item && (
            <IconRow icon="ic_pin_linear" title={`${t('deliveryTo')} ${item.street[0] ?? ''}`}>
              <Text style={orderStyles.text}>
                {addressLine(localCity(cityOf(item)), item.street[2], item.street[3])}
              </Text>
            </IconRow>
          )}
          {bill.isLoading && <Waiting />}
          {bill.failure && <LoadFailed onRetry={bill.reload} />}
          {bill.data && <Totals {...bill.data} />}
        </Lined>
      </View>

      {/* Below the bill, so that nobody confirms a total that they have not seen. */}
      <QVButton
        label={t('ConfirmationOrder')}
        disabled={!bill.data || !canPay}
        loading={isPlacing}
        onPress={() => bill.data && confirm(bill.data)}
      />
    </Page>
  );
}

type MethodProps = { method: OrderPaymentMethod; isChosen: boolean; onPress: () => void };

/**
 * Holds no state of its own. The tick, the weight of the text and the state for screen readers all
 * come from isChosen, so they cannot disagree.
 */
function MethodRow({ method, isChosen, onPress }: MethodProps) {
  return (
    <Pressable
      testID={`method_${method.code}`}
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[orderStyles.row, orderStyles.touchable]}
    >
      <RadioMark isChosen={isChosen} />
      <Text style={[isChosen ? orderStyles.title : orderStyles.text, orderStyles.grow]}>{method.title}</Text>
    </Pressable>
  );
}

/**
 * An empty list of segments draws nothing, not even the branch. The segment with the code
 * grand_total is set apart as the total, whatever its title or place in the list.
 */
function Totals({ segments, currency }: Bill) {
  return (
    <>
      {segments.length > 0 && branchFact()}
      {segments.map(({ code, title, value }) => (
        <Fact key={code} label={title} value={amountText(value, currency)} isTotal={code === 'grand_total'} />
      ))}
    </>
  );
}
