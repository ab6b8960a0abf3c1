import { CommonActions } from '@react-navigation/native';
import Toast from 'react-native-toast-message';

import { memberLogin } from '#/account/signIn/memberLogin';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { takeUpQuestion } from '#/consultation/flow/takeUpQuestion';
import { selectTab, type TabName } from '#/core/navigation';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { stateSaved } from '#/core/store/persistence';
import { builtInTexts } from '#/core/text/translate';
import { styleObject } from '#/core/theme/theme';
import { CENTRE_BUTTON } from '#/shell/tabs/tabs';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';

const TAB_HOST = 'HomePage';

function navigator() {
  if (!Constants.navigator) throw new Error('The app has not started.');
  return Constants.navigator;
}

function stack() {
  const state = navigator().getRootState();
  if (!state) throw new Error('The app has no screens yet.');
  return state;
}

function resetTo(routes: { name: string; params?: object }[]): void {
  QVAlert.hide();
  QVActionSheet.hide(true);
  Toast.hide();
  navigator().dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
}

/** What journeys ask of the running app, where going there by hand is not what they are about. */
const handle = {
  routeNames: (): string[] => [...stack().routeNames],

  /** Known once a tab has been opened. */
  tabNames: () =>
    (stack().routes[0]?.state?.routeNames ?? []).filter((name) => name !== CENTRE_BUTTON) as TabName[],

  /** The routes on the stack, the tabs first. */
  openRoutes: (): string[] => stack().routes.map(({ name }) => name),

  /** The screen on top, or the selected tab. */
  shownRoute: (): string | undefined => navigator().getCurrentRoute()?.name,

  /** Closes everything above the tabs, and opens one screen there. The tabs themselves open afresh. */
  openScreen(name: string, params?: object): void {
    resetTo([...(name === TAB_HOST ? [] : stack().routes.slice(0, 1)), { name, params }]);
  },

  selectTab,

  dispatch: (action: { type: string }): void => void Constants.store?.dispatch(action),

  /** As the sign-in screen does it. */
  signIn: (email: string, password: string): void =>
    void memberLogin({
      method: 'email',
      credentials: { email, password },
      navigation: navigator(),
      startLoading() {},
      stopLoading() {},
    }),

  signOut: (): void => void (Constants.store && logoutAction(Constants.store.dispatch)),

  /** As at a start: a running consultation opens, a closed one asks for its rating. */
  async checkLastConsultation(): Promise<void> {
    await takeUpQuestion();
    checkPopUp();
  },

  /** As if the consultation had been sent or booked on this phone. */
  begunHere: begunHere.add,

  isSignedIn: (): boolean => Boolean(currentMember()),
  stateSaved,
  /** What the app keeps in memory: its state, which is saved encrypted, its screens' parameters and its log. */
  held: (): string => JSON.stringify([Constants.store?.getState(), stack(), Constants.logTrack]),
  texts: () => builtInTexts(),
  themeValues: (): unknown[] => Object.values(styleObject),
};

export type JourneyHandle = typeof handle;

/** Only builds with the gallery hold this file. */
export function publishJourneyHandle(): void {
  Object.assign(globalThis, { journeyHandle: handle });
}
