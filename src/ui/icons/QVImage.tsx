import { useState } from 'react';
import {
  type AccessibilityProps,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { themeValue } from '#/core/theme/styles';
import type { ColorVariable } from '#/core/theme/theme';
import { Drawing } from '#/platform/views/drawing';
import { drawnGlyph } from './glyphs';
import { findIcon, type Icon, type IconName } from './registry';

type Props = {
  /** Without one the place stays empty. A name that the server sends goes through `iconNamed`. */
  source?: IconName;
  style?: StyleProp<ViewStyle & { size?: number; tintColor?: ColorValue }>;
  tintColor?: ColorValue;
  /** Left and right change places: for an arrow that is drawn for the other direction of reading. */
  mirrored?: boolean;
  /** The icon's name when absent. */
  testID?: string;
  /** Wins over all else. An icon that stands for a word gets its `accessible` and `accessibilityLabel` here. */
  extraProps?: AccessibilityProps;
};

const DEFAULT_SIZE = 32;
const MIRROR: Props['style'] = { transform: [{ scaleX: -1 }] };

/** An icon by its name, 32 points large unless the style says otherwise. Its size never changes once shown. */
export function QVImage({ source, style, tintColor, mirrored, testID, extraProps }: Props) {
  const {
    size,
    tintColor: styleTint,
    ...drawingStyle
  } = StyleSheet.flatten(mirrored ? [style, MIRROR] : style) ?? {};
  const [{ width, height }] = useState({
    width: size ?? drawingStyle.width ?? DEFAULT_SIZE,
    height: size ?? drawingStyle.height ?? DEFAULT_SIZE,
  });
  const tint = tintColor || styleTint;

  const icon = findIcon(source);
  if (!icon) return <View style={drawingStyle} testID={testID || source} />;
  return (
    <Drawing
      {...drawnGlyph(icon.glyph)}
      color={icon.isFixed || !tint ? ownColor(icon) : tint}
      style={[drawingStyle, { width, height }]}
      accessible={false}
      testID={testID || source}
      {...extraProps}
    />
  );
}

function ownColor({ color }: Icon): string {
  return color.startsWith('$') ? themeValue(color as ColorVariable) : color;
}
