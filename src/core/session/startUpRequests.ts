import type { UnknownAction } from '@reduxjs/toolkit';
import { QVBridge } from '#/bridge/QVBridge';
import { trackEvent } from '#/core/analytics';
import {
  ActivateReferralCode,
  registerDevice,
  registerPushKitToken,
  serviceConfig,
  thankAnswer,
} from '#/core/endpoints';
import { events } from '#/core/events';
import { navigationReset, type TabRoute } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { ServiceConfig } from '#/core/records/service';
import type { PlainRouteName, TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { deviceUniqueId, isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import * as actions from '#/core/store/actions';
import type { AppDispatch, AppStore } from '#/core/store/store';
import { upward } from '#/core/upward';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { currentMember } from './currentMember';
import { getToken } from './secureStore';

const AFTER_LOGIN = 1000;
/** The main edition's home sends requests of its own first. */
const AFTER_RESTORE = 20_000;
const AFTER_GUEST_START = 500;
const PUSH_REGISTRATION = 10_000;

export function onLogin({ loggedUser, action }: { loggedUser: Member; action: UnknownAction }): void {
  handOverToken(loggedUser);
  Constants.AppConfigLoaded = true;
  const restored = action.type === 'persist/REHYDRATE';
  setTimeout(
    () => initialRequests(true),
    restored ? pregnancyValue(AFTER_LOGIN, AFTER_RESTORE) : AFTER_LOGIN,
  );
}

export function onLogout({ store }: { action: UnknownAction; store: AppStore }): void {
  store.dispatch(updateServiceConfig());
  navigationReset('CallDoctorTab', { index: 0, routes: [] });
  store.dispatch(actions.updateUnreadRecommendationsCount(0));
}

/** Runs after every action. */
export function generalMiddleware({ action }: { store: AppStore; action: UnknownAction }): void {
  if (!Constants.AppConfigLoaded) setTimeout(startAsGuest, AFTER_GUEST_START);
  // A sign-in that still has to leave its screens goes on by itself after that.
  if (action.type === actions.loginUser.type && !Constants.isLeavingSignIn) loginCallback();
}

function startAsGuest(): void {
  if (Constants.AppConfigLoaded) return;
  Constants.AppConfigLoaded = true;
  initialRequests(false);
}

function initialRequests(loggedIn: boolean): void {
  Constants.store?.dispatch(updateServiceConfig());
  if (!loggedIn) return;
  setTimeout(() => {
    registerPushToken();
    registerVoipToken();
  }, PUSH_REGISTRATION);
}

async function handOverToken({ userId }: Member): Promise<void> {
  if (!QVBridge.updateAccessToken) return;
  const token = await getToken();
  if (token) QVBridge.updateAccessToken(token, String(userId ?? ''));
}

async function registerPushToken(): Promise<void> {
  const token = await upward.getFCMToken();
  if (!token) return;
  registerDevice({ registration_id: token });
  const registered = await keyValue.get('buildNumber');
  if (!registered || Number.parseInt(registered, 10) < Number.parseInt(device.buildNumber, 10)) {
    keyValue.set('buildNumber', device.buildNumber);
  }
}

function registerVoipToken(): void {
  const member = currentMember();
  QVBridge.getPushKitCredentials?.((token) => {
    if (token && member) registerPushKitToken({ member_id: member.member_id, token, udid: deviceUniqueId() });
  });
}

/** Reads what the service offers in the user's country. */
export function updateServiceConfig() {
  return async (dispatch: AppDispatch): Promise<void> => {
    const { code, data } = await serviceConfig({ FC: true });
    if (code !== 200 || !data) return;
    try {
      applyServiceConfig(dispatch, data);
    } catch {
      // An incomplete configuration counts as far as it goes.
    }
  };
}

function applyServiceConfig(dispatch: AppDispatch, config: ServiceConfig): void {
  const { gsm, chat, free_questions, video } = config.countryMedium;
  const open = (medium: unknown) => (Number(medium) === 1 ? 1 : 0);
  dispatch(
    actions.updateServiceMediums({
      gsm: open(gsm),
      chat: open(chat),
      free_questions: open(free_questions),
      video: open(video),
    }),
  );
  dispatch(actions.updateQuestionImagesCount(config.questionImageCount));
  if (pregnancyValue(config.force_pregnancy_update, config.force_user_update)) {
    const link = pregnancyValue(config.force_pregnancy_update_link, config.force_user_update_link);
    dispatch(actions.updateModalView(upward.forceUpdateView(link)));
  }
  dispatch(actions.updateWhatsAppContactNumber(config.whatsappContactNumber));
  keyValue.set('contactNumber', config.contactNumber ?? '');
  if (config.supportedCountryCodes) {
    keyValue.set('supportedCountryCodes', JSON.stringify(config.supportedCountryCodes));
  }
  if (config.userCountryCode) takeCountry(config.userCountryCode);
  if (config.pregnancyCouponCode) Constants.pregnancyCoupon = config.pregnancyCouponCode;
  if (isPregnancyApp() && config.pregnancyPackageName) {
    Constants.pregnancyPackageName = config.pregnancyPackageName;
  }
  const chatAgent = pregnancyValue(config.pregnancy_app_chat_agent, config.user_app_chat_agent);
  if (chatAgent) dispatch(actions.updateChatAgentUrl(chatAgent));
}

function takeCountry(code: string): void {
  const chosenByDeveloper = Constants.SHOW_DEV_MENU && !Constants.ProductionMode;
  if (!chosenByDeveloper) {
    Constants.COUNTRY_CODE = code;
    keyValue.set('userCountryCode', code);
    events.emit('countryCodeChanged');
  }
  analytics.setUserProperties({ custom_country_code: code });
}

/** Goes on with what was waiting for the login. */
export function loginCallback(): void {
  if (isPregnancyApp()) submitReferralCode();
  Constants.partnerCampaign = Constants.adjustData.campaign ?? '';
  const step = Constants.postLoginAction;
  Constants.postLoginAction = null;
  step?.();
  reopenPendingScreen();
}

async function submitReferralCode(): Promise<void> {
  const code = await keyValue.get('referral_code');
  if (!code) return;
  trackEvent('Referral Code Submitted', { referral_code: code });
  keyValue.remove('referral_code');
  ActivateReferralCode({ referral_code: code });
}

/** Opens the screen whose guest was sent to sign in. At most one is served by a login. */
function reopenPendingScreen(): void {
  const { pendingThanksQuestion, pendingLoginView, profilePendingView } = Constants;
  const tab = shownTab();
  const path = profilePendingView?.split('/').map((name) => ({ name: name as PlainRouteName })) ?? [];

  if (tab === 'QVMenuTab' && profilePendingView) {
    reopen(tab, [{ name: 'QVProfileVC' }, ...path]);
  } else if (pendingThanksQuestion) {
    const { answerId, questionId } = pendingThanksQuestion;
    thankPendingAnswer(answerId, questionId);
    Constants.pendingThanksQuestion = null;
    reopen(tab, [{ name: 'QVNewQuestionDetails', params: { questionId, loginRedirect: true } }, ...path]);
  } else if (pendingLoginView) {
    Constants.pendingLoginView = null;
    reopen(tab, [{ name: pendingLoginView }, ...path]);
  }
}

function reopen(tab: TabRoute | undefined, routes: TargetRoute[]): void {
  Constants.profilePendingView = null;
  navigationReset(tab ?? 'CallDoctorTab', { index: routes.length - 1, routes });
}

async function thankPendingAnswer(answerId: number, questionId: number): Promise<void> {
  const { code } = await thankAnswer({ answer_id: answerId });
  if (code === 200) events.emit('AnswerThanks', { questionId, answerId, isThanks: true });
}

/** The tab on show under the screens of the root stack. */
function shownTab(): TabRoute | undefined {
  const home = Constants.navigator?.getRootState()?.routes.find(({ name }) => name === 'HomePage');
  const tabs = home?.state;
  return tabs?.routes[tabs.index ?? 0]?.name as TabRoute | undefined;
}
