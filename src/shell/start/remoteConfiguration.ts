import { QVBridge } from '#/bridge/QVBridge';
import { events } from '#/core/events';
import { untilAnswered } from '#/core/service/untilAnswered';
import type { AppField } from '#/core/settings/appFields';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { readJson, storedValue } from '#/core/utils/storedValue';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { engagement } from '#/platform/vendors/engagement';
import { startFacebook } from '#/platform/vendors/facebook';
import { fetchRemoteConfig } from '#/platform/vendors/remoteConfig';

const CACHE = 'experimentData';

const text = (value: string) => value;
const flag = (value: string) => /^(1|true|t|yes|y|on)$/i.test(value);
const number = (value: string) => Number(value) || 0;
const names = (value: string) =>
  value
    .toLowerCase()
    .split(/[,،]/)
    .map((name) => name.trim())
    .filter(Boolean);

/** How each setting is read out of the parameter of its name. */
const readers = {
  FORCE_PRICE_LOCAL_IN_APP_SA: flag,
  recaptchaKey: text,
  CHECK_STATE_REDIRECT: text,
  VERIFICATION_DIGITS_COUNT: number,
  PIS_VERIFIED_MEMBER_IDS: (value) => value.split(',').map((id) => Number.parseInt(id, 10)),
  MENTAL_HEALTH_VARIANT: text,
  FOOD_ESTIMATION_BANNERS: text,
  DIABETES_CATEGORY_ID_DEV: number,
  DIABETES_CATEGORY_ID_LIVE: number,
  DIABETES_RECIPES_PLAN_ID_DEV: number,
  DIABETES_RECIPES_PLAN_ID_LIVE: number,
  NEW_SUBSCRIPTION_FLOW: flag,
  PLANS_CONFIGURATION_COUNTRIES: text,
  MENTAL_HEALTH_BANNER_DESIGN: text,
  CALL_DOCTOR_BANNER_VARIANT: text,
  ASK_DOCTOR_CTA: text,
  TESTIMONIALS_IN_SUBSCRIPTION: flag,
  PIS_GROUP_ID_DEV: text,
  PIS_GROUP_ID_LIVE: text,
  TESTIMONIALS_LIST: (value) => JSON.parse(value),
  CHAT_AGENT_URL_SA: text,
  enable_cdm: text,
  cmd_countries: text,
  DRUG_DELIVERY_COUNTRY_STRINGS: text,
  DRUG_DELIVERY_CITIES_NAME: names,
  MOVE_ADDRESS_FLOW_TO_END: flag,
  LABS_DISCOUNT: number,
  // An empty or unreadable fee must not promise free delivery.
  DRUG_DELIVERY_SERVICE_FEES: (value) => Number.parseFloat(value),
  GMK: text,
  IN_READ_QA_CLICKED: text,
  COUPON_EXPERIMENT: flag,
  CURRENCY_COVERT_KEY: text,
  CONTENT_PAGE_CTA_AB: text,
  SHOW_PLAN_FIRST: flag,
  AB_BAANER_HEADER_CTA: text,
  DIDI_LINK: text,
  MAILCHIMP_TOKEN: text,
  FOOD_ESTIMATION_SECTION: flag,
} satisfies { [Field in AppField]?: (value: string) => (typeof Constants)[Field] };

type Field = keyof typeof readers;
type Settings = Partial<Pick<typeof Constants, Field | 'NEW_SUBSCRIPTION_FLOW_VARIANT'>>;
type Colors = { primaryColor?: string; secondaryColor?: string; tertiaryColor?: string };
/** What one fetch gave. */
type ExperimentData = Settings & { colors?: Colors };

const fields = [...Object.keys(readers), 'NEW_SUBSCRIPTION_FLOW_VARIANT'] as (keyof Settings)[];
const parameterNames: Partial<Record<Field, string>> = {
  recaptchaKey: 'CAPTCHA_SITE_KEY',
  DIDI_LINK: 'DIDI_END_POINT',
};
const credentials: (keyof Settings)[] = ['GMK', 'CURRENCY_COVERT_KEY', 'MAILCHIMP_TOKEN'];

const builtIn: Settings = Object.fromEntries(fields.map((field) => [field, Constants[field]]));

/**
 * Applies the remote configuration: that of the last fetch, and then a fresh one. Settles when the former is in force,
 * so that the first screen can wait for its colours.
 */
export async function bootstrap(): Promise<void> {
  engagement.resumeInAppMessages();
  checkGoogleServices();
  setTimeout(() =>
    startFacebook(pregnancyValue(deployment.pregnancyFacebookAppId, deployment.facebookAppId)),
  );

  const cached = await storedValue<ExperimentData>(CACHE);
  if (cached) loadExperimentData(cached);
  // Only now, so that the older values never come after the fresh ones.
  untilAnswered('remoteConfiguration', async () => {
    const parameters = await fetchRemoteConfig();
    // When one is broken, what is in force stays so.
    quietly(() => {
      loadExperimentData(readParameters(parameters));
      events.emit('ABTESTLoaded');
    });
    return true;
  });
}

function loadExperimentData({ colors, ...record }: ExperimentData): void {
  if (colors) {
    Constants.customPrimaryColor = colors.primaryColor;
    Constants.customSecondaryColor = colors.secondaryColor;
    Constants.customTertiaryColor = colors.tertiaryColor;
  }
  const settings = Object.fromEntries(fields.map((field) => [field, record[field] ?? builtIn[field]]));
  Object.assign(Constants, settings);

  const kept = Object.entries({ ...record, colors }).filter(
    ([field]) => !credentials.includes(field as Field),
  );
  keyValue.set(CACHE, JSON.stringify(Object.fromEntries(kept)));
}

/** Throws when a parameter is broken: then nothing of the fetch counts. */
function readParameters(parameters: Record<string, string>): ExperimentData {
  const record: Record<string, unknown> = {
    colors: isPregnancyApp() ? undefined : readJson<Colors>(parameters.CUSTOME_COLORS),
    NEW_SUBSCRIPTION_FLOW_VARIANT: subscriptionVariant(parameters.NEW_SUBSCRIPTION_FLOW_VARIANT),
  };
  for (const [field, read] of Object.entries(readers)) {
    if (field === 'PLANS_CONFIGURATION_COUNTRIES' && isPregnancyApp()) continue;
    const value = parameters[parameterNames[field as Field] ?? field];
    // The values for staging and production come in pairs.
    const isPaired = field.endsWith('_LIVE') && field.replace('_LIVE', '_DEV') in parameters;
    if (isPaired && value === undefined) throw new Error(`No ${field}`);
    if (value !== undefined && (isPaired || !field.endsWith('_LIVE'))) record[field] = read(value);
  }
  return record;
}

function subscriptionVariant(value: string | undefined): 'a' | 'c' | 'e' {
  const forced = value !== undefined && !Constants.ProductionMode && Constants.FORCE_SUBSCRIPTION;
  const variant = forced || value;
  return variant === 'a' || variant === 'c' ? variant : 'e';
}

async function checkGoogleServices(): Promise<void> {
  const answer = await QVBridge.getIsGooglePlayServiceEnabled().catch(() => null);
  if (answer?.enabled !== '1') Constants.noGoogleServices = true;
}
