import { trackEvent } from '#/core/analytics';
import { preparePayment, subscribeUser } from '#/core/endpoints/subscriptions';
import { rememberScreen } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { operatorRefusal } from '../carrier/operatorRefusal';
import { orderOf, type PaymentContext } from './paymentContext';
import { portalQuery } from './portalQuery';

/** Nothing for one who has left meanwhile: they take the payment for abandoned. */
async function prepare({ plan }: PaymentContext, more?: object) {
  const isInFront = rememberScreen();
  const response = await preparePayment({ ...orderOf(plan), ...more });
  return isInFront() ? response : undefined;
}

export async function subscribeViaWebPortal(context: PaymentContext): Promise<void> {
  const { plan, navigation } = context;
  const subMethod = plan.operator?.qvo_myfatoora_payment_method_id;
  const response = await prepare(context, {
    mobile_operator_id: plan.operator?.mobile_operator_id,
    qvo_myfatoora_payment_method_id: subMethod,
    sub_payment_method_id: subMethod,
  });
  if (!response) return;
  const webViewUrl = response.data?.redirectUrl?.trim();
  if (response.code !== 200 || !webViewUrl) return showAllResponseMessage(response);
  navigation.navigate('QV3DSecurePaymentVC', {
    webViewUrl,
    planId: plan.qvo_subscription_plan_id,
    methodType: plan.key,
  });
}

export async function subscribeViaMobile(context: PaymentContext): Promise<void> {
  const { plan, navigation } = context;
  const { operator } = plan;
  const response = await prepare(context, { mobile_operator_id: operator?.mobile_operator_id });
  if (!response) return;
  const selected = { 'Selected Operator': operator?.name ?? '' };

  if (response.code !== 200) {
    trackEvent('Payment PIN Requested', { ...selected, Status: 'Failed' });
    const refusal = operatorRefusal(response);
    if (refusal) QVAlert.show({ title: refusal });
    else showAllResponseMessage(response);
    return;
  }

  trackEvent('Payment PIN Requested', { Platform: device.os, ...selected, Status: 'Suceessed' });
  const { needs, url } = response.data?.tpaySubscriptionModel?.contract_details ?? {};
  if (needs?.redirect && url?.redirect) {
    navigation.navigate('QVSTCPayPortalVC', {
      webViewUrl: url.redirect,
      webViewStopUrl: url.stop,
      planId: plan.qvo_subscription_plan_id,
    });
  } else {
    navigation.navigate('QVVerifyTPayPinCodeVC', { operator, plan });
  }
}

export async function subscribeViaFortumo(context: PaymentContext): Promise<void> {
  const response = await prepare(context);
  if (!response) return;
  const { redirect_url, url } = response.data ?? {};
  const address = redirect_url?.trim() || (response.code === 200 && url?.redirect?.trim());
  if (!address) return showAllResponseMessage(response);
  context.navigation.navigate('QV3DSecurePaymentVC', {
    // The gateway's address has a query already.
    webViewUrl: `${address}&${await portalQuery(address)}`,
    planId: context.plan.qvo_subscription_plan_id,
    methodType: 'fortumo',
  });
}

/** For whom the member pays nothing, so that the first answer says how it went. */
async function subscribe(record: object, methodType: string | undefined, navigation: Navigation) {
  const isSameMember = rememberMember();
  const response = await subscribeUser(record);
  if (!isSameMember()) return;
  if (isRefusal(response.code)) Constants.paymentError = getErrorMsg(response);
  navigation.navigate('QVCompleteSubscriptionPopUp', { methodType, isSuccess: response.code === 200 });
}

/** For plans that ask nothing of the member. One who has access already buys nothing. */
export async function subscribeViaPartner({ plan, navigation }: PaymentContext): Promise<void> {
  if (currentMember()?.canAccessService)
    return navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: plan.key, isSuccess: true });
  const record = {
    plan_id: plan.qvo_subscription_plan_id,
    payment_type_id: plan.id,
    qvo_coupon_code: Constants.couponCode,
  };
  await subscribe(record, plan.key, navigation);
}

type InsuranceRecord = {
  plan_id?: number;
  payment_type_id?: number;
  /** The insurer's place in the directory. */
  location_id?: number;
  insurance_no?: string;
  policy_number?: string;
  date_of_birth?: string;
};

export const subscribeViaInsurance = ({ plan, navigation }: PaymentContext<InsuranceRecord>) =>
  subscribe(plan, 'insurance', navigation);
