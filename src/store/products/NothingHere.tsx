import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = { picture: IconName; title: string; text?: string };

/** A shelf, a cart or a search without products. */
export function NothingHere({ picture, title, text }: Props) {
  return (
    <View style={styles.column}>
      <QVImage source={picture} style={{ size: 128 }} />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {text ? <Text style={styles.text}>{text}</Text> : null}
    </View>
  );
}

const styles = createStyles({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { marginTop: 8, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
