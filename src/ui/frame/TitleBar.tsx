import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { navigationBarStyle } from '#/core/theme/theme';
import { Text } from '../text/Text';

type Props = {
  /** A text, or what is drawn in its place. */
  title: ReactNode;
  start?: ReactNode;
  end?: ReactNode;
  /** On a sheet the bar does not reach under the phone's status bar. */
  onSheet?: boolean;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
};

/** The bar above a screen, in the colours of its edition. */
export function TitleBar({ title, start, end, onSheet, style, titleStyle }: Props) {
  const insets = useSafeAreaInsets();
  const { headerBackground, headerStyle } = navigationBarStyle();
  // The edition's picture belongs to the edition's colour: a screen with a bar of its own colour goes without.
  const { backgroundColor = headerStyle.backgroundColor } = StyleSheet.flatten(style) ?? {};
  const hasPicture = headerBackground && backgroundColor === headerStyle.backgroundColor;
  return (
    <View style={[styles.bar, style, { paddingTop: onSheet ? 0 : insets.top }]}>
      {hasPicture && <View style={StyleSheet.absoluteFill}>{headerBackground()}</View>}
      <View style={styles.row}>
        <View style={styles.side}>{start ?? <View style={styles.noButton} />}</View>
        {typeof title === 'string' ? (
          <Text
            accessibilityRole={title ? 'header' : undefined}
            numberOfLines={2}
            maxFontSizeMultiplier={1.3}
            style={[styles.title, titleStyle]}
          >
            {title}
          </Text>
        ) : (
          title
        )}
        <View style={[styles.side, styles.end]}>{end ?? <View style={styles.noButton} />}</View>
      </View>
    </View>
  );
}

const styles = createStyles({
  bar: { backgroundColor: '$primaryColor', overflow: 'hidden' },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  // Both sides grow alike, which keeps the title in the middle and off the buttons.
  side: { flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
  noButton: { width: 44 },
  end: { justifyContent: 'flex-end' },
  title: {
    flexShrink: 1,
    paddingVertical: 6,
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 28,
    textAlign: 'center',
  },
});
