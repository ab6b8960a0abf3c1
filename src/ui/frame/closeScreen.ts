import { StackActions } from '@react-navigation/native';

import type { ScreenProps } from '#/core/routes';

/** Closes this very screen, also when another one has opened above it meanwhile. */
export function closeScreen({ navigation, route }: Pick<ScreenProps<unknown>, 'navigation' | 'route'>): void {
  navigation.dispatch({ ...StackActions.pop(), source: route.key, target: navigation.getState().key });
}
