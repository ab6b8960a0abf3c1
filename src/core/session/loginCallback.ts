import { trackEvent } from '#/core/analytics';
import { ActivateReferralCode } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { keyValue } from '#/platform/storage/keyValue';

/** Goes on with what was waiting for the login. */
export function loginCallback(): void {
  if (isPregnancyApp()) submitReferralCode();
  Constants.partnerCampaign = Constants.adjustData.campaign ?? '';
  const step = Constants.postLoginAction;
  Constants.postLoginAction = null;
  step?.();
}

async function submitReferralCode(): Promise<void> {
  const code = await keyValue.get('referral_code');
  if (!code) return;
  trackEvent('Referral Code Submitted', { referral_code: code });
  keyValue.remove('referral_code');
  ActivateReferralCode({ referral_code: code });
}
