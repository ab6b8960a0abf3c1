/*
 * Mounts a tab navigator inside a native stack, within a Redux provider and beside a toast host,
 * and registers the whole as the root. `EmptyApp` leads to `Home` and `Home` to `Screen`, so a
 * start passes through these libraries with next to nothing to show. phone.ts takes its start time
 * and view count as the bare figures for the guest's and the member's start.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import Toast from 'react-native-toast-message';
import { Provider } from 'react-redux';

const Stack = createNativeStackNavigator<ParamListBase>();
const Tabs = createBottomTabNavigator<ParamListBase>();
/**
 * The reducer answers every action with null, so no dispatch changes the state.
 */
const store = configureStore({ reducer: () => null });

/** What an app on the same libraries needs at least: a tab in a stack, with one word and one icon. */
function EmptyApp() {
  return (
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Home" component={Home} />
        </Stack.Navigator>
      </NavigationContainer>
      <Toast />
    </Provider>
  );
}

function Home() {
  return (
    <Tabs.Navigator screenOptions={{ headerShown: false }}>
      <Tabs.Screen name="Tab" component={Screen} />
    </Tabs.Navigator>
  );
}

function Screen() {
  return (
    <>
      <Text>Hello</Text>
      <Svg width={24} height={24} viewBox="0 0 24 24">
        <Path d="M4 12h16" stroke="black" />
      </Svg>
    </>
  );
}

registerRootComponent(EmptyApp);
