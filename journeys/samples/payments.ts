import { type Plan, plans } from '../../local/data/plans';
import { startPayment } from '../../local/payments/ledger';
import type { PlanPaymentOption } from '../../src/core/records/subscriptions';
import { paymentMethods } from '../../src/core/settings/paymentMethods';
import type { Samples, Setting } from './sample';

/** The first sample plan of a payment type, as the app offers it. `subMethod` is the card processor's. */
export function sampleOption(
  paymentTypeId: number,
  subMethod?: number,
  fits = (_plan: Plan) => true,
): PlanPaymentOption {
  const plan = plans.find((one) => one.payment_type_id === paymentTypeId && fits(one));
  if (!plan) throw new Error(`No sample plan is paid by payment type ${paymentTypeId}.`);
  const sent = JSON.parse(JSON.stringify(plan, (_, value) => value?.ar ?? value));
  return {
    ...sent,
    id: String(paymentTypeId),
    key: subMethod ? `credit_card_checkout_${subMethod}` : paymentMethods[paymentTypeId],
    qvo_checkout_payment_method_id: subMethod,
    operator: sent.mobileOperators?.[0] ?? sent.myfatooraPaymentMethods?.[0],
  };
}

const card = () => sampleOption(11, 1);
const offer = () => ({
  plans: [card(), sampleOption(11, 2), sampleOption(11, 3), sampleOption(9), sampleOption(26)],
  minimum: card(),
});

function samplePage({ world, member, url }: Setting) {
  const payment = startPayment(world, member, { plan_id: card().qvo_subscription_plan_id });
  world.payments.pages.set('ar-sample', {
    title: { ar: 'بوابة الدفع', en: 'Gateway' },
    payment,
    choices: [],
  });
  return { webViewUrl: `${url}/pay.example.com/pay/ar-sample` };
}

export const paymentSamples = {
  QVNewCreditCard: [
    { params: () => ({ item: offer() }) },
    { name: 'upgrade', params: () => ({ item: offer(), upgradeSubscription: 1 }) },
  ],
  QVCreditCardVariantB: [
    { params: () => ({ item: card() }) },
    { name: 'trial', params: () => ({ item: { ...card(), promotion: { number_of_days: 7 } } }) },
  ],
  QVCreditCardPayment: [
    { params: () => ({ plan: card() }) },
    { name: 'update', params: () => ({ updatePaymentInfo: true }) },
  ],
  QV3DSecurePaymentVC: { isWaiting: true, params: samplePage },
  QVSTCPayPortalVC: { params: samplePage },
  QVPaymentMethods: { params: () => ({ providers: [9, 16, 26, 33].map((type) => sampleOption(type)) }) },
  QVPlansDurations: { params: () => ({ plans: { 30: [9, 19, 29].map((type) => sampleOption(type)) } }) },
  QVVerifyTPayPinCodeVC: { params: () => ({ plan: sampleOption(9) }) },
  QVHandleSTCSubscription: {
    params: () => ({ plan: sampleOption(9, undefined, (plan) => 'sms' in plan) }),
  },
  QVWeAcceptPayment: { as: 'huda', params: () => ({ plan: sampleOption(17) }) },
  QVeFawateercomPayment: { as: 'huda', params: () => ({ plan: sampleOption(26) }) },
  QVCliq: { as: 'huda', params: () => ({ plan: sampleOption(33) }) },
  QVCashOnDelivery: { params: () => ({ plan: sampleOption(24) }) },
  QVSubscribeThroughInsurance: ['QVTawuniya', 'QVBupa'].map((cardData) => ({
    name: cardData,
    params: () => ({ cardData }),
  })),
} satisfies Samples;
