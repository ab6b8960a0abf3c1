import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType, ReactElement, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { goBack } from '#/core/navigation';
import { routeOptions } from '#/core/routeOptions';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { optionsOfRoute, screenOptions } from '#/shell/navigation/screenOptions';
import { offerPress } from '#/ui/overlays/backButton';
import { WindowHost } from '#/ui/overlays/OwnWindow';
import { QVActionSheetHost } from '#/ui/overlays/QVActionSheetHost';
import { alertState } from '#/ui/overlays/QVAlert';
import { QVAlertHost } from '#/ui/overlays/QVAlertHost';
import { ToastHost } from '#/ui/overlays/toast';
import { pass, store } from './app';

// biome-ignore lint/suspicious/noExplicitAny: each screen has parameters of its own
type AnyScreen = ComponentType<any>;
type Drawn = ReturnType<typeof screen.getByText>;

const PHONE = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};
/** An alert or a sheet takes no touch while it comes in, and a button no second press right after the first. */
const FINGER_DELAY = 400;

const Stack = createNativeStackNavigator<ParamListBase>();
const Blank = () => null;

/** The phone's edges and the store, for the app's root, which brings its own hosts. */
export function Phone({ children }: { children?: ReactNode }) {
  return (
    <SafeAreaProvider initialMetrics={PHONE}>
      <Provider store={store}>{children}</Provider>
    </SafeAreaProvider>
  );
}

/** What the app's root puts around every screen. Also the `wrapper` for `renderHook`. */
export function Hosts({ children }: { children?: ReactNode }) {
  return (
    <Phone>
      {children}
      <WindowHost />
      <QVActionSheetHost />
      <QVAlertHost />
      <ToastHost />
    </Phone>
  );
}

/** Draws a view, or only the hosts for logic that shows an alert or a sheet. */
export async function show(view: ReactElement = <Blank />): Promise<void> {
  render(view, { wrapper: Hosts });
  await pass();
}

/** Opens a screen above the tabs of a real stack, under its bar. Every route but those of `others` is blank. */
export const showScreen = <Params,>(
  Screen: ComponentType<ScreenProps<Params>>,
  params?: NoInfer<Params>,
  others: Record<string, AnyScreen> = {},
): Promise<void> =>
  showStack([{ name: 'HomePage' }, { name: Screen.name, params: params ?? {} }], {
    ...others,
    [Screen.name]: Screen,
  });

/** Shows a tab's page in the same stack, with nothing above it. */
export const showTab = (Page: AnyScreen): Promise<void> =>
  showStack([{ name: 'HomePage' }], { HomePage: Page });

function showStack(
  routes: { name: string; params?: object }[],
  screens: Record<string, AnyScreen>,
): Promise<void> {
  return show(
    <NavigationContainer
      ref={(navigator) => {
        Constants.navigator = navigator as typeof Constants.navigator;
      }}
      initialState={{ routes }}
    >
      <Stack.Navigator screenOptions={screenOptions as object}>
        {Object.keys({ ...routeOptions, ...screens }).map((name) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screens[name] ?? Blank}
            options={optionsOfRoute(name)}
          />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
}

/** Presses, at a person's pace, what has this test id, text or label, and lets the answers come that are not late. */
export async function press(name: string): Promise<void> {
  await pass(FINGER_DELAY);
  const target = screen.queryByTestId(name) ?? screen.queryByText(name) ?? screen.queryByLabelText(name);
  if (!target) throw new Error(`Nothing on the screen has the test id, text or label "${name}"`);
  fireEvent.press(touchedBy(target) ?? target);
  await pass();
}

/** Opens a field's date or time picker, and saves what the wheels show. */
export async function pickStart(field: string): Promise<void> {
  await press(field);
  await press('save_date');
}

/** From a label, the library would call any `onPress` on the way up, past a button that is off or busy. */
function touchedBy(view: Drawn | null): Drawn | null {
  const takesTouch =
    typeof view?.type === 'string' && (view.props.onStartShouldSetResponder || view.props.onPress);
  return !view || takesTouch ? view : touchedBy(view.parent);
}

/** The phone's back button. */
export async function pressBack(): Promise<void> {
  await pass(FINGER_DELAY);
  act(() => void (offerPress() || goBack()));
  await pass();
}

export async function fill(testID: string, text: string): Promise<void> {
  fireEvent.changeText(screen.getByTestId(testID), text);
  await pass();
}

/** The title and body of the open alert, a line each; nothing while there is none. */
export function alertText(): string | undefined {
  const { open, options } = alertState.get();
  return open ? [options?.title, options?.body].filter(Boolean).join('\n') : undefined;
}
