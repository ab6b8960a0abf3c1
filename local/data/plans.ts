/*
 * Expands short offers, grouped by market, into the full subscription plans and keeps them with
 * the coupons. For each offer planOf joins the currency of its market, the payment type it names,
 * a period text and its package, if it has one. The whole list is built once, while the module
 * loads, so the tables and helpers that planOf reads have to be defined above that point. Later
 * lookups by id search this finished list and hand out the same plan objects each time.
 */
import { type Text, text } from '../reply';
import { type PackageName, packages } from './packages';

/**
 * The dollars value is what one unit of the currency is worth, and is used only to work out
 * price_usd: 49 SAR × 0.27 gives 13.23.
 */
const markets = {
  JO: { currency: 'JOD', dollars: 1.41 },
  SA: { currency: 'SAR', dollars: 0.27 },
  EG: { currency: 'EGP', dollars: 0.02 },
  IQ: { currency: 'IQD', dollars: 0.00076 },
};

/**
 * Derived from the table, so a new market there makes offers fail to compile until it has a list
 * of its own.
 */
type Market = keyof typeof markets;

/**
 * Only builds the path; a misspelt name is not noticed here.
 */
const mark = (name: string) => `/cdn/marks/${name}.svg`;
/**
 * One text object used by four payment types, so changing it changes the label of all of them.
 */
const phoneCredit = text('رصيد الهاتف', 'Phone credit');
/**
 * Shared by reference between the payment types that list it, and so between their plans.
 */
const noor = {
  mobile_operator_id: 1,
  name: text('شبكة النور', 'Noor Mobile'),
  image_url: mark('network-4g'),
};
/**
 * Offered beside the other operator for phone credit, and alone for the operator's page.
 */
const ufuq = {
  mobile_operator_id: 2,
  name: text('شبكة الأفق', 'Ufuq Mobile'),
  image_url: mark('network-5g'),
};

/**
 * The extra fields are typed loosely because they differ by payment type; planOf copies them onto
 * the plan as they are.
 */
type PaymentType = { id: number; name: Text; fields?: object };

/**
 * Offers choose an entry by its key, not its id: operator and sms both have id 9 and differ in
 * their fields. Using satisfies checks the entries while keeping the exact keys, which lets the by
 * field of an offer accept only names from this table. Whatever stands in fields lands at the top
 * level of the plan, after its other properties, so a field named like one of those would replace
 * it.
 */
const paymentTypes = {
  card: {
    id: 11,
    name: text('بطاقة بنكية', 'Bank card'),
    fields: {
      checkoutPaymentMethods: [
        {
          qvo_checkout_payment_method_id: 1,
          name: text('بطاقة بنكية', 'Bank card'),
          image_url: mark('credit-card'),
        },
        { qvo_checkout_payment_method_id: 2, name: 'Google Pay', image_url: mark('mobile') },
        { qvo_checkout_payment_method_id: 3, name: 'Apple Pay', image_url: mark('mobile') },
      ],
    },
  },
  olderCard: { id: 10, name: text('بطاقة ائتمان', 'Credit card') },
  operator: { id: 9, name: phoneCredit, fields: { mobileOperators: [noor, ufuq] } },
  sms: {
    id: 9,
    name: text('رسالة نصية', 'Text message'),
    fields: {
      mobileOperators: [noor],
      sms: { sub_number: '90900', sub_keyword: 'SUB DOCTOR' },
      description: text(
        'يبدأ الاشتراك برسالة من هاتفك، وتُخصم القيمة من رصيدك كل أسبوع.',
        'Send the message from your phone. The price is taken from your credit every week.',
      ),
    },
  },
  partner: {
    id: 13,
    name: text('هدية من شريك', "A partner's gift"),
    fields: { partner: { logo: mark('award-ribbon') } },
  },
  free: { id: 14, name: text('اشتراك مجاني', 'Free plan'), fields: { image: mark('star-large') } },
  paypal: { id: 16, name: text('باي بال', 'PayPal') },
  weAccept: { id: 17, name: text('الدفع في المنافذ', 'We Accept'), fields: { image: mark('market-stall') } },
  insurance: { id: 18, name: text('التأمين الصحي', 'Health insurance') },
  fawry: { id: 19, name: text('فوري', 'Fawry'), fields: { image: mark('bills') } },
  fortumo: { id: 20, name: text('فاتورة الهاتف', 'Phone bill'), fields: { image: mark('phone') } },
  mediaWorld: { id: 21, name: phoneCredit, fields: { mobileOperators: [noor] } },
  idex: { id: 22, name: phoneCredit, fields: { mobileOperators: [noor] } },
  mondia: { id: 23, name: text('بوابة المشغّل', "Operator's page"), fields: { mobileOperators: [ufuq] } },
  cash: { id: 24, name: text('الدفع عند الاستلام', 'Cash on delivery') },
  myFatoora: {
    id: 25,
    name: text('ماي فاتورة', 'MyFatoora'),
    fields: {
      myfatooraPaymentMethods: [{ qvo_myfatoora_payment_method_id: 6, image_url: mark('money-bag') }],
    },
  },
  efawateercom: { id: 26, name: text('إي فواتيركم', 'eFawateercom') },
  fortumoNew: { id: 27, name: text('فاتورة الهاتف', 'Phone bill'), fields: { image: mark('phone') } },
  sponsored: { id: 28, name: text('برعاية صندوق الصحة', 'Health fund'), fields: { image: mark('heart') } },
  stc: {
    id: 29,
    name: text('محفظة STC Pay', 'STC Pay'),
    fields: {
      image: mark('mobile'),
      description: text('ادفع من محفظتك برقم هاتفك.', 'Pay from your wallet with your phone number.'),
    },
  },
  threeANet: { id: 31, name: phoneCredit, fields: { mobileOperators: [noor] } },
  cliq: { id: 33, name: text('كليك', 'CliQ'), fields: { image: mark('money-bag') } },
} satisfies Record<string, PaymentType>;

