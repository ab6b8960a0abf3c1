import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { orderHistory } from '#/core/endpoints';
import type { Order } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { orderStyles } from './orderStyles';
import { IconRow } from './pieces';
import { orderAmount, orderDate, orderTitle, statusText } from './wording';

const PAGE_SIZE = 20;

/** The service calls its first page 0 and its second 2. */
const readPage = (offset: number) =>
  orderHistory({ page: offset === 0 ? 0 : Math.ceil(offset / PAGE_SIZE) + 1, 'per-page': PAGE_SIZE });

export function QVMyOrder({ navigation }: ScreenProps) {
  function open(item: Order) {
    trackEvent('Order Clicked', { Platform: device.os, type: 'drug', order_id: item.entity_id });
    navigation.push('QVMyOrderDetails', { item });
  }

  return (
    <View style={orderStyles.screen}>
      <QVPaginatedList<Order>
        fetchData={readPage}
        requestCapacity={PAGE_SIZE}
        idField="entity_id"
        renderItem={({ item }) => <OrderRow order={item} onPress={() => open(item)} />}
        emptyView={<QVNoResult title={t('noOrdersYet')} />}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

function OrderRow({ order, onPress }: { order: Order; onPress: () => void }) {
  return (
    <Pressable
      testID={`order_${order.entity_id}`}
      onPress={onPress}
      style={({ pressed }) => [orderStyles.card, styles.order, pressed && orderStyles.pressed]}
    >
      <IconRow icon="ic_drugs_section" title={orderTitle(order)}>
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
  facts: { flex: 1, minWidth: 90, alignItems: 'flex-start' },
});
