import { signInByLink } from '#/account/shared/signInByLink';
import type { SignInNavigation } from '#/account/types';
import { trackEvent } from '#/core/analytics';
import { getHashInfo } from '#/core/endpoints';
import { extractIdFromUrl, queryOf } from '#/core/links/addresses';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

/**
 * Signs a guest in by a magic link, if they agree. One that came from outside the app also leaves its target for the
 * home screen, which opens it after the sign-in.
 */
export async function handleHashInfo(
  url: string,
  navigation: SignInNavigation | null | undefined,
  autoLoginRedirect = false,
): Promise<void> {
  if (!navigation || currentMember()) return;
  const { code, data } = await getHashInfo({ hash: extractIdFromUrl(url) });
  if (code !== 200 || !data?.member) return;
  forgetInstallCode(url);
  try {
    const { member, auth_key, action, redirect_url } = data;
    const address = redirect_url?.startsWith('/')
      ? `https://${Constants.API_V1_SERVER()}.com${redirect_url}`
      : redirect_url || '';
    await keepCampaign(queryOf(address).get('campaign'));
    const target = autoLoginRedirect && address && targetOf(action, address);
    signInByLink(
      { ...member, ...data },
      { navigation, accessToken: auth_key, autoLoginRedirect },
      async () => target && keyValue.set(...target),
    );
  } catch {
    // The user can still sign in by hand.
  }
}

/** The link that installed the app is followed at several moments. Who has said no is not asked again. */
function forgetInstallCode(url: string): void {
  const { creative, ...attribution } = Constants.adjustData;
  if (creative && url.includes(creative)) Constants.adjustData = attribution;
}

async function keepCampaign(campaign: string | null): Promise<void> {
  if (!campaign) return;
  trackEvent('Campaign Tracked', { campaign });
  const stored = await storedValue<object>('ADJUST_VALUES');
  const values = stored ? { ...stored, campaign, install_campaign: campaign } : { campaign };
  await keyValue.set('ADJUST_VALUES', JSON.stringify(values));
}

type Target = [key: '@consultationRedirect' | 'FollowUpAutoLogin' | 'subscriptionRedirect', value: string];

/** The stored entry by which the home screen learns what to open. */
function targetOf(action: string | undefined, address: string): Target | undefined {
  const query = queryOf(address);
  const consultation = (value: object): Target => ['@consultationRedirect', JSON.stringify(value)];
  const followUp = (value: object): Target => ['FollowUpAutoLogin', JSON.stringify(value)];
  const consultationId = query.get('id');

  if (action === 'chat' || action === 'gsm') {
    const questionBody = query.get('body');
    return consultation({
      medium: action === 'chat' ? 'Chat' : 'GSM',
      ...(questionBody && { questionBody }),
    });
  }
  if (action === 'phr_selection') return consultation({ phr_selection: true });
  if (action === 'subscribe') return ['subscriptionRedirect', address];
  if (address.includes('attachment_id')) {
    return followUp({ consultationId, attachmentId: query.get('attachment_id') });
  }
  if (address.includes('medical-consultation/doctor-recommendations?id=')) {
    return followUp({ consultationId, redirect_to: query.get('redirect_to') });
  }
  if (address.includes('consultation/new-consultation'))
    return consultation({ showConsultationMediums: true });
  return undefined;
}