/**
 * Keyed by the number of days. A length that is not listed gets a general text in planOf.
 */
const periods: Record<number, Text> = {
  7: text('اشتراك أسبوعي', 'Qelvora Weekly'),
  30: text('اشتراك شهري', 'Qelvora Monthly'),
  90: text('اشتراك فصلي', 'Qelvora Quarterly'),
  365: text('اشتراك سنوي', 'Qelvora Yearly'),
};

/**
 * Consultations included with each package; the Record type demands a number for every package
 * name. Plans without a package are counted by their length instead.
 */
const allowances: Record<PackageName, number> = { single: 3, family: 8, plus: 30, yearly: 100 };

/**
 * Holds what differs between plans; omitted fields take their defaults in planOf.
 */
type Offer = {
  /**
   * Must be unique across all markets, since planById searches them together and returns the first
   * match.
   */
  id: number;
  /**
   * The key of a payment type, checked by the compiler.
   */
  by: keyof typeof paymentTypes;
  /**
   * In the currency of the market the offer is listed under.
   */
  price: number;
  /**
   * Sets the consultations and the absence of ads, but not the length: the yearly package still
   * needs days: 365.
   */
  package?: PackageName;
  /**
   * 30 when left out.
   */
  days?: number;
  /**
   * Left out means that the plan renews by itself.
   */
  isOneTime?: boolean;
  /** For members who never had a subscription. */
  trialDays?: number;
  /** The plan is offered with this coupon alone. */
  coupon?: string;
  /**
   * Both Chat and GSM when left out.
   */
  mediums?: string[];
};

/**
 * The order within a market is kept in plans. Ids run in separate ranges by market, from 1, 21, 41
 * and 61, which leaves room to add offers without a clash. The two coupon codes under JO are also
 * entries in coupons, so rename them in both places.
 */
const offers: Record<Market, Offer[]> = {
  JO: [
    { id: 1, by: 'card', price: 9, package: 'family' },
    { id: 2, by: 'card', price: 79, package: 'yearly', days: 365 },
    { id: 3, by: 'card', price: 5, package: 'single' },
    { id: 4, by: 'operator', price: 5, package: 'single' },
    { id: 5, by: 'efawateercom', price: 9, package: 'family', isOneTime: true },
    { id: 6, by: 'card', price: 14.5, package: 'plus', trialDays: 7 },
    { id: 7, by: 'paypal', price: 9, package: 'family' },
    { id: 8, by: 'cliq', price: 24, days: 90, isOneTime: true },
    { id: 9, by: 'sms', price: 1.5, days: 7, mediums: ['GSM'] },
    { id: 10, by: 'free', price: 0, package: 'single', isOneTime: true, coupon: 'FREEMONTH' },
    { id: 12, by: 'partner', price: 0, isOneTime: true, coupon: 'PARTNER' },
  ],
  SA: [
    { id: 21, by: 'card', price: 49, package: 'family' },
    { id: 22, by: 'card', price: 29, package: 'single' },
    { id: 23, by: 'card', price: 79, package: 'plus' },
    { id: 24, by: 'stc', price: 49, package: 'family' },
    { id: 25, by: 'myFatoora', price: 49, package: 'family', isOneTime: true },
    { id: 26, by: 'cash', price: 139, days: 90, isOneTime: true },
    { id: 27, by: 'idex', price: 9, days: 7 },
    // The app's lists leave these two payment types out.
    { id: 28, by: 'insurance', price: 0, days: 365, isOneTime: true },
    { id: 29, by: 'olderCard', price: 49 },
  ],
  EG: [
    { id: 41, by: 'card', price: 199, package: 'family' },
    { id: 42, by: 'card', price: 119, package: 'single' },
    { id: 43, by: 'fawry', price: 199, package: 'family', isOneTime: true },
    { id: 44, by: 'weAccept', price: 199, package: 'family', isOneTime: true },
    { id: 45, by: 'threeANet', price: 35, days: 7 },
    { id: 46, by: 'mondia', price: 35, days: 7 },
    { id: 47, by: 'fortumo', price: 119 },
  ],
  IQ: [
    { id: 61, by: 'mediaWorld', price: 2000, days: 7, trialDays: 3 },
    { id: 62, by: 'fortumoNew', price: 7000 },
    { id: 63, by: 'sponsored', price: 0, isOneTime: true },
  ],
};

