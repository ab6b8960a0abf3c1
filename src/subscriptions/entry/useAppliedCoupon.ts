import { useEffect, useEffectEvent, useState } from 'react';

import { cleverTapProfileSet, engagementField } from '#/core/analytics';
import { checkCouponCode } from '#/core/endpoints/subscriptions';
import { isRefusal } from '#/core/service/responses';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { useDraft } from '#/ui/hooks/useDraft';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const AUTO_FILL = 'clevertap_auto_fill_coupon';

export const appliedCode = () => Constants.couponCode || undefined;

/** The coupon that payments will carry. Call the function when it may have changed. */
export function useCoupon() {
  const [code, setCode] = useState(appliedCode);
  const { draft: kept, change } = useDraft<{ code?: string }>('coupon', undefined, { code: undefined });

  const follow = () => {
    setCode(appliedCode());
    change({ code: appliedCode() });
  };
  return { code, follow, kept: kept.code };
}

/**
 * The same, so that the prices shown are its own. One that was accepted stands there again until it is used or removed, also
 * after a restart.
 */
export function useAppliedCoupon() {
  const { code, follow, kept } = useCoupon();
  const findWaiting = useEffectEvent(async () => (await checkPregnancyCoupon()) ?? (await checkKept(kept)));
  const apply = useEffectEvent((valid?: string) => {
    // Another may have been entered meanwhile.
    if (valid && !appliedCode()) Constants.couponCode = valid;
    follow();
  });
  useEffect(() => {
    let isOpen = true;
    findWaiting().then((valid) => {
      if (isOpen) apply(valid);
    });
    return () => {
      isOpen = false;
    };
  }, []);

  return [code, follow] as const;
}

/** It may have run out meanwhile, and then the member hears once why the price is another. No answer is no refusal. */
async function checkKept(coupon_code?: string): Promise<string | undefined> {
  if (!coupon_code || appliedCode()) return undefined;
  const response = await checkCouponCode({ coupon_code });
  if (!isRefusal(response.code)) return coupon_code;
  if (!appliedCode()) showAllResponseMessage(response);
  return undefined;
}

/** The pregnancy edition has a coupon for a member's first subscription. */
async function checkPregnancyCoupon(): Promise<string | undefined> {
  const member = currentMember();
  if (!isPregnancyApp() || member?.subscription || !Constants.pregnancyCoupon) return undefined;
  const { code, data } = await checkCouponCode({
    coupon_code: Constants.pregnancyCoupon,
    msisdn: member?.phone,
  });
  return code === 200 && data?.coupon_id ? data.code : undefined;
}

/** A campaign can leave a code in the member's profile, which is offered once. */
export async function takeProfileCoupon(): Promise<void> {
  if (Constants.tempCoupon) return;
  const code = await engagementField(AUTO_FILL);
  if (!code) return;
  Constants.tempCoupon = code;
  cleverTapProfileSet({ [AUTO_FILL]: '' });
}
