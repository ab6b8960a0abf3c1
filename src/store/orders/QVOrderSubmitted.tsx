import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { orderHistory } from '#/core/endpoints';
import { navigate, popToTop, stackRoutes } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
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
import { orderStyles } from './orderStyles';
import { branchFact, Fact, Failed, Lined, Page } from './pieces';
import { amountText, orderDate, statusText, visitTime } from './wording';

type Params = {
  isFailed?: boolean;
  /** Of a prescription that was paid on its page. */
  consultation_id?: number;
  totalAmount?: number | string;
  subtotal?: number | string;
  shipping_incl_tax?: number | string;
  selectedPaymentMethod?: string;
  /** The order was placed on the store's payment page, which has emptied the cart. */
  fromEcommerce?: boolean;
};

export function QVOrderSubmitted({ navigation, route }: ScreenProps<Params>) {
  const { params = {} } = route;
  // The checkout lies below, and must not come back.
  useBackButton(true, params.isFailed ? popToTop : leave);
  useEffect(() => endPayment(params.consultation_id), [params.consultation_id]);

  if (!params.isFailed) return <Placed {...params} />;

  // The checkout lies below a payment that has failed, and the same order can be paid from there.
  const canRetry = stackRoutes().at(-2)?.name === 'QVConfirmOrder';
  return (
    <Failed
      icon="ic_warning_new"
      title={t('errorWhenPlaceOrder')}
      onRetry={canRetry ? () => navigation.goBack() : undefined}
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

function Placed({ totalAmount, subtotal, shipping_incl_tax, selectedPaymentMethod, fromEcommerce }: Params) {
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
      <LatestOrder method={selectedPaymentMethod} />
      <View style={orderStyles.card}>
        <Lined>
          <Fact label={t('totalForPharmacy')} value={amountText(subtotal, currency)} />
          <Fact label={t('DeliveryService')} value={amountText(shipping_incl_tax, currency)} />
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

function LatestOrder({ method }: { method?: string }) {
  const [expanded, setExpanded] = useState(false);
  const history = useReply(() => orderHistory({}));
  const order = history.data?.[0];
  const visit = Constants.userDataForLabOrder;

  return (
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
        {expanded && order && (
          <Lined>
            {branchFact()}
            {visit && <Fact label={t('visitInfo')} value={visitTime(visit)} />}
            <Fact label={t('Order_number')} value={order.increment_id} />
            <Fact label={t('orderDate')} value={orderDate(order)} />
            <Fact label={t('address')} value={order.billing_address?.region || order.billing_address?.city} />
            <Fact
              label={t('orderPaymentMethod')}
              value={t(isPaidOnDelivery(method) ? 'cashondelevery' : 'Visa')}
            />
            <Fact label={t('orderStatus')} value={statusText(order)} />
          </Lined>
        )}
      </Pressable>
      {expanded && !order && (history.isLoading ? <Waiting /> : <LoadFailed onRetry={history.reload} />)}
    </View>
  );
}

const styles = createStyles({
  success: { alignItems: 'center', gap: 4, paddingVertical: 24 },
  tick: { width: 64, height: 64 },
  turned: { transform: [{ rotate: '180deg' }] },
});
