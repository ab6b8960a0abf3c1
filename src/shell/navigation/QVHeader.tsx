import type { NativeStackHeaderProps } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';

import { device } from '#/platform/device';
import { TitleBar } from '#/shell/tabs/TitleBar';

/** Draws the header options of a stack screen, the same on every platform. */
export function QVHeader({ options, back }: NativeStackHeaderProps) {
  const { headerTintColor: tintColor, headerTitle, title = '' } = options;
  const buttonProps = { tintColor, canGoBack: back !== undefined };
  // A title's place is the bar's own; a screen chooses its face, size and colour.
  const { fontFamily, fontSize, color = tintColor } = StyleSheet.flatten(options.headerTitleStyle) ?? {};

  return (
    <TitleBar
      title={
        typeof headerTitle === 'function'
          ? headerTitle({ children: title, tintColor })
          : (headerTitle ?? title)
      }
      titleStyle={{ color, fontFamily, ...(fontSize && { fontSize }) }}
      start={options.headerLeft?.(buttonProps)}
      end={options.headerRight?.(buttonProps)}
      onSheet={options.presentation === 'modal' && device.os === 'ios'}
      style={options.headerStyle}
    />
  );
}
