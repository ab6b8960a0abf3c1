import { useEffect, useState } from 'react';

import { cleverTapProfileSet, engagementField } from '#/core/analytics';
import { checkCouponCode } from '#/core/endpoints/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';

const AUTO_FILL = 'clevertap_auto_fill_coupon';

const appliedCode = () => Constants.couponCode || undefined;

/** The coupon that payments will carry, so that the prices shown are theirs. Call the function when it may have changed. */
export function useAppliedCoupon() {
  const [code, setCode] = useState(appliedCode);

  useEffect(() => {
    let isOpen = true;
    checkPregnancyCoupon().then((valid) => {
      if (!valid || !isOpen) return;
      Constants.couponCode = valid;
      setCode(valid);
    });
    return () => {
      isOpen = false;
    };
  }, []);

  return [code, () => setCode(appliedCode())] as const;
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
