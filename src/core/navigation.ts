import type {
  NavigationContainerRef,
  NavigationState,
  ParamListBase,
  PartialState,
} from '@react-navigation/native';

import type { OpenScreen, RouteName, TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { quietly } from '#/platform/quietly';

/** The tabs of both editions and languages. */
export type TabRoute =
  | 'QVCallDoctorTab'
  | 'QVContentTab'
  | 'QVConsultationsTab'
  | 'QVQuestionsTab'
  | 'QVNotificationsTab'
  | 'QVMenuTab'
  | 'QVPregnancyLifeTab'
  | 'QVChildPersonaTab'
  | 'QVPregnancyToolsTab'
  | 'QVPregnancyPISTAB';

export type TabName = TabRoute | keyof typeof tabsByOldName.main | keyof typeof tabsByOldName.pregnancy;

type ScreenOfTab = { name: (typeof screensOfTabs)['main' | 'pregnancy'][number]; params?: object };
type ResetState = { index?: number; routes?: (TargetRoute | ScreenOfTab)[] };

const TAB_HOST = 'HomePage';

/** What callers call a tab, and the tab's route. A name that is missing here is a route's own. */
const tabsByOldName = {
  main: {
    CallDoctorTab: 'QVCallDoctorTab',
    ContentTab: 'QVContentTab',
    LatestQuestionsTab: 'QVQuestionsTab',
    moreTab: 'QVMenuTab',
  },
  pregnancy: {
    pregnancyLife: 'QVPregnancyLifeTab',
    pregnancyTools: 'QVPregnancyToolsTab',
    CallDoctorTab: 'QVCallDoctorTab',
    moreTab: 'QVMenuTab',
  },
} satisfies Record<string, Record<string, TabRoute>>;

/** Screens that a tab shows itself, so that they need no place above the tabs. */
const screensOfTabs = {
  main: ['QVFlowOverview', 'QVContentHomeVC', 'button', 'QVLatestQuestions', 'QVProfileVC'],
  pregnancy: ['QVPregnancyDetails', 'QVPregnancyTools', 'QVFlowOverview', 'QVPregnancyPIS'],
} as const;

/**
 * Opens a screen of the root stack, or goes back to it when it is on the stack already. Nothing happens before the
 * navigator exists.
 */
export const navigate: OpenScreen = open;

/** A screen that can't be opened leaves the app where it is. */
function open(name: RouteName, params?: object) {
  // Its callers have matched the name with the parameters.
  const navigator = Constants.navigator as NavigationContainerRef<ParamListBase> | undefined;
  quietly(() => navigator?.navigate<string>(name, params, { pop: true }));
}

/** Opens a screen above the one on show, also where that is of the same kind: an article above an article. */
export const pushScreen: OpenScreen = (name: RouteName, params?: object) => {
  Constants.navigator?.dispatch({ type: 'PUSH', payload: { name, params } });
};

export function goBack() {
  if (Constants.navigator?.canGoBack()) Constants.navigator.goBack();
}

/** Closes every screen above the tabs. */
export function popToTop() {
  if (stackRoutes().length > 1) Constants.navigator?.dispatch({ type: 'POP_TO_TOP' });
}

/** Closes the screens of something that has ended, and leaves all others as they are. */
export function closeScreens(isOver: (screen: TargetRoute) => boolean): void {
  const state = Constants.navigator?.getRootState();
  const routes = state?.routes.filter((route) => route.name === TAB_HOST || !isOver(route as TargetRoute));
  if (!state || !routes || routes.length === state.routes.length) return;
  Constants.navigator?.dispatch({ type: 'RESET', payload: { ...state, routes, index: routes.length - 1 } });
}

/** Empty before the navigator is ready. */
export const keyInFront = () => Constants.navigator?.getCurrentRoute()?.key ?? '';

/** Remembers the screen that is in front, and answers later whether the user is still there. */
export function rememberScreen(): () => boolean {
  const key = keyInFront();
  return () => !key || keyInFront() === key;
}

/** Remembers the screen on top of the stack, and tells later whether it is still there, and open at all. */
export function rememberTop() {
  const keys = () => Constants.navigator?.getRootState()?.routes.map(({ key }) => key) ?? [];
  const top = keys().at(-1);
  const isOnTop = () => keys().at(-1) === top;
  const isOpen = () => !top || keys().includes(top);
  return {
    isOnTop,
    isOpen,
    /** For what lies over it now: runs once that has gone, or the screen itself. */
    whenUncovered(run: () => void): void {
      const stop = Constants.navigator?.addListener('state', () => {
        if (!isOnTop() && isOpen()) return;
        stop?.();
        run();
      });
    },
  };
}

/**
 * Remembers the screen in front, for where an answer leads from there. A call may have come over it by then, and must
 * be neither covered nor closed: it goes on after the call. Whoever has left the screen is led nowhere.
 */
export function goOnFromHere(): (goOn: () => void) => void {
  const isHere = rememberScreen();
  const top = rememberTop();
  return (goOn) => {
    if (isHere()) goOn();
    else if (!top.isOnTop() && top.isOpen()) top.whenUncovered(() => isHere() && goOn());
  };
}

/** The keys of the screens into which somebody has typed. */
const typedInto = new Set<string>();
/** And of those that a message has opened above them. */
const openedAbove = new Set<string>();

/** Somebody types into a form on the screen in front. */
export function noteTyping() {
  typedInto.add(keyInFront());
}

/** What was typed there has been saved, or has gone with its sheet. */
export function forgetTyping(screen: string) {
  typedInto.delete(screen);
}

/** Whether going to a tab would take along what somebody has typed, in front or below a message's screen. */
export function isHalfFilled(): boolean {
  const routes = Constants.navigator?.getRootState()?.routes ?? [];
  return typedInto.has(keyInFront()) || routes.some(({ key }) => openedAbove.has(key));
}

/** The screens on the stack, the tabs first. */
export function stackRoutes(): TargetRoute[] {
  return (Constants.navigator?.getRootState()?.routes ?? []) as TargetRoute[];
}

/** Goes back to the tabs and selects one. A tab that this edition or language lacks changes no selection. */
export function selectTab(tabName: TabName, params?: object) {
  const payload = { name: TAB_HOST, params: { screen: tabName, params }, pop: true };
  quietly(() => Constants.navigator?.dispatch({ type: 'NAVIGATE', payload }));
}

/** A chat is joined once, and a sign-in closes its own screens. */
const aloneOnStack: readonly RouteName[] = ['QVNewChat', 'QVAuthLandingPage'];

/**
 * Opens what a message or a link names: above a tab, or above the screens that are open, since one of them may be half
 * filled in. Only what shows something of the same kind in front gives way.
 */
export function navigationNavigate(tabName: TabName, { name, params }: TargetRoute) {
  const [, ...screens] = stackRoutes();
  const startsAfresh = aloneOnStack.includes(name) && screens.some((screen) => screen.name === name);
  if (screens.length === 0 || startsAfresh) selectTab(tabName);
  const isAboveForm = isHalfFilled();
  const givesWay = stackRoutes().at(-1)?.name === name && !typedInto.has(keyInFront());
  Constants.navigator?.dispatch({ type: givesWay ? 'REPLACE' : 'PUSH', payload: { name, params } });
  if (isAboveForm) openedAbove.add(keyInFront());
}

/** Replaces everything on the stack by the tabs, with one tab selected, and the given screens above them. */
export function navigationReset(tabName: TabName, resetState: ResetState = {}) {
  const edition = isPregnancyApp() ? 'pregnancy' : 'main';
  const tabs: Record<string, string> = tabsByOldName[edition];
  const tab: { name: string; params?: object } = { name: tabs[tabName] ?? tabName };

  // A caller may carry over the routes it found on the stack. There is one tab host.
  let routes = (resetState.routes ?? []).filter((route) => route.name !== TAB_HOST);
  const [head] = routes;
  if (head && screensOfTabs[edition].some((name) => name === head.name)) {
    tab.params = head.params;
    routes = routes.slice(1);
  }

  const payload: PartialState<NavigationState> = {
    index: routes.length,
    routes: [{ name: TAB_HOST, state: { routes: [tab] } }, ...routes],
  };
  quietly(() => Constants.navigator?.dispatch({ type: 'RESET', payload }));
}

/** How many screens to pop so that the one below the last screen of this name shows. */
export function getPreStackPage(
  navigation: { getState(): { routes: readonly { name: string }[] } },
  name: RouteName,
): number {
  const { routes } = navigation.getState();
  const position = routes.findLastIndex((route) => route.name === name);
  return position < 0 ? routes.length - 1 : routes.length - position;
}
