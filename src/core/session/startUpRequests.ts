import type { UnknownAction } from '@reduxjs/toolkit';
import { QVBridge } from '#/bridge/QVBridge';
import { registerDevice, registerPushKitToken } from '#/core/endpoints';
import { navigationReset } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { hasAnswered } from '#/core/service/responses';
import { untilAnswered } from '#/core/service/untilAnswered';
import { Constants } from '#/core/settings/constants';
import { deviceUniqueId, pregnancyValue } from '#/core/settings/edition';
import * as actions from '#/core/store/actions';
import type { AppStore } from '#/core/store/store';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { currentMember } from './currentMember';
import { loginCallback } from './loginCallback';
import { getFCMToken } from './pushToken';
import { rememberMember } from './rememberMember';
import { getToken } from './secureStore';
import { updateServiceConfig } from './serviceConfiguration';

const AFTER_LOGIN = 1000;
/** The main edition's home sends requests of its own first. */
const AFTER_RESTORE = 20_000;
const AFTER_GUEST_START = 500;
const PUSH_REGISTRATION = 10_000;

export function onLogin({ loggedUser, action }: { loggedUser: Member; action: UnknownAction }): void {
  handOverToken(loggedUser);
  Constants.AppConfigLoaded = true;
  const restored = action.type === 'persist/REHYDRATE';
  // Who has just signed in may ask a doctor and lock the phone at once.
  if (!restored) registerPhone();
  setTimeout(
    () => initialRequests(restored),
    restored ? pregnancyValue(AFTER_LOGIN, AFTER_RESTORE) : AFTER_LOGIN,
  );
}

export function onLogout({ store }: { store: AppStore }): void {
  store.dispatch(updateServiceConfig());
  navigationReset('CallDoctorTab', { index: 0, routes: [] });
}

/** Runs after every action. */
export function generalMiddleware({ action }: { action: UnknownAction }): void {
  if (!Constants.AppConfigLoaded) setTimeout(startAsGuest, AFTER_GUEST_START);
  // A sign-in that still has to leave its screens goes on by itself after that.
  if (action.type === actions.loginUser.type && !Constants.isLeavingSignIn) loginCallback();
}

function startAsGuest(): void {
  if (Constants.AppConfigLoaded) return;
  Constants.AppConfigLoaded = true;
  initialRequests(false);
}

function initialRequests(registersPhone: boolean): void {
  Constants.store?.dispatch(updateServiceConfig());
  if (registersPhone) setTimeout(registerPhone, PUSH_REGISTRATION);
}

/** Has the member's messages and calls come to this phone. */
export function registerPhone(): void {
  const isSameMember = rememberMember();
  untilAnswered('pushToken', async () => !isSameMember() || registerPushToken(isSameMember));
  untilAnswered('callToken', async () => !isSameMember() || registerVoipToken());
}

async function handOverToken({ userId }: Member): Promise<void> {
  if (!QVBridge.updateAccessToken) return;
  const token = await getToken();
  if (token) QVBridge.updateAccessToken(token, String(userId ?? ''));
}

async function registerPushToken(isSameMember: () => boolean): Promise<boolean> {
  const token = await getFCMToken();
  if (!token || !isSameMember()) return false;
  // Written first: a logout during the request must find it.
  keyValue.set('registeredToken', token);
  const response = await registerDevice({ registration_id: token });
  const registered = await keyValue.get('buildNumber');
  if (!registered || Number.parseInt(registered, 10) < Number.parseInt(device.buildNumber, 10)) {
    keyValue.set('buildNumber', device.buildNumber);
  }
  return hasAnswered(response);
}

/** Without it no call rings on an iPhone whose app is closed. */
async function registerVoipToken(): Promise<boolean> {
  if (!QVBridge.getPushKitCredentials) return true;
  const token = await new Promise<string>((resolve) => QVBridge.getPushKitCredentials?.(resolve));
  const { member_id } = currentMember() ?? {};
  if (!token || !member_id) return !member_id;
  return hasAnswered(await registerPushKitToken({ member_id, token, udid: deviceUniqueId() }));
}
