/*
 * Renders its text as a heading that screen readers announce as such; the caller's style comes
 * last and so wins over the font and size set here.
 */
import type { StyleProp, TextStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

type Props = { children: string; testID?: string; style?: StyleProp<TextStyle> };

export function SectionTitle({ children, testID, style }: Props) {
  return (
    <Text testID={testID} accessibilityRole="header" style={[styles.title, style]}>
      {children}
    </Text>
  );
}

const styles = createStyles({ title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 } });
