import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { doseText } from '#/core/text/doseText';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { extractFrequency } from '../shared/extractFrequency';
import { MethodIcon } from '../shared/MethodIcon';
import { PaymentAfter, Price } from '../shared/Price';
import { planGives } from '../shared/planGives';
import { priceToday } from '../shared/prices';

type Props = { option: PlanPaymentOption; label: string; onContinue: () => void };

/** A plan that no card of a package shows. */
export function SinglePlan({ option, label, onContinue }: Props) {
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <MethodIcon option={option} width={54} height={36} />
        <View style={styles.names}>
          <Text style={styles.name}>{option.name}</Text>
          <Text style={styles.period}>{doseText(extractFrequency(option), planGives(option))}</Text>
        </View>
        <Price price={priceToday(option)} />
      </View>
      <PaymentAfter plan={option} style={styles.period} />
      <QVButton label={label} onPress={onContinue} />
    </View>
  );
}

const styles = createStyles({
  box: {
    gap: 16,
    marginHorizontal: 20,
    marginBottom: 16,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$gray7',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  period: { color: '$gray3', fontSize: '$11n' },
});
