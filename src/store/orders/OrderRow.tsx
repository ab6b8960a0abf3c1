import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { branchOf, type OwnOrder } from './bookedVisit';
import { elsewhereTexts, itemNames } from './orderedBefore';
import { orderStyles } from './orderStyles';
import { IconRow, preparationTexts, visitTime } from './pieces';
import { orderAmount, orderDate, orderTitle, statusText } from './wording';

/** An order in a list, with the visit of the laboratory that belongs to it. */
export function OrderRow({ order }: { order: OwnOrder }) {
  const { visit } = order;
  const branch = branchOf(visit);
  const names = itemNames(order);
  function open() {
    trackEvent('Order Clicked', { Platform: device.os, type: 'drug', order_id: order.entity_id });
    navigate('QVMyOrderDetails', { item: order });
  }
  return (
    <Pressable
      testID={`order_${order.entity_id}`}
      onPress={open}
      style={({ pressed }) => [orderStyles.card, pressed && orderStyles.pressed]}
    >
      <IconRow icon="ic_drugs_section" title={orderTitle(order)}>
        {names !== '' && <Text style={orderStyles.text}>{names}</Text>}
        {visit && (
          <>
            <Text style={orderStyles.text}>{t(visit.inHome ? 'labHomeVisit' : 'labVisit')}</Text>
            {branch && <Text style={orderStyles.text}>{inReadingOrder(branch.name)}</Text>}
            <Text style={orderStyles.text}>{visitTime(visit).join('\n')}</Text>
          </>
        )}
        {[...preparationTexts(visit ?? {}), ...elsewhereTexts(order)].map((text) => (
          <Text key={text} style={orderStyles.text}>
            {text}
          </Text>
        ))}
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
  facts: { growsFrom: 90, alignItems: 'flex-start' },
});
