/*
 * Centres bouncing dots in a box that fills its card and stays at least 80 high, so the card does
 * not collapse meanwhile.
 */
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVBouncingDot } from '#/ui/status/QVBouncingDot';

/** Stands in a card while it waits. */
export function LoaderDots() {
  return (
    <View testID="loader_dots" style={styles.place}>
      <QVBouncingDot style={styles.dots} />
    </View>
  );
}

const styles = createStyles({
  place: { flexGrow: 1, minHeight: 80, justifyContent: 'center' },
  dots: { marginTop: -10 },
});
