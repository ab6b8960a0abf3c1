import type { StyleProp, TextStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** "9 JOD", with all that follows the amount in smaller type. */
export function Price({ text, style }: { text: string; style?: StyleProp<TextStyle> }) {
  const [amount, ...rest] = text.split(' ');
  return (
    <Text testID="price" style={[styles.amount, style]}>
      {amount} <Text style={styles.currency}>{rest.join(' ')}</Text>
    </Text>
  );
}

const styles = createStyles({
  amount: { fontFamily: '$fontBoldNew', fontSize: '$20n' },
  currency: { fontFamily: '$fontRegularNew', fontSize: '$11n' },
});
