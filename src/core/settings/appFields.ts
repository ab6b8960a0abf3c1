import { Constants } from './constants';

/**
 * The changing fields of `Constants` that are the build's, the configuration's or the running app's. All others hold
 * what a person's flows leave for each other.
 */
const APP_FIELDS = [
  'COUNTRY_CODE',
  'ProductionMode',
  'LocalMode',
  'SHOW_DEV_MENU',
  'FORCE_SUBSCRIPTION',

  // The remote configuration
  'VERIFICATION_DIGITS_COUNT',
  'CHECK_STATE_REDIRECT',
  'PIS_VERIFIED_MEMBER_IDS',
  'NEW_SUBSCRIPTION_FLOW',
  'MENTAL_HEALTH_VARIANT',
  'MENTAL_HEALTH_BANNER_DESIGN',
  'CALL_DOCTOR_BANNER_VARIANT',
  'ASK_DOCTOR_CTA',
  'PLANS_CONFIGURATION_COUNTRIES',
  'NEW_SUBSCRIPTION_FLOW_VARIANT',
  'TESTIMONIALS_IN_SUBSCRIPTION',
  'COUPON_EXPERIMENT',
  'enable_cdm',
  'cmd_countries',
  'FORCE_PRICE_LOCAL_IN_APP_SA',
  'customPrimaryColor',
  'customSecondaryColor',
  'customTertiaryColor',
  'recaptchaKey',
  'FOOD_ESTIMATION_BANNERS',
  'FOOD_ESTIMATION_SECTION',
  'DIABETES_CATEGORY_ID_DEV',
  'DIABETES_CATEGORY_ID_LIVE',
  'DIABETES_RECIPES_PLAN_ID_DEV',
  'DIABETES_RECIPES_PLAN_ID_LIVE',
  'PIS_GROUP_ID_DEV',
  'PIS_GROUP_ID_LIVE',
  'TESTIMONIALS_LIST',
  'CHAT_AGENT_URL_SA',
  'GMK',
  'DRUG_DELIVERY_COUNTRY_STRINGS',
  'DRUG_DELIVERY_CITIES_NAME',
  'MOVE_ADDRESS_FLOW_TO_END',
  'DRUG_DELIVERY_SERVICE_FEES',
  'LABS_DISCOUNT',
  'CURRENCY_COVERT_KEY',
  'MAILCHIMP_TOKEN',
  'DIDI_LINK',
  'IN_READ_QA_CLICKED',
  'SHOW_PLAN_FIRST',
  'CONTENT_PAGE_CTA_AB',
  'AB_BAANER_HEADER_CTA',

  // What the servers offer in the phone's country
  'pregnancyCoupon',
  'pregnancyPackageName',
  'currency',
  'currencyRate',

  // The running app
  'navigator',
  'store',
  'translation',
  'reverseLanguage',
  'logTrack',
  'AppConfigLoaded',
  'Carrier',
  'noGoogleServices',
  'showMPU',
  'disableInfiteLoppWithBrwoser',
  // As the stored lock: only the logout that a member asks for lifts it.
  'BIO_AUTH_ACTIVE',
  // Its owner ends it, and needs it for that.
  'pusher',
] as const satisfies (keyof typeof Constants)[];

export type AppField = (typeof APP_FIELDS)[number];

const firstValues: Record<string, unknown> = { ...Constants };

/** Puts every field that is not the app's own back to its first value. */
export function forgetPersonalFields(): void {
  const own = new Set<string>(APP_FIELDS);
  const personal = Object.keys(Constants).filter((name) => !own.has(name));
  Object.assign(Constants, Object.fromEntries(personal.map((name) => [name, firstValues[name]])));
}
