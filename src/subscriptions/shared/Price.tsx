import type { StyleProp, TextStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { Text } from '#/ui/text/Text';
import { paymentAfter } from './nextPayment';
import type { Money } from './prices';

/** "9 JOD", with the currency in smaller type. Nothing where no price is known. */
export function Price({ price, style }: { price: Money; style?: StyleProp<TextStyle> }) {
  if (Number.isNaN(price.amount)) return null;
  return (
    <Text testID="price" style={[styles.amount, style]}>
      {price.amount} <Text style={styles.currency}>{price.currency}</Text>
    </Text>
  );
}

type AfterProps = { plan: Parameters<typeof paymentAfter>[0]; style: StyleProp<TextStyle> };

/** What comes after the first payment. Many choose a plan in the evening, and take up the phone again the next day. */
export function PaymentAfter({ plan, style }: AfterProps) {
  const text = useAsOfNow(() => paymentAfter(plan));
  return <Text style={style}>{text}</Text>;
}

const styles = createStyles({
  amount: { fontFamily: '$fontBoldNew', fontSize: '$20n' },
  currency: { fontFamily: '$fontRegularNew', fontSize: '$11n' },
});
