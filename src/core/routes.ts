import type { ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

/** A feature's routes: each name loads its screen when the screen is first opened. */
// biome-ignore lint/suspicious/noExplicitAny: each screen has parameters of its own
export type RouteScreens = Record<string, () => ComponentType<any>>;

export type ScreenProps<Params = undefined> = {
  navigation: NativeStackNavigationProp<ParamListBase>;
  route: { key: string; name: string; params: Params };
};
