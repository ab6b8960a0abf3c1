import type { ParamListBase } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { useTinyStore } from '#/ui/hooks/tinyStore';
import { routes } from './routes';
import { ScreenGuard } from './ScreenGuard';
import { optionsOfRoute, screenOptions } from './screenOptions';

const Stack = createNativeStackNavigator<ParamListBase>();

/** Every screen of the app. The first holds the tabs; the others open above it. */
export function QVStack() {
  const screens = useTinyStore(routes);
  return (
    <Stack.Navigator
      initialRouteName="HomePage"
      screenOptions={screenOptions}
      screenLayout={({ navigation, children }) => (
        <ScreenGuard navigation={navigation}>{children}</ScreenGuard>
      )}
    >
      {Object.entries(screens).map(([name, getComponent]) => (
        <Stack.Screen
          key={name}
          name={name}
          getComponent={getComponent}
          options={() => optionsOfRoute(name)}
          // A screen may be opened without any, and reads them all the same.
          initialParams={{}}
        />
      ))}
    </Stack.Navigator>
  );
}
