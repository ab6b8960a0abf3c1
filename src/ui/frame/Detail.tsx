import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '../icons/QVImage';
import type { IconName } from '../icons/registry';
import { Text } from '../text/Text';

type Props = {
  icon: IconName;
  text?: string;
  /** What the text names, in bold. */
  value?: string;
  tint?: string;
  testID?: string;
};

/** A date, a time or a count behind its small icon. Nothing without a text. */
export function Detail({ icon, text, value, tint = themeValue('$gray3'), testID }: Props) {
  if (!text) return null;
  return (
    <View style={styles.detail}>
      <QVImage source={icon} tintColor={tint} style={styles.icon} />
      <Text testID={testID} style={styles.text}>
        {text}
        {value ? <Text style={styles.value}> {value}</Text> : null}
      </Text>
    </View>
  );
}

const styles = createStyles({
  detail: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
  text: { flexShrink: 1, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  value: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
