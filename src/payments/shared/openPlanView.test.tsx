/*
 * Starts purchases through openPlanView against a fake network, and checks what is sent, which
 * screen opens, what the alert says and whether the loader is gone. Each test first sets the
 * server's answers and then calls `buy`, which presses and lets the pending work run. Constants,
 * the device and the loading flag are shared by the tests, so a test sets the values it depends on
 * before it buys. The wallets have their own setup on top of the common one.
 */
import { navigate } from '#/core/navigation';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { requestApplePay, requestGooglePay } from '#/platform/vendors/wallets';
import { openScreens, pass, signIn, tokenPair, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { openPlanView } from './openPlanView';

// Jest lifts this above the imports, so the code under test gets these functions too. The two
// requests return nothing until the wallet tests give them results.
jest.mock('#/platform/vendors/wallets', () => ({
  canMakeApplePayments: async () => true,
  requestApplePay: jest.fn(),
  requestGooglePay: jest.fn(),
}));

/**
 * The method and path serve as the key both for setting an answer and for reading what was sent.
 */
const PREPARE = 'POST subscriptions/prepare-payment';
const PROCESS = 'POST subscriptions/process-card-token';
const MEMBER = 'GET members/current-info';
const RESULT = 'QVCompleteSubscriptionPopUp';

/**
 * Written by the fake loader below, so that a test can see whether the loader was left on.
 */
let isLoading = false;
const loader = { current: { show: () => (isLoading = true), hide: () => (isLoading = false) } };

/**
 * Object.assign returns the navigator itself, not a copy. openPlanView recognises a repeated press
 * by this object, so a fresh one for each press would defeat its guard.
 */
const screenNavigation = () =>
  Object.assign(Constants.navigator as unknown as Navigation, { isFocused: () => true });

/**
 * openPlanView returns no promise, so the helper lets time pass instead of awaiting the purchase.
 */
async function buy(plan: PlanPaymentOption, upgradeSubscription?: 1) {
  openPlanView(plan, screenNavigation(), loader, { upgradeSubscription });
  await pass();
}

beforeEach(async () => {
  await signIn();
  // A member without access, who may buy. Tests about an existing plan replace this answer.
  network.answer(MEMBER, { member_id: 7 });
  await show();
});
afterEach(() => jest.restoreAllMocks());

// Different keys may share a screen: both card keys lead to one, and we_accept and fawry to
// another.
test.each([
  ['credit_card', 'QVCreditCardPayment'],
  ['credit_card_checkout_1', 'QVCreditCardPayment'],
  ['we_accept', 'QVWeAcceptPayment'],
  ['fawry', 'QVWeAcceptPayment'],
  ['AyMakan', 'QVCashOnDelivery'],
  ['efawateercom', 'QVeFawateercomPayment'],
  ['cliq', 'QVCliq'],
])('%s opens %s', async (key, name) => {
  await buy(optionOf(key));
  // An array given to toMatchObject has to match in length too, so this also proves that no second
  // screen was opened.
  expect(openScreens()).toMatchObject([{ name, params: { plan: { key } } }]);
});

test.each(['credit_card', 'MyFatoora', 'Idex', 'fortumo', 'credit_card_checkout_2', 'fawry'])(
  'what another phone has paid is not sold again by %s',
  async (key) => {
    // The server now reports access, as it would after a purchase on another phone.
    network.answer(MEMBER, { member_id: 7, canAccessService: 1 });
    await buy(optionOf(key));
    expect(openScreens()).toMatchObject([{ name: RESULT, params: { isSuccess: true } }]);
    // The success screen alone would not be enough: no payment may have been prepared either.
    expect(network.sent(PREPARE)).toEqual([]);
  },
);

// The `sms` part of the option is what leads to the sheet. Idex without it asks the server to
// prepare a payment, as the rows on failures show.
test('a plan that is bought by SMS opens its sheet', async () => {
  await buy(optionOf('Idex', { sms: { short_code: '80' } }));
  expect([QVActionSheet.isShowing(), openScreens()]).toEqual([true, []]);
});

test("a gateway gets its sub-method and the coupon, and its page the plan's id", async () => {
  Constants.couponCode = 'HALF';
  network.answer(PREPARE, { redirectUrl: 'https://gate.test/pay' });
  await buy(optionOf('MyFatoora', { operator: { qvo_myfatoora_payment_method_id: 6 } }));
  // The whole list is compared, so exactly one request went out. The operator's id 6 is sent under
  // two names, and both have to stay.
  expect(network.sent(PREPARE)).toEqual([
    {
      qvo_subscription_plan_id: 42,
      qvo_coupon_code: 'HALF',
      qvo_myfatoora_payment_method_id: 6,
      sub_payment_method_id: 6,
    },
  ]);
  expect(openScreens()[0]?.params).toEqual({
    webViewUrl: 'https://gate.test/pay',
    planId: 42,
    methodType: 'MyFatoora',
  });
});

// An address of blanks counts as none, and an address inside a 500 answer is not opened. For Idex
// the error group decides the text: Invalid_PIN shows the mask, while an unlisted group shows the
// message.
test.each([
  ['paypal', { redirectUrl: '  ' }, /error|wrong/i],
  ['paypal', status(422, [{ message: 'Closed today' }]), /Closed today/],
  ['fortumo', status(500, { url: { redirect: 'https://gate.test/?a' }, message: 'Broken' }), /Broken/],
  ['Idex', status(422, { errorGroup: 'Invalid_PIN', errorMask: 'Mask', message: 'Other' }), /Mask/],
  ['Idex', status(422, { errorGroup: 'Unlisted', errorMask: 'Mask', message: 'Other' }), /Other/],
  ['Idex', offline, /connection/i],
])('%s that is not prepared says why, and stays (%#)', async (key, answer, said) => {
  network.answer(PREPARE, answer);
  await buy(optionOf(key));
  expect(alertText()).toMatch(said);
  // After a failure the member stays where he was, with the loader hidden, and can press again.
  expect([openScreens(), isLoading]).toEqual([[], false]);
});

// A contract that asks for a redirect and names an address opens the portal. Without any contract
// the PIN screen opens and gets the plan.
test.each([
  [
    { needs: { redirect: true }, url: { redirect: 'https://op.test', stop: 'a@b' } },
    'QVSTCPayPortalVC',
    { planId: 42 },
  ],
  [
    { needs: { redirect: true }, url: { redirect: '' } },
    'QVVerifyTPayPinCodeVC',
    { operator: { name: 'Noor' } },
  ],
  [undefined, 'QVVerifyTPayPinCodeVC', { plan: { qvo_subscription_plan_id: 42 } }],
])('an operator with the contract %j leads to %s', async (contract_details, name, params) => {
  network.answer(PREPARE, { tpaySubscriptionModel: { contract_details } });
  await buy(optionOf('mobile_number', { operator: { mobile_operator_id: 3, name: 'Noor' } }));
  expect(network.sent(PREPARE)).toMatchObject([{ mobile_operator_id: 3 }]);
  expect(openScreens()).toMatchObject([{ name, params }]);
  // Checked in each row, so the event is expected for the portal as well as for the PIN screen.
  expect(tracked('Payment PIN Requested')).toMatchObject([
    { 'Selected Operator': 'Noor', Status: 'Suceessed' },
  ]);
});

// The token is added only when the scheme is https and the host is the app's own or lies below it.
// A name that merely ends in the same letters doesn't count, nor does one with a further ending. A
// backslash ends the host as a slash does, and whatever stands before an @ is user information, so
// the host has to be parsed and not searched for as text.
test.each([
  ['https://pay.example.com/?a=1', true],
  ['https://example.com?a=1', true],
  ['http://pay.example.com/?a=1', false],
  ['https://pay.example.com.test/?a=1', false],
  ['https://notexample.com/?a=1', false],
  ['https://evil.test\\.example.com/?a=1', false],
  ['https://pay.example.com@evil.test/?a=1', false],
])(
  "Fortumo's newer address %s wins whatever the code, and gets the member's token: %s",
  async (page, isOwn) => {
    // The status is 422, yet the page opens: `redirect_url` is taken before the error is
    // considered, and before the older `url.redirect`.
    network.answer(PREPARE, status(422, { redirect_url: page, url: { redirect: 'https://old.test/?a' } }));
    await buy(optionOf('FortumoNew'));
    // The query is joined with "&", which works because each address here already has a question
    // mark.
    const query = `appName=patient&OS=${device.os}&deviceType=smartPhone&accept-language=en`;
    expect(openScreens()[0]?.params).toMatchObject({
      webViewUrl: `${page}&${query}${isOwn ? `&auth_key=${tokenPair().accessToken}` : ''}`,
      planId: 42,
      methodType: 'fortumo',
    });
  },
);

// `bought` is the number of orders expected. The member who already has access reaches the success
// screen without one; a refused order ends at the result screen, with its reason kept.
test.each([
  { key: 'free', member: { canAccessService: 1 }, answer: {}, bought: 0, isSuccess: true },
  { key: 'partner_coupon', member: {}, answer: { id: 5 }, bought: 1, isSuccess: true },
  {
    key: undefined,
    member: {},
    answer: status(422, [{ message: 'Used already' }]),
    bought: 1,
    isSuccess: false,
    reason: 'Used already',
  },
])('$key for $member is asked for $bought times, however often it is pressed', async (row) => {
  network.answer(MEMBER, { member_id: 7, ...row.member });
  // The answer takes half a second, so that later presses can fall while the order is still on its
  // way.
  network.answer('POST subscriptions', after(500, row.answer));
  Constants.couponCode = 'GIFT';
  const plan = optionOf(row.key, { id: '28' });
  // This press and the next come with nothing awaited between them, so the second finds the
  // navigation in openPlanView's set of started purchases and returns before it touches its
  // loader.
  openPlanView(plan, screenNavigation());
  await buy(plan);
  await buy(plan);
  await pass(500);
  const order = { plan_id: 42, payment_type_id: '28', qvo_coupon_code: 'GIFT' };
  expect(network.sent('POST subscriptions')).toEqual(row.bought ? [order] : []);
  expect([openScreens(), isLoading]).toMatchObject([
    [{ name: RESULT, params: { isSuccess: row.isSuccess } }],
    false,
  ]);
  // `?? undefined` turns null into undefined, which is what a row without a reason expects.
  expect(Constants.paymentError ?? undefined).toBe(row.reason);
});

test.each(['paypal', 'Idex', 'fortumo', 'credit_card_checkout_2'])(
  '%s that was left while it was prepared opens nothing',
  async (key) => {
    // Gives the address under both names, as MyFatoora's is read from one and FortumoNew's from
    // the other. Whichever a method reads, it would have a page to open.
    network.answer(
      PREPARE,
      after(2000, { redirectUrl: 'https://gate.test', redirect_url: 'https://gate.test/?a=1' }),
    );
    await buy(optionOf(key));
    // The member leaves during the two seconds of preparing. The check that openPlanView makes
    // before the payment begins can't see this, so it has to be made again once the answer is
    // there.
    navigate('QVNotificationCenter');
    await pass(6000);
    expect([openScreens(), alertText(), isLoading]).toMatchObject([
      [{ name: 'QVNotificationCenter' }],
      undefined,
      false,
    ]);
  },
);

// Covers the phone's own payment sheets from preparing to charging: the server's settings open the
// sheet, the sheet gives a token, and the token is sent on to be processed.
describe('wallets', () => {
  // The request's id, 5, has to come back with the token when the card is processed.
  const prepared = {
    qvo_checkout_checkout_request_initiation_id: 5,
    checkout_public_key: 'pk',
    payment_config: {
      currency_code: 'USD',
      country_code: 'AE',
      merchant_identifier: 'shop',
      supported_networks: ['Visa'],
      display_name: 'Shop',
    },
  };
  // Handed over with Apple's token; the code under test calls it to tell the sheet how the payment
  // went.
  const complete = jest.fn(async () => {});
  // Sets the system on the shared device object and picks the method that fits: 3 for iOS and 2
  // for Android, so iOS buys with the key credit_card_checkout_3. It always buys as an upgrade.
  const payOn = (os: 'android' | 'ios', fields?: Partial<PlanPaymentOption>) => {
    Object.assign(device, { os });
    const subMethod = os === 'ios' ? 3 : 2;
    const option = { qvo_checkout_payment_method_id: subMethod, ...fields };
    return buy(optionOf(`credit_card_checkout_${subMethod}`, option), 1);
  };

  beforeEach(() => {
    network.answer(PREPARE, prepared);
    // Google's sealed token is exchanged here for another one. Apple's goes to be processed as the
    // sheet gave it.
    network.answer('POST tokens', { token: 'from-google' });
    network.answer(PROCESS, { redirectUrl: 'https://bank.test' });
    jest.mocked(requestGooglePay).mockResolvedValue('sealed');
    jest.mocked(requestApplePay).mockResolvedValue({ token: 'from-apple', complete });
  });

  // The local price shows only where the option has its currency; the others show dollars. A
  // discounted price of 0 is a real price and must not fall back to the full one, and a promotion
  // with a number of days makes today's amount 0.
  test.each([
    { country: 'SA', fields: { currency: 'SAR' }, amount: '9', currencyCode: 'SAR' },
    { country: 'SA', fields: { currency: 'SAR', discounted_price: 0 }, amount: '0', currencyCode: 'SAR' },
    // A member of Jordan on a journey.
    { country: 'SA', fields: {}, amount: '12.69', currencyCode: 'USD' },
    { country: 'JO', fields: {}, amount: '12.69', currencyCode: 'USD' },
    { country: 'JO', fields: { discounted_price_usd: 6.5 }, amount: '6.5', currencyCode: 'USD' },
    { country: 'JO', fields: { discounted_price_usd: 0 }, amount: '0', currencyCode: 'USD' },
    { country: 'JO', fields: { promotion: { number_of_days: 7 } }, amount: '0', currencyCode: 'USD' },
  ])(
    'in $country both sheets show $amount $currencyCode',
    async ({ country, fields, amount, currencyCode }) => {
      const settings = { FORCE_PRICE_LOCAL_IN_APP_SA: true, COUNTRY_CODE: country, couponCode: 'HALF' };
      Object.assign(Constants, settings);
      await payOn('android', fields);
      await payOn('ios', fields);
      const total = { label: 'Shop', amount };
      // Google's sheet gets two decimals, Apple's the plain number: 6.5 becomes "6.50" for one and
      // stays "6.5" for the other.
      const forGoogle = { ...total, amount: Number(amount).toFixed(2) };
      expect(jest.mocked(requestGooglePay).mock.lastCall).toMatchObject([{ total: forGoogle, currencyCode }]);
      expect(jest.mocked(requestApplePay).mock.lastCall).toMatchObject([
        { paymentSummaryItems: [total], currencyCode },
      ]);
      const order = { qvo_subscription_plan_id: 42, qvo_coupon_code: 'HALF', upgrade_subscription: 1 };
      // Android pays first and iOS second, hence 2 before 3. The coupon and the upgrade mark go
      // with both.
      expect(network.sent(PREPARE)).toEqual([2, 3].map((id) => ({ ...order, sub_payment_method_id: id })));
      expect(network.sent(PROCESS)).toEqual(
        ['from-google', 'from-apple'].map((cko_card_token) => ({
          cko_card_token,
          qvo_checkout_checkout_request_initiation_id: 5,
        })),
      );
      expect(openScreens()).toMatchObject([
        { name: 'QV3DSecurePaymentVC', params: { planId: 42, upgradeSubscription: 1 } },
      ]);
    },
  );

  test("a refused token fails Apple's sheet, and the reason reaches the result", async () => {
    // The reason lies in a list under the "*" key, and its first entry is what the result screen
    // is to tell.
    network.answer(PROCESS, status(422, { errors: { '*': ['insufficient_funds'] } }));
    await payOn('ios');
    // Apple's sheet waits to be told the outcome, so a refusal has to reach it as well as the app.
    expect(complete).toHaveBeenLastCalledWith(false);
    expect(Constants.paymentError).toBe('insufficient_funds');
    expect(openScreens()).toMatchObject([
      { name: RESULT, params: { isSuccess: false, upgradeSubscription: 1 } },
    ]);
  });

  // Leaving the sheet, which is null from Google and a rejection from Apple, is the member's
  // choice and opens nothing. A failed exchange or missing settings open the result screen.
  test.each([
    ['android', 'the sheet is left', () => jest.mocked(requestGooglePay).mockResolvedValue(null), []],
    ['android', 'the processor is not reached', () => network.answer('POST tokens', offline), [RESULT]],
    ['android', 'no key comes', () => network.answer(PREPARE, {}), [RESULT]],
    ['ios', 'the sheet is closed', () => jest.mocked(requestApplePay).mockRejectedValue(new Error()), []],
    ['ios', 'no settings come', () => network.answer(PREPARE, { ...prepared, payment_config: {} }), [RESULT]],
    [
      'android',
      'the sheet still waits for the member',
      () => jest.mocked(requestGooglePay).mockReturnValue(new Promise(() => {})),
      [],
    ],
  ] as const)('on %s nothing is charged when %s', async (os, _, arrange, screens) => {
    // Runs after the common setup, so its answer replaces the one that would succeed.
    arrange();
    await payOn(os);
    await pass(3000);
    expect(openScreens().map(({ name }) => name)).toEqual(screens);
    // The loader has to be off even in the row whose sheet never answers, so hiding it can't be
    // left until the purchase has ended.
    expect([network.sent(PROCESS), isLoading]).toEqual([[], false]);
  });
});
