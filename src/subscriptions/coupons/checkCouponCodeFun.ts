/*
 * Checks a coupon code in two steps: the server validates it, and then the plans are read with it
 * applied. Only a failure of the first marks the code as invalid, which lets the form drop codes
 * that are already kept.
 */
import { trackEvent } from '#/core/analytics';
import { checkCouponCode, getPaymentMethodsDetails } from '#/core/endpoints/subscriptions';
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { packageFilter } from '../shared/plans/readPlans';

type CouponProblem = { message: string; isInvalid: boolean };

/** Why a code can't be applied; nothing when it is valid and there are plans for it. */
export async function checkCouponCodeFun(code: string): Promise<CouponProblem | undefined> {
  const validation = await checkCouponCode({ coupon_code: code });
  if (validation.code !== 200) return { message: getErrorMsg(validation) || t('failTxt'), isInvalid: true };

  const plans = await getPaymentMethodsDetails({ qvo_coupon_code: code, package_name: packageFilter() });
  // A failed request for the plans counts like an empty list: the code isn't applied, but isn't
  // called invalid either.
  const hasPlans = plans.code === 200 && Boolean(plans.data?.length);
  trackEvent('Coupon Applied', {
    Platform: device.os,
    'Coupon Code': code,
    Status: hasPlans ? 'Successed' : 'Failed',
  });
  return hasPlans ? undefined : { message: t('failTxt'), isInvalid: false };
}
