import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { getContentTypeFromURL } from '#/core/endpoints';
import { hostOf, isOwnSite, isWebAddress } from '#/core/links/addresses';
import { openWebAddress } from '#/core/links/openWebAddress';
import { inviteFriend } from '#/core/links/sharing';
import { navigate as openScreen } from '#/core/navigation';
import type { OpenScreen, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import type { DeepLink } from '#/core/upward';
import { getStaticCalculatorByID } from '#/core/utils/calculators';
import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { dynamicLinks } from '#/platform/vendors/dynamicLinks';
import { handleHashInfo } from './handleHashInfo';
import { handleOpenSubscription } from './handleOpenSubscription';
import { AFTER_SIGN_IN, signInFirst } from './signInFirst';

type ContentLink = {
  /** The link holds one of these texts. */
  marks?: readonly string[];
  /** The link names one record by its number. */
  numbered?: true;
  action: DeepLink['redirectAction'];
  contentType?: string;
};

/** What a web address shows in the app: the first row that fits. */
const contentLinks: readonly ContentLink[] = [
  { marks: ['Noapp'], action: 'QVWebView' },
  { marks: ['/subscription', '/subscribe'], action: 'NONE' },
  { marks: ['/consultation/'], action: 'CONSULTATION' },
  { marks: ['مقالات-طبية'], numbered: true, action: 'QVArticleDetailsVC', contentType: 'article' },
  { marks: ['اخبار-طبية'], numbered: true, action: 'QVArticleDetailsVC', contentType: 'news' },
  { marks: ['فيديوهات-طبية'], numbered: true, action: 'QVArticleDetailsVC', contentType: 'video' },
  { marks: ['اسئلة-طبية'], numbered: true, action: 'QVNewQuestionDetails' },
  { marks: ['الدليل-الطبي'], numbered: true, action: 'QVDaleelDetails' },
  { numbered: true, action: 'QVWebView' },
  { marks: ['اسئلة-طبية/اسأل-قلفورا'], action: 'askFreeQuestion' },
  { action: 'QVWebView' },
];

/** The pages that belong into the user's own browser, where they may be signed in. */
const ASSISTANT = 'zuvo';
const SIGN_IN = 'member/login';

/**
 * Tells what a web address means to the app. Null for what is no web address, or can't be read. With
 * `ownDomainOnly`, for a link from outside, no other site's page opens in the browser over the app.
 */
export async function exportContentDeepLinking(
  address: string,
  ownDomainOnly = false,
): Promise<DeepLink | null> {
  if (!address?.includes('http')) return null;
  if (ownDomainOnly ? isOwnSite(address) : isWebAddress(address)) openInBrowser(address);
  try {
    // Keeps the escapes that hold an address together, such as "&" within a value.
    const url = decodeURI(await resolveShortLink(address));
    if (isWebHome(url)) return { redirectAction: '', redirectParams: {}, extractLink: url };

    const numbers = url.replace(/%[\da-f]{2}/gi, ' ').match(/\d+/g) ?? [];
    const row = contentLinks.find(
      ({ marks, numbered }) =>
        (!marks || marks.some((mark) => url.includes(mark))) && (!numbered || numbers.length > 0),
    );
    if (!row) return null;
    if (row.action === 'NONE') handleOpenSubscription(Boolean(await getToken()), url);
    return { redirectAction: row.action, redirectParams: paramsOf(row, url, numbers), extractLink: url };
  } catch {
    return null;
  }
}

/** The address behind one of the service's short links, or the link itself. Rejects when nobody answers. */
export async function resolveShortLink(url: string): Promise<string> {
  if (hostOf(url) !== deployment.shortLinkHost) return url;
  return (await dynamicLinks.resolve(url)) || url;
}

/**
 * Opens what `exportContentDeepLinking` found. `navigate` opens a screen the way the caller wants. Addresses of other
 * sites go to the phone's browser, and with `openExternally` all that have no screen of their own. What is no longer
 * `isAwaited` opens nothing.
 */
export function handleDeepLinkingRedirect(
  link: DeepLink | null,
  navigate: OpenScreen = () => {},
  openExternally = false,
  isAwaited = () => true,
): void {
  if (!link) return;
  const { redirectAction: action, redirectParams: params, extractLink: url = '' } = link;

  if (!action) {
    if (openExternally) openWebAddress(url);
  } else if (action === 'CONSULTATION') {
    showConsultationMediums();
  } else if (action === 'askFreeQuestion') {
    const ask = () => openScreen('QVAskFreeQuestion');
    if (currentMember()) ask();
    else signInFirst(ask, AFTER_SIGN_IN);
  } else if (action === 'QVWebView' && url.includes('/r/')) {
    handleHashInfo(url, Constants.navigator);
  } else if (url.includes('member/referral')) {
    inviteFriend();
  } else if (action === 'QVWebView') {
    openPage();
  } else if (action !== 'NONE') {
    navigate(action, params);
  }

  /** The web site shows some records that the app has a screen for. Only the service knows which. */
  async function openPage(): Promise<void> {
    const screen = await screenOfPage(url);
    if (!isAwaited()) return;
    if (screen) navigate(screen.name, screen.params);
    else if (openExternally || !isOwnSite(url)) openWebAddress(url);
    else navigate('QVWebView', { ...params, url });
  }
}

async function screenOfPage(link: string): Promise<TargetRoute | undefined> {
  const { code, data } = await getContentTypeFromURL({ link });
  const { content_type, content_id = '', extra } = (code === 200 && data?.parsed_url) || {};
  switch (content_type?.toLowerCase()) {
    case 'term':
      return { name: 'QVTermDetailsVC', params: { termId: content_id } };
    case 'drug':
      return {
        name: 'QVDrugDetailsVC',
        params: { drugId: content_id, drugType: extra?.drug_type === 'commercial' ? 'commercial' : 'drug' },
      };
    case 'medical_calculator': {
      const calculator = getStaticCalculatorByID(content_id);
      if (calculator) return { name: calculator };
      return isOwnSite(link) ? { name: 'QVWebView', params: { url: link } } : undefined;
    }
    default:
      return undefined;
  }
}

async function openInBrowser(url: string): Promise<void> {
  const isAssistant = url.includes(ASSISTANT) && !Constants.disableInfiteLoppWithBrwoser;
  if (!isAssistant && !url.includes(SIGN_IN)) return;
  try {
    if (await inAppBrowser.isAvailable()) {
      await inAppBrowser.open(url);
    } else if (!Constants.disableInfiteLoppWithBrwoser) {
      // The browser may hand the address straight back to the app.
      Constants.disableInfiteLoppWithBrwoser = true;
      await openWebAddress(url);
    }
  } catch {
    // The page also opens in the app.
  }
}

function isWebHome(url: string): boolean {
  const home = `https://${deployment.webSiteHost}`;
  return url.startsWith(home) && /^\/?(\?.*)?$/s.test(url.slice(home.length));
}

function paramsOf({ action, numbered, contentType }: ContentLink, url: string, numbers: string[]) {
  // Of equal numbers the first stays.
  const contentId = numbers.reduce(
    (most, next) => (Number(next) > Number(most) ? next : most),
    numbers[0] ?? '',
  );
  if (action === 'QVWebView') return numbered ? { contentId, url } : { url };
  return numbered ? { contentId, ...(contentType && { contentType }) } : {};
}
