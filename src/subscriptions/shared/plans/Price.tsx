import type { StyleProp, TextStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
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

const styles = createStyles({
  amount: { fontFamily: '$fontBoldNew', fontSize: '$20n' },
  currency: { fontFamily: '$fontRegularNew', fontSize: '$11n' },
});
