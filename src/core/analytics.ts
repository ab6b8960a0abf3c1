import { HAND_OFF_CAMPAIGN } from '#/core/links/handOff';
import { type AttributionData, Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { isPregnancyApp } from '#/core/settings/edition';
import { storedValue } from '#/core/utils/storedValue';
import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { engagement } from '#/platform/vendors/engagement';
import { events } from './events';
import { qv_log } from './logger';
import { navigate } from './navigation';
import { upward } from './upward';

type Props = Record<string, unknown>;

/** The events that the app-analytics service also gets. The engagement service gets all. */
const ANALYTICS_EVENTS = new Set([
  'Account Charged',
  'whatsapp_widget_clicked',
  'Signup Presented',
  'Consultation Lead',
  'Direct payment page presented',
  'Consultation Form Presented',
  'Subscription Renew',
  'Consultation Form Submitted',
  'medium_select_page_presented',
  'Already Subscribed',
  'consultation_form_submitted',
  'cons_medium_selected',
  'Already Registered',
  'Plans Presented',
  'Payment Details Presented',
  'Content Type Viewed',
  'Payment Packages Presented',
  'Payment Package Selected',
]);

/** The settings that say which variants this run of the app shows. */
const AB_PARAMETERS = [
  'enable_cdm',
  'NEW_SUBSCRIPTION_FLOW_VARIANT',
  'COUPON_EXPERIMENT',
  'MENTAL_HEALTH_BANNER_DESIGN',
  'CALL_DOCTOR_BANNER_VARIANT',
  'ASK_DOCTOR_CTA',
  'TESTIMONIALS_IN_SUBSCRIPTION',
] as const;

const MAGIC_LINK = 'Magic_link';

/** What has been done since the last member left, for the engagement service. */
let waiting: (() => void)[] = [];

const hasMemberLeft = (): boolean => storage.getBoolean('engagementLeft') === true;

/** The engagement service has no logout: all counts as this member's until another one signs in, and so waits for that. */
export function leaveEngagement(): void {
  storage.set('engagementLeft', true);
}

/** `isNobodys` says whether the member had left when it happened. */
function tellEngagement(tell: () => void, isNobodys = hasMemberLeft()): void {
  if (isNobodys && hasMemberLeft()) waiting.push(tell);
  else tell();
}

/** Reports what the user did. Callers don't wait for it, and never pass passwords, tokens or PIN codes. */
export async function trackEvent(name: string, properties: Props = {}): Promise<void> {
  const isNobodys = hasMemberLeft();
  const props = { ...properties, ...appFields(), ...getABTESTParams(), ...(await installFields()) };
  tellEngagement(() => engagement.recordEvent(name, props), isNobodys);
  if (ANALYTICS_EVENTS.has(name)) {
    const friendlyProps = Object.entries(props).map(([key, value]) => [convertToFirbaseFriendly(key), value]);
    analytics.logEvent(convertToFirbaseFriendly(name), Object.fromEntries(friendlyProps));
  }
  qv_log('analytic', { trackName: name });
}

/** Tells the engagement service who has signed in. */
export function cleverTapLogin(profile: Props = {}): void {
  const fields = { ...profile, ...profileFields(), 'MSG-whatsapp': true, ...getABTESTParams() };
  engagement.login(fields);
  storage.delete('engagementLeft');
  for (const tell of waiting) tell();
  waiting = [];
  engagement.firstSeen('App Launched').then((date) => {
    if (date) engagement.updateProfile({ AppLaunchedDate: date });
  });
  cleverTapProfileSet(fields);
  qv_log('analytic', { trackName: 'cleverTapLogin' });
}

export function cleverTapProfileSet(properties: Props = {}): void {
  const fields = { ...properties, ...profileFields(), ...getABTESTParams() };
  tellEngagement(() => engagement.updateProfile(fields));
  qv_log('analytic', { trackName: 'cleverTapProfileSet' });
}

/** The text of a field of the user's own profile in the engagement service; null when there is none. */
export async function engagementField(name: string): Promise<string | null> {
  return hasMemberLeft() ? null : engagement.profileProperty(name);
}

/** `token` names an attribution event: one of the settings `ADJUST_SUBSCRIPTION()` and its like. */
export function sendAdjustEvent(token: string, properties: Props = {}): void {
  qv_log('analytic', { trackName: token });
  trackEvent(`adjust_${token}`, properties);
}

/** Reads the link through which the app was installed or first opened, and starts what it asks for. */
export function extractInstallURL(link?: string | null): void {
  if (!link) return;
  const { path, query } = splitLink(link);
  const data: AttributionData = {};

  const referralCode = isPregnancyApp() && query.get('referral_code');
  if (referralCode) {
    data.campaign = referralCode;
    trackEvent('Referral Code Detected', { referral_code: referralCode });
    keyValue.set('referral_code', referralCode);
  }
  const campaign = query.get('campaign');
  if (campaign) {
    data.campaign = campaign;
    data.install_campaign = campaign;
    trackEvent('Campaign Tracked', { campaign });
  }
  const adgroup = query.get('adgroup');
  if (adgroup) data.adgroup = adgroup;
  const creative = query.get('creative');
  if (creative) data.creative = creative;

  if (path.includes('/r/')) {
    data.campaign = MAGIC_LINK;
    data.install_campaign ??= MAGIC_LINK;
    data.creative = path.split('/').filter(Boolean).at(-1);
  } else if (campaign !== HAND_OFF_CAMPAIGN && /https|www/.test(link)) {
    // A hand-off's address is only the store's page, and it holds the member's token.
    openTarget(link);
  }

  keepFirst(data);
  Constants.adjustData = { ...data };
  if (data.campaign === HAND_OFF_CAMPAIGN) {
    keyValue.set(HAND_OFF_CAMPAIGN, JSON.stringify('attribution'));
    events.emit('handlePregInstallRedirect');
  }
  if (data.campaign === MAGIC_LINK) events.emit('handleAutoLogin');
  if (data.adgroup === 'coupon') events.emit('openAuthFlow');
}

function getABTESTParams(): Props {
  return Object.fromEntries(AB_PARAMETERS.map((name) => [name, Constants[name]]));
}

/** The analytics service takes lower-case names without blanks and hyphens. */
function convertToFirbaseFriendly(name = ''): string {
  return name.toLowerCase().replaceAll(' ', '_').replaceAll('-', '');
}

function appFields(): Props {
  return { AppType: isPregnancyApp() ? 'Pregnancy' : 'User', OS: device.os };
}

function profileFields(): Props {
  return { ...appFields(), ...(!isPregnancyApp() && { UserAppType: deployment.userAppType }) };
}

/** The campaign that this installation came from. */
async function installFields(): Promise<Props> {
  const stored = await storedValue<AttributionData & { action?: string }>('ADJUST_VALUES');
  const campaign = stored?.install_campaign || stored?.campaign;
  return {
    ...(campaign && { install_campaign: campaign }),
    ...(stored?.action && { install_action: stored.action }),
  };
}

function splitLink(link: string): { path: string; query: URLSearchParams } {
  const [address = ''] = link.split('#');
  const [page = '', ...query] = address.split('?');
  return { path: page.replace(/^[^/]*:\/\/[^/]*/, ''), query: new URLSearchParams(query.join('?')) };
}

async function openTarget(link: string): Promise<void> {
  const target = await upward.exportContentDeepLinking(link, true);
  upward.handleDeepLinkingRedirect(target, navigate, true);
}

/** The first campaign of an installation is the one that stays. */
async function keepFirst(data: AttributionData): Promise<void> {
  if (!data.campaign || (await keyValue.get('ADJUST_VALUES'))) return;
  const { creative, ...rest } = data;
  // For these two, `creative` signs a member in.
  const holdsSecret = data.campaign === MAGIC_LINK || data.campaign === HAND_OFF_CAMPAIGN;
  keyValue.set('ADJUST_VALUES', JSON.stringify(holdsSecret ? rest : data));
}
