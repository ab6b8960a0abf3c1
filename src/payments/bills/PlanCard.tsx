import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { createStyles } from '#/core/theme/styles';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { extractFrequency } from '#/subscriptions/shared/plans/extractFrequency';
import { firstPrice, moneyText } from '#/subscriptions/shared/plans/prices';
import { Text } from '#/ui/text/Text';
import { getPackageName } from './getPackageName';

/** What is being bought, at what price, and through whom. */
export function PlanCard({ plan }: { plan: PlanPaymentOption }) {
  return (
    <View style={styles.card}>
      <View style={styles.lines}>
        <Text style={styles.name}>{getPackageName(plan)}</Text>
        <Text style={styles.price}>{moneyText(firstPrice(plan))}</Text>
        <Text style={styles.period}>{extractFrequency(plan)}</Text>
      </View>
      <MethodIcon option={plan} width={80} height={48} />
    </View>
  );
}

const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$gray8',
  },
  lines: { flex: 1, gap: 2 },
  name: { color: '$gray2', fontSize: '$14n' },
  price: { fontFamily: '$fontBoldNew', fontSize: '$18n' },
  period: { color: '$gray2', fontSize: '$12n' },
});
