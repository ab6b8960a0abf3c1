/*
 * Shows one payment option as a row of method icon, name, period and price, above a button that
 * calls onContinue. It holds no state and starts nothing by itself: the caller picks the option
 * and decides what continuing does, which in the package list is to open the same payment again.
 */
import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { MethodIcon } from '../shared/paying/MethodIcon';
import { extractFrequency } from '../shared/plans/extractFrequency';
import { Price } from '../shared/plans/Price';
import { firstPrice } from '../shared/plans/prices';

/** Stays behind a purchase that began by itself, for when its sheet is closed or its request is refused. */
export function SinglePlan({ option, onContinue }: { option: PlanPaymentOption; onContinue: () => void }) {
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <MethodIcon option={option} width={54} height={36} />
        <View style={styles.names}>
          <Text style={styles.name}>{option.name}</Text>
          <Text style={styles.period}>{extractFrequency(option)}</Text>
        </View>
        <Price price={firstPrice(option)} />
      </View>
      <QVButton label={t('continue')} onPress={onContinue} />
    </View>
  );
}

/**
 * Only names stretches, so the icon keeps its 54 points and the price stays at the row's end,
 * however short the name is.
 */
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
