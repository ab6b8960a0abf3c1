import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** The header of a screen about one person: what it shows, and whose it is. */
export function personHeader(title: string, name?: string): NativeStackNavigationOptions {
  return { title, headerTitle: name ? () => <PersonTitle title={title} name={name} /> : undefined };
}

function PersonTitle({ title, name }: { title: string; name: string }) {
  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={`${title}, ${name}`}
      style={styles.column}
    >
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
        {title}
      </Text>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.name}>
        {name}
      </Text>
    </View>
  );
}

const styles = createStyles({
  column: { flexShrink: 1, paddingVertical: 6 },
  title: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 26,
    textAlign: 'center',
  },
  name: { color: 'white', fontSize: '$12n', lineHeight: 20, textAlign: 'center' },
});
