import { momentAgo } from '../dates';
import { text } from '../reply';
import type { Subscription } from '../types';

const packageAttributes = [
  { id: 1, body: text('استشارات طبية على مدار الساعة', 'Medical consultations around the clock') },
  { id: 2, body: text('ملف صحي لكل أفراد العائلة', 'A health record for the whole family') },
  { id: 3, body: text('متابعة مع الطبيب نفسه', 'Follow-ups with the same doctor') },
];

const packageOf = (id: number, arabic: string, english: string, price: number, color: string) => ({
  qvo_package_id: id,
  status: 'active',
  arabic_name: arabic,
  english_name: english,
  arabic_description: 'لك ولعائلتك، دون انتظار موعد.',
  english_description: 'For you and your family, without waiting for an appointment.',
  logo: '/cdn/topics/stethoscope.svg',
  background: '/cdn/topics/health.svg',
  primary_color: color,
  tabs_color: color,
  text_color: '#20303C',
  only_listing: true,
  show_duration: true,
  show_consultation_number: true,
  price,
  packageAttributes,
});

const packages = {
  family: packageOf(2, 'باقة العائلة', 'Family package', 9, '#00A99A'),
  single: packageOf(3, 'باقة الفرد', 'Single package', 5, '#5A6FD6'),
};

type PlanBase = { id: number; days: number; price: number; package: keyof typeof packages };

const periods: Record<number, [arabic: string, english: string]> = {
  30: ['اشتراك شهري', 'Monthly plan'],
  90: ['اشتراك ثلاثة أشهر', 'Three-month plan'],
  365: ['اشتراك سنوي', 'Yearly plan'],
};

const plan = (
  base: PlanBase,
  paymentType: [id: number, arabic: string, english: string],
  details: object,
) => {
  const [arabic, english] = periods[base.days] ?? ['اشتراك', 'Plan'];
  return {
    qvo_subscription_plan_id: base.id,
    name: text(arabic, english),
    arabic_name: arabic,
    english_name: english,
    arabic_description: 'يتجدد تلقائيًا ويمكنك إلغاؤه متى شئت.',
    english_description: 'Renews by itself; cancel whenever you like.',
    type: 'recurring',
    number_of_days: base.days,
    number_of_consultations: base.days / 10,
    price_local: base.price,
    price_usd: Number((base.price * 1.41).toFixed(2)),
    currency: 'JOD',
    printablePrice: `${base.price} JOD`,
    payment_type_id: paymentType[0],
    paymentType: {
      payment_type_id: paymentType[0],
      name: paymentType[2],
      display_name_ar: paymentType[1],
      display_name_en: paymentType[2],
    },
    packages: [packages[base.package]],
    conferenceTypes: [{ name: 'Chat' }, { name: 'GSM' }],
    auto_renew: 1,
    no_ads: base.package === 'family',
    sort: base.id,
    ...details,
  };
};

const card: [number, string, string] = [11, 'بطاقة بنكية', 'Bank card'];
const checkoutPaymentMethods = [
  {
    qvo_checkout_payment_method_id: 1,
    name: text('بطاقة بنكية', 'Bank card'),
    image_url: '/cdn/topics/credit-card.svg',
  },
  { qvo_checkout_payment_method_id: 2, name: 'Google Pay', image_url: '/cdn/topics/mobile.svg' },
  { qvo_checkout_payment_method_id: 3, name: 'Apple Pay', image_url: '/cdn/topics/mobile.svg' },
];

export const plans = [
  plan({ id: 1, days: 30, price: 9, package: 'family' }, card, { checkoutPaymentMethods }),
  plan({ id: 2, days: 365, price: 79, package: 'family' }, card, { checkoutPaymentMethods }),
  plan({ id: 3, days: 30, price: 5, package: 'single' }, card, { checkoutPaymentMethods }),
  plan({ id: 4, days: 30, price: 5, package: 'single' }, [9, 'رصيد الهاتف', 'Phone credit'], {
    mobileOperators: [
      {
        mobile_operator_id: 1,
        name: text('شبكة النور', 'Noor Mobile'),
        image_url: '/cdn/topics/network-4g.svg',
      },
      {
        mobile_operator_id: 2,
        name: text('شبكة المدى', 'Mada Mobile'),
        image_url: '/cdn/topics/network-5g.svg',
      },
    ],
  }),
  plan({ id: 5, days: 90, price: 24, package: 'family' }, [26, 'دفع الفواتير', 'Bill payment'], {
    type: 'one-time',
  }),
];

/** A subscription in one of the states 1 (active) to 9 (blocked). */
export function subscription(statusId: number, planId = 1): Subscription {
  const expired = statusId === 2;
  return {
    qvo_subscription_status_id: statusId,
    qvo_subscription_plan_id: planId,
    subscriptionPlan: plans.find((one) => one.qvo_subscription_plan_id === planId),
    start_date: momentAgo(expired ? 60 : 12),
    next_payment_date: momentAgo(expired ? 30 : -18),
    price_local: 9,
    currency: 'JOD',
    number_of_consultations: statusId === 6 ? 3 : 1,
    canRenew: statusId === 6,
    canUnsubscribe: statusId === 1,
    canSubscribe: statusId !== 1,
    isCheckoutKsaAccount: false,
  };
}
