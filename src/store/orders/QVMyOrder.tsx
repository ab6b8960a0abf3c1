import { View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { type OwnOrder, readOrders } from './bookedVisit';
import { OrderRow } from './OrderRow';
import { orderStyles } from './orderStyles';

const PAGE_SIZE = 20;

/** The service calls its first page 0 and its second 2. */
const readPage = (offset: number) =>
  readOrders({ page: offset === 0 ? 0 : Math.ceil(offset / PAGE_SIZE) + 1, 'per-page': PAGE_SIZE });

export function QVMyOrder({ navigation }: ScreenProps) {
  return (
    <View style={orderStyles.screen}>
      <QVPaginatedList<OwnOrder>
        fetchData={readPage}
        requestCapacity={PAGE_SIZE}
        idField="entity_id"
        renderItem={({ item }) => (
          <View style={{ marginBottom: 12 }}>
            <OrderRow order={item} />
          </View>
        )}
        emptyView={
          <QVNoResult
            title={t('noOrdersYet')}
            action1Label={t('back')}
            onPressAction1={() => navigation.goBack()}
          />
        }
        contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 16, paddingBottom: 24 }}
      />
    </View>
  );
}
