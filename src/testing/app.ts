// A file that imports this begins each test as a guest, in English, on an empty phone whose clock stands still.
import AsyncStorage from '@react-native-async-storage/async-storage';
import { CommonActions, StackRouter } from '@react-navigation/native';
import { act } from '@testing-library/react-native';
import { I18nManager } from 'react-native';
import { openScreens as screensAboveTabs } from '#/consultation/shared/running';
import { truth } from '#/consultation/tracking/look';
import type { Member } from '#/core/records/member';
import { routeOptions } from '#/core/routeOptions';
import { removeTokens } from '#/core/session/secureStore';
import { learnServerTime } from '#/core/session/serverClock';
import { logoutFunction, saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { updateUserInfo } from '#/core/store/actions';
import { rootReducer } from '#/core/store/reducer';
import { createStore, type RootState } from '#/core/store/store';
import { reverseLanguages } from '#/core/text/languageTables';
import { provideTexts } from '#/core/text/translate';
import { bootstrap as buildTheme } from '#/core/theme/theme';
import { upward } from '#/core/upward';
import type { LanguageCode } from '#/platform/language';
import { storage } from '#/platform/storage/fastStore';
import { engagement } from '#/platform/vendors/engagement';
import { canRoute } from '#/shell/navigation/canRoute';
import { followMember } from '#/shell/start/followMember';
import { aliasTable, stringTable } from '#/strings';
import { network, silence } from './network';

const DAY = 24 * 60 * 60;
const AMAL: Member = { userId: 7, member_id: 7, name: 'Amal Zaidan', gender: 'female' };
const firstConstants = { ...Constants };

/** The real store, with its middleware. Nothing of it is saved. */
export let store: ReturnType<typeof createStore>;

/** Changes where the state begins. It makes a new store, so it comes before anything is shown. */
export function startWith(slices: { [Name in keyof RootState]?: Partial<RootState[Name]> }): void {
  const state: Record<string, unknown> = { ...store.getState() };
  for (const [name, fields] of Object.entries(slices))
    state[name] = fields && Object.assign({}, state[name], fields);
  putStore(state as RootState);
}

/** Begins as a member who signed in some time ago. */
export async function signIn(fields: Member = {}): Promise<void> {
  startWith({ loggedUser: { ...AMAL, ...fields } });
  await saveJWT(tokenPair());
}

/** The phone is handed on: the member leaves, and another one signs in. */
export async function handOn(): Promise<void> {
  await act(async () => logoutFunction());
  await act(async () => void store.dispatch(updateUserInfo({ userId: 8, member_id: 8 })));
}

/** Tokens as a sign-in gets them, good for a month. `name` tells two pairs apart. */
export function tokenPair(name = 'amal') {
  const claims = Buffer.from(JSON.stringify({ exp: Math.trunc(Date.now() / 1000) + 30 * DAY }));
  const token = (kind: string) => `${kind}.${claims.toString('base64url')}.${name}`;
  return { accessToken: token('access'), refreshToken: token('refresh') };
}

export function speak(language: LanguageCode, edition: 'main' | 'pregnancy' = 'main'): void {
  I18nManager.isRTL = language === 'ar';
  Constants.forcePregnancy = edition === 'pregnancy';
  reverseLanguages();
  buildTheme();
}

/** Moves the clock, and lets everything happen that is due by then: answers, timers, drawing. */
export function pass(milliseconds = 0): Promise<void> {
  return act(() => jest.advanceTimersByTimeAsync(milliseconds));
}

/** The screens above the tabs, the one on top last. */
export function openScreens(): { name: string; params?: object }[] {
  const routes = Constants.navigator?.getRootState()?.routes ?? [];
  return routes.slice(1).map(({ name, params }) => ({ name, params }));
}

/** The tab that was last asked for, if any. */
export function shownTab(): string | undefined {
  const [tabs] = Constants.navigator?.getRootState()?.routes ?? [];
  return (tabs?.params as { screen?: string })?.screen ?? tabs?.state?.routes[tabs.state.index ?? 0]?.name;
}

/** The properties of each analytics event of this name so far. */
export function tracked(name: string): Record<string, unknown>[] {
  const { calls } = jest.mocked(engagement.recordEvent).mock;
  return calls.filter(([event]) => event === name).map(([, properties]) => properties);
}

function putStore(state: RootState): void {
  store = createStore(state);
  Constants.store = store;
}

/** The stack's own rules without anything drawn, for logic that opens screens. Every route exists. */
function undrawnNavigator(): typeof Constants.navigator {
  const router = StackRouter({ initialRouteName: 'HomePage' });
  const options = { routeNames: Object.keys(routeOptions), routeParamList: {}, routeGetIdList: {} };
  let state = router.getInitialState(options);
  const dispatch = (action: CommonActions.Action) => {
    state = router.getRehydratedState(router.getStateForAction(state, action, options) ?? state, options);
  };
  return {
    dispatch,
    navigate: (name: string, params?: object, how?: { pop?: boolean }) =>
      dispatch(CommonActions.navigate(name, params, how)),
    goBack: () => dispatch(CommonActions.goBack()),
    canGoBack: () => state.routes.length > 1,
    getRootState: () => state,
    getCurrentRoute: () => state.routes.at(-1),
    isReady: () => true,
    addListener: () => () => {},
  } as unknown as typeof Constants.navigator;
}

provideTexts({ stringTable, aliasTable });
Object.assign(upward, { followMember });

beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(engagement, 'recordEvent');
  removeTokens();
  await AsyncStorage.clear();
  storage.removePersonal();
  storage.delete('heldPayment');
  storage.delete('consultationsBegun');
  storage.delete('engagementLeft');
  storage.delete('drugReminders');
  storage.delete('lactationReminder');
  learnServerTime(Date.now());
  for (const name of Object.keys(Constants)) Reflect.deleteProperty(Constants, name);
  Object.assign(Constants, firstConstants, { AppConfigLoaded: true, navigator: undrawnNavigator() });
  canRoute.set('all');
  truth.set({});
  screensAboveTabs.set([]);
  speak('en');
  putStore(rootReducer(undefined, { type: 'start' }));
  // The store asks for this by itself after each login and logout.
  network.answer('GET countries/app-init', silence);
  // And the root view for this, whenever it is drawn for a member.
  network.answer('GET consultations/current', silence);
  // Who waits for a chat is registered for its messages.
  network.answer('GET members/current-info', silence);
});

afterEach(() => {
  jest.clearAllTimers();
});
