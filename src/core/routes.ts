import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

import type { routeOptions } from './routeOptions';

export type RouteName = keyof typeof routeOptions;

// biome-ignore lint/suspicious/noExplicitAny: each screen has parameters of its own
export type LoadScreen = () => ComponentType<any>;

/** A feature's routes. The bundler runs a screen's file only when its row is called. */
export type RouteScreens = { [Name in RouteName]?: LoadScreen };

/** Every screen by its route name. The shell fills it from the features' lists. */
// biome-ignore lint/suspicious/noEmptyInterface: only an interface can be filled from elsewhere
export interface Screens {}

type ParamsOf<Load> = Load extends () => (props: infer Props) => unknown
  ? Props extends { route: { params: infer Params } }
    ? // A screen that needs none of its parameters opens without any.
      object extends Params
      ? Params | undefined
      : Params
    : undefined
  : never;

/** A screen's own props say what it takes. A route without a screen does not compile. */
export type RouteParams = { [Name in RouteName]: ParamsOf<Screens[Name]> };

/** The screens that need no parameters. */
export type PlainRouteName = {
  [Name in RouteName]: undefined extends RouteParams[Name] ? Name : never;
}[RouteName];

/** A screen with what it takes. */
export type TargetRoute =
  | { [Name in RouteName]: { name: Name; params: RouteParams[Name] } }[RouteName]
  | { name: PlainRouteName; params?: undefined };

export type OpenScreen = <Name extends RouteName>(
  name: Name,
  ...params: [Name] extends [PlainRouteName] ? [params?: RouteParams[Name]] : [params: RouteParams[Name]]
) => void;

export type Navigation = NativeStackNavigationProp<RouteParams>;

export type ScreenProps<Params = undefined> = {
  navigation: Navigation;
  route: { key: string; name: string; params: Params };
};
