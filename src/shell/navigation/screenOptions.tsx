import type { ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions, NativeStackNavigationProp } from '@react-navigation/native-stack';
import { type RouteOptions, routeOptions } from '#/core/routeOptions';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { navigationBarStyle } from '#/core/theme/theme';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVHeader } from './QVHeader';

type Props = { navigation: NativeStackNavigationProp<ParamListBase> };

/** What every screen of the stack starts from. */
export function screenOptions({ navigation }: Props): NativeStackNavigationOptions {
  // The bar draws its background itself; the stack would draw it a second time.
  const { headerBackground: _, ...bar } = navigationBarStyle();
  const isFirst = navigation.getState().routes.length < 2;
  return {
    ...bar,
    title: '',
    header: QVHeader,
    headerLeft: isFirst ? undefined : () => navigationBack(() => navigation.goBack(), '#FFFFFF'),
    animation: device.os === 'ios' ? 'default' : 'fade',
    contentStyle: { backgroundColor: '#FFFFFF' },
  };
}

/** What one screen changes of it. */
export function optionsOfRoute(name: string): NativeStackNavigationOptions {
  const table: Record<string, RouteOptions> = routeOptions;
  const { header, title, backButton, swipeBack, enters, presentation } = table[name] ?? {};
  return {
    ...(header === false && { headerShown: false }),
    ...(title && {
      title: t(typeof title === 'string' ? title : pregnancyValue(title.pregnancy, title.main)),
    }),
    ...(backButton === false && { headerLeft: undefined }),
    ...(swipeBack === false && { gestureEnabled: false }),
    ...(enters && { animation: enters === 'slide_from_right' && isRTL() ? 'slide_from_left' : enters }),
    ...(presentation && { presentation }),
  };
}
