import type { NavigationContainerRef } from '@react-navigation/native';
import type { LabVisit, LabVisitOption, OrderPlace } from '#/core/records/orders';
import type { FreeRecord } from '#/core/records/values';
import type { RouteParams } from '#/core/routes';
import type { AppStore } from '#/core/store/store';
import { device } from '#/platform/device';
import type { RealtimeClient } from '#/platform/network/realtime';
import { buildFlags } from './buildFlags';
import { deployment } from './deployment';
import { forcedEdition, pregnancyValue } from './edition';
import { memberInfoExpand } from './memberInfoExpand';
import { availablePaymentMethods, paymentMethods, paymentMethodsIDs } from './paymentMethods';

export { deployment };

/** The values that the install link carried. */
export type AttributionData = {
  network?: string;
  campaign?: string;
  install_campaign?: string;
  adgroup?: string;
  creative?: string;
};

export type Testimonial = {
  text_ar?: string;
  text_en?: string;
  name_ar?: string;
  name_en?: string;
  userImage?: string;
  rating?: number;
};

const byMode = <Value>(production: Value, staging: Value): Value =>
  Constants.ProductionMode ? production : staging;

/**
 * The app's one record of settings and of state that one flow leaves for another. Nothing here is stored:
 * what must survive a restart is kept by its owner.
 */
// biome-ignore lint/complexity/noStaticOnlyClass: every part of the app reads and writes these fields by name
export class Constants {
  // Build and edition
  static COUNTRY_CODE: string | null = buildFlags.country_code;
  static ProductionMode = buildFlags.production_mode;
  static LocalMode = buildFlags.local ?? false;
  static SHOW_DEV_MENU = buildFlags.dev_menu;
  static get forcePregnancy(): boolean {
    return forcedEdition.pregnancy;
  }
  static set forcePregnancy(isForced: boolean) {
    forcedEdition.pregnancy = isForced;
  }

  // Servers and links. The plain texts keep the build's own mode when a developer chooses another.
  static API_V1_SERVER(): string {
    return Constants.LocalMode
      ? deployment.localApiHost
      : byMode(deployment.apiHost, deployment.stagingApiHost);
  }
  static PIS_SERVER(): string {
    return byMode(deployment.communityHost, deployment.stagingCommunityHost);
  }
  static MAGENTO_SERVER(): string {
    return byMode(deployment.storeHost, deployment.stagingStoreHost);
  }
  static ROCKET_CHAT_SERVER(): string {
    return byMode(deployment.liveChatServer, deployment.stagingLiveChatServer);
  }
  static SENDBIRD_APP_ID(): string {
    return byMode(deployment.hostedChatAppId, deployment.stagingHostedChatAppId);
  }
  static BASE_SEARCH_URL =
    `https://${buildFlags.production_mode ? deployment.searchHost : deployment.stagingSearchHost}/api`;
  static WEBVIEW_LINK =
    `https://${buildFlags.production_mode ? deployment.webSiteHost : deployment.stagingWebSiteHost}`;
  static PREGNANCY_STORE_LINK =
    device.os === 'ios'
      ? deployment.appStorePage + deployment.pregnancyAppStoreId
      : deployment.playStorePage + deployment.pregnancyPackageId;

  // Ids by mode or edition
  static DIABETES_CATEGORY_ID(): number {
    return byMode(Constants.DIABETES_CATEGORY_ID_LIVE || 60, Constants.DIABETES_CATEGORY_ID_DEV || 25);
  }
  static DIABETES_RECIPES_PLAN_ID(): number {
    return byMode(Constants.DIABETES_RECIPES_PLAN_ID_LIVE || 1, Constants.DIABETES_RECIPES_PLAN_ID_DEV || 1);
  }
  static PIS_GROUP_ID(): string {
    return byMode(
      Constants.PIS_GROUP_ID_LIVE || deployment.communityGroupId,
      Constants.PIS_GROUP_ID_DEV || deployment.stagingCommunityGroupId,
    );
  }
  static ADJUST_SUBSCRIPTION(): string {
    return pregnancyValue(deployment.pregnancyAdjustSubscription, deployment.adjustSubscription);
  }
  static ADJUST_UNSUBSCRIBE(): string {
    return pregnancyValue(deployment.pregnancyAdjustUnsubscribe, deployment.adjustUnsubscribe);
  }

  // Fixed tables and limits
  static paymentMethods = paymentMethods;
  static paymentMethodsIDs = paymentMethodsIDs;
  static availablePaymentMethods = availablePaymentMethods;
  static memberInfoExpand = memberInfoExpand;
  /** The name of a subscription status: the record at its id less one. */
  static statusData: readonly { status: string }[] = [
    { status: 'active' },
    { status: 'expired' },
    { status: 'unsubscribe' },
    { status: 'suspended' },
    { status: 'unpaid' },
    { status: 'limit_exceeded' },
    { status: 'pending' },
    { status: 'warning' },
    { status: 'blocked' },
  ];
  static paidQACountries = [214];
  static pregnancySubCategory = [17, 13, 20, 74];
  static calculatorCategory = [86, 17, 33];
  static supportVOIP = 1;
  static MIN_HEIGHT = 45;
  static MAX_HEIGHT = 270;
  static MIN_WEIGHT = 1.6;
  static MAX_WEIGHT = 200;

