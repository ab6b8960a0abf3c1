import type { NativeStackHeaderProps } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';

import { device } from '#/platform/device';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { Guard } from '#/ui/status/Guard';

/** Draws the header options of a stack screen, the same on every platform. */
export function QVHeader(props: NativeStackHeaderProps) {
  const plainBar = () => (
    <TitleBar title="" start={props.back && navigationBack(() => props.navigation.goBack())} />
  );
  return (
    <Guard fallback={plainBar}>
      <ScreenBar {...props} />
    </Guard>
  );
}

function ScreenBar({ options, back }: NativeStackHeaderProps) {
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
