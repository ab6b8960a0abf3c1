import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type OwnOrder, readOrders } from './bookedVisit';
import { orderStyles } from './orderStyles';
import { IconRow, visitTime } from './pieces';
import { orderAmount, orderDate, orderTitle, statusText } from './wording';

const PAGE_SIZE = 20;

/** The service calls its first page 0 and its second 2. */
const readPage = (offset: number) =>
  readOrders({ page: offset === 0 ? 0 : Math.ceil(offset / PAGE_SIZE) + 1, 'per-page': PAGE_SIZE });

export function QVMyOrder({ navigation }: ScreenProps) {
  function open(item: OwnOrder) {
    trackEvent('Order Clicked', { Platform: device.os, type: 'drug', order_id: item.entity_id });
    navigation.push('QVMyOrderDetails', { item });
  }

  return (
    <View style={orderStyles.screen}>
      <QVPaginatedList<OwnOrder>
        fetchData={readPage}
        requestCapacity={PAGE_SIZE}
        idField="entity_id"
        renderItem={({ item }) => <OrderRow order={item} onPress={() => open(item)} />}
        emptyView={
          <QVNoResult
            title={t('noOrdersYet')}
            action1Label={t('back')}
            onPressAction1={() => navigation.goBack()}
          />
        }
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

function OrderRow({ order, onPress }: { order: OwnOrder; onPress: () => void }) {
  const { visit } = order;
  return (
    <Pressable
      testID={`order_${order.entity_id}`}
      onPress={onPress}
      style={({ pressed }) => [orderStyles.card, styles.order, pressed && orderStyles.pressed]}
    >
      <IconRow icon="ic_drugs_section" title={orderTitle(order)}>
        {visit && (
          <>
            <Text style={orderStyles.text}>{t(visit.inHome ? 'labHomeVisit' : 'labVisit')}</Text>
            <Text style={orderStyles.text}>{visitTime(visit).join('\n')}</Text>
          </>
        )}
        {visit?.preparation ? (
          <Text style={orderStyles.text}>{t('needsPreparation', visit.preparation)}</Text>
        ) : null}
        {visit?.name && <Text style={orderStyles.text}>{inReadingOrder(visit.name)}</Text>}
        <View style={orderStyles.row}>
          <View style={styles.facts}>
            <Text style={orderStyles.small}>{orderDate(order)}</Text>
            <Text style={orderStyles.small}>{statusText(order)}</Text>
          </View>
          <Text style={orderStyles.strong}>{orderAmount(order, order.payment?.amount_ordered)}</Text>
        </View>
      </IconRow>
    </Pressable>
  );
}

const styles = createStyles({
  list: { paddingHorizontal: 20, paddingTop: 16, paddingBottom: 24 },
  order: { marginBottom: 12 },
  facts: { growsFrom: 90, alignItems: 'flex-start' },
});
