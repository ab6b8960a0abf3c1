/*
 * Shows a count in a small red pill, or renders nothing when there is no count.
 */
import { View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { Text } from './Text';

type Props = { count?: number | null; label?: string; testID?: string };

/** How much is new. Nothing where nothing is. */
export function Badge({ count, label, testID }: Props) {
  // Catches 0 as well as null and undefined, so a zero is never drawn.
  if (!count) return null;
  return (
    <View style={styles.badge}>
      <Text testID={testID} accessibilityLabel={label} style={styles.count}>
        {count}
      </Text>
    </View>
  );
}

/**
 * Radius 12 is half the height: a short count sits in a circle, a longer one widens it.
 */
const styles = createStyles({
  badge: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: '$red4',
  },
  count: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20 },
});
