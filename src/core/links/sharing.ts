import { getInvitationCoupon } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { type ShareContent, share } from '#/platform/links/share';

/** The screens need a moment to settle after a sign-in. */
const SHARE_AFTER_LOGIN = 1000;

function getShareObject(message: string, url?: string | null): ShareContent {
  return device.os === 'ios' ? { message } : { message, url: url ?? message };
}

export function shareContent(text: string): void {
  share(getShareObject(text));
}

/** Shares the app. In the main edition the link carries the member's coupon, so a guest signs in first. */
export async function inviteFriend(): Promise<void> {
  const member = currentMember();
  const name = member?.name?.trim() ? member.name : undefined;
  if (isPregnancyApp()) {
    const link = deployment.pregnancyShareLink;
    return share(getShareObject(t(name ? 'pisInviteFriend' : 'shareTheAppNonLoggedIn', link), link));
  }
  if (!member) {
    Constants.postLoginAction = () => {
      setTimeout(inviteFriend, SHARE_AFTER_LOGIN);
    };
    return openAuthFlow();
  }
  const coupon = await getInvitationCoupon({});
  const link = coupon?.qvo_member_referral_coupon_id ? couponLink(coupon.code) : deployment.shareLink;
  const text = name ? t('shareTheAppText', name, link) : t('shareTheAppNonLoggedIn', link);
  return share(getShareObject(text, link));
}

function couponLink(code = ''): string {
  const host = Constants.ProductionMode ? deployment.webSiteHost : deployment.stagingWebSiteHost;
  return `https://${host}/subscribe?coupon_code=${encodeURIComponent(code)}`;
}