  // Replaced by the remote configuration at start
  static VERIFICATION_DIGITS_COUNT = 4;
  static CHECK_STATE_REDIRECT =
    'subscription/index,subscribe/success,subscribe/error,member/login,subscription/fortumo';
  static PIS_VERIFIED_MEMBER_IDS = [deployment.verifiedMemberId];
  static NEW_SUBSCRIPTION_FLOW = true;
  static MENTAL_HEALTH_VARIANT = 'A';
  static MENTAL_HEALTH_BANNER_DESIGN = 'A';
  static CALL_DOCTOR_BANNER_VARIANT = 'C';
  static ASK_DOCTOR_CTA = 'A';
  /** A text that lists country codes, once a configuration has been applied. */
  static PLANS_CONFIGURATION_COUNTRIES: string | readonly string[] = [];
  static NEW_SUBSCRIPTION_FLOW_VARIANT?: 'a' | 'c' | 'e';
  static TESTIMONIALS_IN_SUBSCRIPTION?: boolean;
  static COUPON_EXPERIMENT?: boolean;
  static enable_cdm?: string;
  static FORCE_PRICE_LOCAL_IN_APP_SA?: boolean;
  static customPrimaryColor?: string;
  static customSecondaryColor?: string;
  static customTertiaryColor?: string;
  static recaptchaKey?: string;
  static FOOD_ESTIMATION_BANNERS?: string;
  static FOOD_ESTIMATION_SECTION?: boolean;
  static DIABETES_CATEGORY_ID_DEV?: number;
  static DIABETES_CATEGORY_ID_LIVE?: number;
  static DIABETES_RECIPES_PLAN_ID_DEV?: number;
  static DIABETES_RECIPES_PLAN_ID_LIVE?: number;
  static PIS_GROUP_ID_DEV?: string;
  static PIS_GROUP_ID_LIVE?: string;
  static TESTIMONIALS_LIST?: Record<string, Testimonial>;
  static CHAT_AGENT_URL_SA?: string;
  static GMK?: string;
  /** In lower case, and in both languages. */
  static DRUG_DELIVERY_CITIES_NAME: string[] = [];
  static MOVE_ADDRESS_FLOW_TO_END?: boolean;
  static DRUG_DELIVERY_SERVICE_FEES?: number;
  /** The share of a lab test's price that is paid. */
  static LABS_DISCOUNT?: number;
  static CURRENCY_COVERT_KEY?: string;
  static MAILCHIMP_TOKEN?: string;
  static DIDI_LINK?: string;
  static IN_READ_QA_CLICKED?: string;
  static SHOW_PLAN_FIRST?: boolean;
  static CONTENT_PAGE_CTA_AB?: string;
  static AB_BAANER_HEADER_CTA?: string;
  static cmd_countries?: string | readonly string[];
  static DRUG_DELIVERY_COUNTRY_STRINGS?: string | readonly string[];

  // A build may set these
  static CAPTCHA_WHITE_LIST?: readonly string[];
  static DISABLE_FACEBOOK_LOGIN_PREGNANCY?: boolean;

  // The running app
  static navigator?: NavigationContainerRef<RouteParams> | null;
  static store?: AppStore;
  static translation?: Record<string, string | undefined>;
  static reverseLanguage?: Record<string, string>;
  static logTrack: FreeRecord[] = [];
  static AppConfigLoaded = false;
  static Carrier?: string;
  static noGoogleServices = false;
  static showMPU = true;
  static adjustData: AttributionData = {};
  static FORCE_SUBSCRIPTION?: string;

  // The member's session
  static memberMobile?: { phone_verified?: number | boolean; phone?: string } | null;
  static bearerToken?: string | null;
  static oneTimeToken?: string | null;
  static BIO_AUTH_ACTIVE?: boolean;
  static ACTIVE_FACE_ID?: boolean;

  // Steps that wait for a login or a verified phone
  /** The member is signed in, and the screens of the sign-in are about to close. */
  static isLeavingSignIn?: boolean;
  static postLoginAction?: (() => void) | null;
  static postVerifyAction?: (() => void) | null;
  static partnerCampaign = '';
  static hashRedirectPending?: boolean;
  static suspendedAlertShow?: boolean;
  static disableInfiteLoppWithBrwoser?: boolean;

  // Consultation and chat
  /** Only `QVPusher` touches it. */
  static pusher?: {
    client: RealtimeClient;
    config: { auth_key: string; cluster: string };
    /** For the channel that is joined next. */
    authPath: string;
    channels: Map<string, { authPath: string; leave(): void }>;
  } | null;
  static PredefinedCategory?: number | null;
  static predefinedQuestionsExists?: boolean | null;

  // Subscriptions and payments
  static couponCode?: string | null;
  static tempCoupon?: string | null;
  static pregnancyCoupon = '';
  static pregnancyPackageName?: string | null;
  static filterPackageName?: string | null;
  static paymentError?: string | null;

  // Store and orders
  static currency?: string;
  static currencyRate?: number;
  static currentAddress: FreeRecord = {};
  static userDataForLabOrder?: LabVisit | null;
  static labsAndDrugsOrderLongLat?: OrderPlace | null;
  static selectedOption?: LabVisitOption | null;
  static sellerConfirmation_text?: string | null;

  // Community, questions, search and questionnaires
  static PIS_GROUP_OBJECT?: { postCount?: number; memberCount?: number };
  static redirect_post_id?: number | string | null;
  static DEFAULT_SEARCH_VALUE?: string | null;
  static gender?: 'male' | 'female';
}
