import { View } from 'react-native';
import { openWebAddress } from '#/core/links/openWebAddress';
import type { Order } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { orderStyles } from './orderStyles';
import { Fact, Heading, IconRow, Lined, Page } from './pieces';
import {
  orderAddress,
  orderAmount,
  orderDate,
  orderTitle,
  prescriptionAddress,
  serviceKind,
  statusText,
} from './wording';

export function QVMyOrderDetails({ route }: ScreenProps<{ item: Order }>) {
  const { item: order } = route.params;
  const amount = (value?: number) => orderAmount(order, value);
  const [place, street] = orderAddress(order);
  const prescription = prescriptionAddress(order);

  return (
    <Page>
      <Heading text={orderTitle(order)} />
      <View style={orderStyles.card}>
        <Lined>
          {order.items?.map(({ name = '', qty_ordered = 1, row_total }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no id, and never change
            <IconRow key={index} icon="ic_drugs_section" title={inReadingOrder(name)}>
              <Fact label={`${t('quantity')} (${qty_ordered})`} value={amount(row_total)} />
            </IconRow>
          ))}
        </Lined>
      </View>

      <Heading text={t('orderInfo')} />
      <View style={orderStyles.card}>
        <Lined>
          <Fact label={t('orderDate')} value={orderDate(order)} />
          <Fact label={t('orderServiceType')} value={serviceKind(order)} />
          <Fact label={t('orderStatus')} value={statusText(order)} />
          <Fact label={t('orderPaymentMethod')} value={t(order.payment?.method ?? '')} />
          <Fact label={t('orderValue')} value={amount(order.subtotal)} />
          {!order.extension_attributes?.is_lab && (
            <Fact label={t('drugTax')} value={amount(order.tax_amount)} />
          )}
          <Fact label={t('orderDiscount')} value={amount(order.discount_amount)} />
          <Fact label={t('ordershipping_amount')} value={amount(order.shipping_amount)} />
          <Fact isTotal label={t('orderTotal')} value={amount(order.payment?.amount_ordered)} />
        </Lined>
      </View>

      <Heading text={t('orderAddress')} />
      <View style={orderStyles.card}>
        <IconRow icon="ic_locationas" title={place}>
          {street ? <Text style={orderStyles.text}>{inReadingOrder(street)}</Text> : null}
        </IconRow>
      </View>

      {prescription ? (
        <View style={orderStyles.card}>
          <Text style={orderStyles.title}>{t('orderPrescriptionInfo')}</Text>
          <QVButton
            icon="ic_pdf_file"
            iconStyle={orderStyles.icon}
            iconTintColor="white"
            label={t('orderPrescriptionInfoCta')}
            onPress={() => openWebAddress(prescription)}
          />
        </View>
      ) : null}
    </Page>
  );
}
