import { StatusBar } from 'react-native';

import { useIsInFront } from '#/ui/hooks/useIsInFront';

/** For a screen with a light top. It holds only while that screen is the one to see. */
export function DarkStatusBar() {
  return useIsInFront() && <StatusBar animated barStyle="dark-content" />;
}
