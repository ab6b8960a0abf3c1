import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { openWebAddress } from '#/core/utils/openWebAddress';
import { openMap, positionOf } from '#/directory/shared/maps';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { isPaidOnDelivery } from '#/store/checkout/paymentMethods';
import { paymentPageOf } from '#/store/checkout/unpaidOrder';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { branchOf, comesToAddress, type OwnOrder, readOrders } from './bookedVisit';
import { elsewhereTexts } from './orderedBefore';
import { orderStyles } from './orderStyles';
import { Fact, Heading, IconRow, Lined, OrderPlace, Page, timeFacts, visitFacts } from './pieces';
import {
  aboutOrder,
  feeLabel,
  isOnItsWay,
  orderAmount,
  orderTitle,
  prescriptionAddress,
  serviceKind,
  statusText,
} from './wording';

export function QVMyOrderDetails({ route }: ScreenProps<{ item: OwnOrder }>) {
  const { item } = route.params;
  // It goes on while it is looked at: the list's first page has the newest orders.
  const { data } = useReply(() => readOrders());
  const order = data?.find(({ entity_id }) => entity_id === item.entity_id) ?? item;
  const amount = (value?: number) => orderAmount(order, value);
  const prescription = prescriptionAddress(order);
  const { visit } = order;
  const [place, ...ofVisit] = visit ? visitFacts(visit) : [];
  const branchAt = positionOf(branchOf(visit) ?? {});
  const paymentPage = paymentPageOf(order);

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
          {timeFacts(order)}
          <Fact label={t('orderServiceType')} value={serviceKind(order)} />
          <Fact label={t('orderStatus')} value={statusText(order)} />
          {place}
          {branchAt && <TextButton label={t('location_map')} onPress={() => openMap(branchAt)} />}
          {ofVisit}
          {elsewhereTexts(order).map((text) => (
            <Text key={text} style={orderStyles.text}>
              {text}
            </Text>
          ))}
          <Fact label={t('orderPaymentMethod')} value={t(order.payment?.method ?? '')} />
          <Fact label={t('orderValue')} value={amount(order.subtotal)} />
          {!order.extension_attributes?.is_lab && (
            <Fact label={t('drugTax')} value={amount(order.tax_amount)} />
          )}
          <Fact label={t('orderDiscount')} value={amount(order.discount_amount)} />
          <Fact
            label={feeLabel(Boolean(order.extension_attributes?.is_lab))}
            value={amount(order.shipping_amount)}
          />
          <Fact isTotal label={t('orderTotal')} value={amount(order.payment?.amount_ordered)} />
        </Lined>
      </View>

      {comesToAddress(order) && (
        <>
          <Heading text={t('orderAddress')} hint={isOnItsWay(order) ? t('orderKeepsAddress') : undefined} />
          <View style={orderStyles.card}>
            <OrderPlace order={order} />
          </View>
        </>
      )}

      {paymentPage && (
        <QVButton label={t('payIt')} onPress={() => navigate('QV3DSecurePaymentVC', paymentPage)} />
      )}
      {/* Nothing here changes an order or calls it off, and what is missing shows once it has come. */}
      {isOnItsWay(order) && <Text style={orderStyles.text}>{t('toCancelOrder')}</Text>}
      {['canceled', 'closed'].includes(order.status ?? '') && !isPaidOnDelivery(order.payment?.method) && (
        <Text style={orderStyles.text}>{t('askAboutPaid')}</Text>
      )}
      <ContactWhatsApp about={aboutOrder(order)} />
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
