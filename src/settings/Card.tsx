import type { ReactNode } from 'react';
import { View } from 'react-native';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** A white group of things that belong together. */
export function Card({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={styles.group}>
      {title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      <View style={styles.card}>{children}</View>
    </View>
  );
}

const styles = createStyles({
  group: { gap: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  card: { ...cardFrame, overflow: 'hidden' },
});
