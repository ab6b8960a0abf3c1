import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigate, popToTop } from '#/core/navigation';
import type { Order } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { sayFailure } from '#/payments/shared/sayFailure';
import { isPaidOnDelivery } from '#/store/checkout/paymentMethods';
import { endPayment } from '#/store/checkout/unpaidOrder';
import { beginNextCart } from '#/store/shared/cartRefresh';
import { useCurrency } from '#/store/shared/currency';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { useBackButton } from '#/ui/overlays/backButton';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import { comesToAddress, readOrders } from './bookedVisit';
import { orderStyles } from './orderStyles';
import { Fact, Failed, Lined, OrderPlace, Page, timeFacts, visitFacts } from './pieces';
import { aboutOrder, amountText, feeLabel, orderNumber, statusText } from './wording';

type Params = {
  isFailed?: boolean;
  /** The card processor's word for it. */
  reason?: string;
  /** Of a prescription that was paid on its page. */
  consultation_id?: number;
  /** Only the store's cart is answered with it. */
  orderId?: number;
  totalAmount?: number | string;
  subtotal?: number | string;
  shipping_incl_tax?: number | string;
  selectedPaymentMethod?: string;
  /** The order was placed on the store's payment page, which has emptied the cart. */
  fromEcommerce?: boolean;
};

export function QVOrderSubmitted({ navigation, route }: ScreenProps<Params>) {
  const { params = {} } = route;
  const { consultation_id, isFailed, reason } = params;
  // The checkout lies below, and must not come back.
  useBackButton(true, isFailed ? popToTop : leave);
  useEffect(() => endPayment(consultation_id, !isFailed), [consultation_id, isFailed]);

  if (!isFailed) return <Placed {...params} />;

  // Below a payment that has failed lies the checkout or the order, and the same order can be paid from there.
  return (
    <Failed
      icon="ic_warning_new"
      title={sayFailure(reason, 'errorWhenPlaceOrder')}
      onRetry={navigation.goBack}
    />
  );
}

function leave(): void {
  Constants.userDataForLabOrder = null;
  Constants.selectedOption = null;
  popToTop();
}

function goToMyOrders(): void {
  leave();
  navigate('QVMyOrder');
}

function Placed({
  orderId,
  totalAmount,
  subtotal,
  shipping_incl_tax,
  selectedPaymentMethod,
  fromEcommerce,
}: Params) {
  const { currency } = useCurrency();

  useEffect(() => {
    if (fromEcommerce) beginNextCart();
  }, [fromEcommerce]);

  return (
    <Page
      actions={
        <View>
          <QVButton label={t('goToMyOrder')} onPress={goToMyOrders} />
          <TextButton label={t('BackToHomePage')} onPress={leave} />
        </View>
      }
    >
      <View style={[orderStyles.card, styles.success]}>
        <QVImage
          source={pregnancyValue('ic_radio_checked_new_preg', 'ic_checkActiveRadiusUser')}
          style={styles.tick}
        />
        <Text accessibilityRole="header" style={[orderStyles.heading, orderStyles.centred]}>
          {t('orderSentSuccessfully')}
        </Text>
      </View>
      <PlacedOrder id={orderId} />
      <View style={orderStyles.card}>
        <Lined>
          <Fact label={t('totalForPharmacy')} value={amountText(subtotal, currency)} />
          <Fact
            label={feeLabel(Boolean(Constants.userDataForLabOrder))}
            value={amountText(shipping_incl_tax, currency)}
          />
          <Fact
            label={t('orderPaymentMethod')}
            value={t(isPaidOnDelivery(selectedPaymentMethod) ? selectedPaymentMethod : 'Visa')}
          />
          <Fact
            isTotal
            label={t('TotalAmount')}
            note={t('includedTax')}
            value={amountText(totalAmount, currency)}
          />
        </Lined>
      </View>
    </Page>
  );
}

/** So long the member may take to pay for an order on its page. */
const PAID_WITHIN = 60 * 60_000;

const isNew = ({ created_at }: Order): boolean =>
  serverNow() - localMoment(created_at).valueOf() < PAID_WITHIN;

function PlacedOrder({ id }: { id?: number }) {
  const [expanded, setExpanded] = useState(false);
  const history = useReply(() => readOrders());
  // Another phone may have ordered since, and the store may list this one late.
  const order = history.data?.find((one) => (id ? isSameId(one.entity_id, id) : isNew(one)));

  return (
    <>
      <View style={orderStyles.card}>
        <Pressable
          testID="order_card"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={orderStyles.column}
        >
          <View style={[orderStyles.row, orderStyles.touchable]}>
            <Text style={[orderStyles.title, orderStyles.grow]}>{t('yourOrderTimeToArrive')}</Text>
            <View style={expanded && styles.turned}>
              <QVImage source="ic_arrow_down2" tintColor={themeValue('$gray3')} style={orderStyles.icon} />
            </View>
          </View>
          {Constants.sellerConfirmation_text ? (
            <Text style={orderStyles.text}>{Constants.sellerConfirmation_text}</Text>
          ) : null}
          {visitFacts()}
          {order && timeFacts(order)}
          {expanded && order && (
            <Lined>
              <Fact label={t('Order_number')} value={orderNumber(order)} />
              <Fact label={t('orderStatus')} value={statusText(order)} />
              {comesToAddress(order) && <OrderPlace order={order} />}
            </Lined>
          )}
        </Pressable>
        {expanded && !order && (history.isLoading ? <Waiting /> : <LoadFailed onRetry={history.reload} />)}
      </View>
      <ContactWhatsApp about={order && aboutOrder(order)} />
    </>
  );
}

const styles = createStyles({
  success: { alignItems: 'center', gap: 4, paddingVertical: 24 },
  tick: { width: 64, height: 64 },
  turned: { transform: [{ rotate: '180deg' }] },
});
