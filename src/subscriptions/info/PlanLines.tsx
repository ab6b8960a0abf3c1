import { createStyles } from '#/core/theme/styles';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { PlanSummary } from './planSummary';

export function PriceLine({ info: { price, frequency } }: { info: PlanSummary }) {
  if (!Number.parseFloat(price)) return null;
  return (
    <Text style={styles.price}>
      {inReadingOrder([leftToRight(price), frequency].filter(Boolean).join(' / '))}
    </Text>
  );
}

export function RenewalLine({ info }: { info: PlanSummary }) {
  return info.next ? <Text style={styles.renewal}>{info.next}</Text> : null;
}

const styles = createStyles({
  price: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  renewal: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