/**
 * Rounds to two decimals and returns a number in whole units, not a count of cents: 12.69 stays
 * 12.69. Going through Number drops trailing zeros, so 35 × 0.02 gives 0.7.
 */
export const toCents = (amount: number): number => Number(amount.toFixed(2));

/**
 * Works from its arguments and the tables above, without changing either.
 */
function planOf(market: Market, offer: Offer) {
  // The defaults apply when a field is missing, so a bare offer lasts 30 days and allows both
  // mediums.
  const { id, price, days = 30, isOneTime, trialDays, mediums = ['Chat', 'GSM'] } = offer;
  const { currency, dollars } = markets[market];
  // The wider type is needed to read fields, which some payment types do not have.
  const method: PaymentType = paymentTypes[offer.by];
  // The fallback covers lengths absent from periods; the index type alone would not show that the
  // result can be undefined.
  const period = periods[days] ?? text('اشتراك', 'Plan');
  // A missing isOneTime counts as false here, as it does for type and auto_renew below, so the
  // text and the flags agree.
  const about = isOneTime
    ? text('دفعة واحدة، دون تجديد تلقائي.', 'One payment, with no automatic renewal.')
    : text('يتجدد تلقائيًا ويمكنك إلغاؤه متى شئت.', 'Renews by itself; cancel whenever you like.');
  // Without a package the plan allows one consultation per week begun: 7 days give 1, 30 give 5
  // and 90 give 13. With one, allowances decides, so offer 21 has 8 consultations, costs 13.23
  // dollars, shows no ads and sorts at 0. Other prices are rounded for sorting, 14.5 to 15. The
  // single package does not remove ads. The customType is added only to card plans in SA;
  // elsewhere the condition is false, and spreading false adds nothing.
  return {
    qvo_subscription_plan_id: id,
    market,
    coupon: offer.coupon,
    // The lists of payment methods label a plan with its name.
    name: offer.by === 'card' ? period : method.name,
    arabic_name: period.ar,
    english_name: period.en,
    arabic_description: about.ar,
    english_description: about.en,
    type: isOneTime ? 'one-time' : 'recurring',
    auto_renew: Number(!isOneTime),
    number_of_days: days,
    frequency: period,
    number_of_consultations: offer.package ? allowances[offer.package] : Math.ceil(days / 7),
    price_local: price,
    price_usd: toCents(price * dollars),
    currency,
    printablePrice: `${price} ${currency}`,
    promotion: trialDays
      ? { number_of_days: trialDays, message: text(`${trialDays} أيام مجانًا`, `${trialDays} days free`) }
      : undefined,
    payment_type_id: method.id,
    paymentType: {
      payment_type_id: method.id,
      name: method.name,
      display_name_ar: method.name.ar,
      display_name_en: method.name.en,
    },
    packages: offer.package ? [packages[offer.package]] : [],
    conferenceTypes: mediums.map((name) => ({ name })),
    no_ads: offer.package !== undefined && offer.package !== 'single',
    // The family package leads, then the cheaper before the dearer.
    sort: offer.package === 'family' ? 0 : Math.round(price),
    ...(market === 'SA' &&
      offer.by === 'card' && { customType: { name: 'mada', prefixes: ['440647', '588845'] } }),
    ...method.fields,
  };
}

/**
 * Follows the return value of planOf. The extra fields of a payment type are not part of this
 * type, because they are declared as a plain object there.
 */
export type Plan = ReturnType<typeof planOf>;

/**
 * Object.keys returns plain strings, hence the cast. The result is one flat list of 30 plans, with
 * the markets in the order they are written in offers.
 */
export const plans: Plan[] = (Object.keys(offers) as Market[]).flatMap((market) =>
  offers[market].map((offer) => planOf(market, offer)),
);

/**
 * Takes unknown so that an id may arrive as text: '21' and 21 find the same plan. Anything that is
 * not numeric becomes NaN, which equals no id, and the result is undefined.
 */
export const planById = (id: unknown): Plan | undefined =>
  plans.find((one) => one.qvo_subscription_plan_id === Number(id));

/**
 * A discount is a percentage. A coupon without one gives no price cut of its own, and without a
 * market it names no restriction.
 */
export type Coupon = { coupon_id: number; code: string; about: string; discount?: number; market?: Market };

/**
 * The last two carry no discount; their codes appear instead on offers 10 and 12, which cost
 * nothing and are listed under JO.
 */
export const coupons: Coupon[] = [
  { coupon_id: 20, code: 'HEALTH20', discount: 20, about: '20 % off' },
  { coupon_id: 21, code: 'RIYADH50', discount: 50, market: 'SA', about: 'half price, in Saudi Arabia only' },
  { coupon_id: 22, code: 'FREEMONTH', about: 'a free month, in Jordan' },
  { coupon_id: 23, code: 'PARTNER', about: "a partner's gift, in Jordan" },
];
