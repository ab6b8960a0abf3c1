/*
 * Runs the two payment screens against a web view that renders nothing and only keeps its latest
 * props, so that a test can play the page itself. goTo and post stand for the page's navigation
 * and its messages; the network's prepared answers stand for the service. What a payment came to
 * is then read from the open screens, the requests sent and Constants.paymentError. Time is moved
 * on by pass, so each wait has to be stepped through.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { goBack, isHalfFilled } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { momentOf } from '#/core/time/moments';
import type { WebViewProps } from '#/platform/views/webView';
import { earlierPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { openScreens, pass, signIn, tokenPair } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { press, showScreen } from '#/testing/screen';
import type { PaymentPageParams } from './followPayment';
import { QV3DSecurePaymentVC } from './QV3DSecurePaymentVC';
import { QVSTCPayPortalVC } from './QVSTCPayPortalVC';

/**
 * Jest lifts the mock's factory above the imports and lets it use outer variables only if their
 * names begin with "mock".
 */
let mockPage: WebViewProps;
jest.mock('#/platform/views/webView', () => ({
  WebView(props: WebViewProps) {
    // Replaced on every render, so a test calls the handlers of the latest one.
    mockPage = props;
    return null;
  },
}));

const MEMBER = 'GET members/current-info';
const RESULT = 'QVCompleteSubscriptionPopUp';
const SITE = 'https://www.example.com';
/**
 * The subscription before the payment: plan 1, begun on 1 January. Upgrades and renewals are
 * measured against it.
 */
const running = {
  qvo_subscription_plan_id: 1,
  qvo_subscription_status_id: 1,
  start_date: momentOf('2026-01-01'),
};

/**
 * Buys plan 42 unless a test says otherwise, so the running plan 1 is a different one.
 */
const openPage = (params: Partial<PaymentPageParams> = {}) =>
  showScreen(QV3DSecurePaymentVC, { webViewUrl: 'https://bank.test', planId: 42, ...params });

/** As a phone does it: the page asks, and tells where it has arrived. */
async function goTo(address: string): Promise<void> {
  await act(async () => {
    // An address that may load reaches the follower twice, first as a question and then as an
    // arrival, so its stops must bear being repeated. The portal gives no staysAt and hears only
    // of the arrival.
    if (!mockPage.staysAt?.(address)) mockPage.onAddress?.(address);
  });
  await pass();
}

async function post(message: string): Promise<void> {
  await act(async () => mockPage.onMessage?.(message));
  await pass();
}

beforeEach(() => signIn({ phone: '966 500 000', subscription: running }));

// Access is enough for a first purchase, even though the record still names plan 1. With
// upgradeSubscription the record must show the change: plan 42 in place of 1, or for a renewal of
// plan 1 a start in February instead of January.
test.each([
  { what: 'a purchase with access', params: {}, fresh: running, isSuccess: true },
  {
    what: 'an upgrade that left the plan',
    params: { upgradeSubscription: 1 },
    fresh: running,
    isSuccess: false,
  },
  {
    what: 'an upgrade',
    params: { upgradeSubscription: 1 },
    fresh: { qvo_subscription_plan_id: 42 },
    isSuccess: true,
  },
  {
    what: 'a renewal that changed nothing',
    params: { upgradeSubscription: 1, planId: 1 },
    fresh: running,
    isSuccess: false,
  },
  {
    what: 'a renewal',
    params: { upgradeSubscription: 1, planId: 1 },
    fresh: { ...running, start_date: momentOf('2026-02-01') },
    isSuccess: true,
  },
] as const)('$what ends with isSuccess $isSuccess', async ({ params, fresh, isSuccess }) => {
  // Access is granted in every row, so only the plan and its start can make the difference.
  network.answer(MEMBER, { member_id: 7, canAccessService: 1, subscription: fresh });
  await openPage(params);
  act(() => mockPage.onLoadEnd?.());
  // The loaded page counts as typed on, which makes leaving it ask first; the result screen that
  // replaces it must not inherit that.
  expect(isHalfFilled()).toBe(true);
  await goTo(`${SITE}/subscribe/success`);
  expect(isHalfFilled()).toBe(false);
  expect(openScreens()).toMatchObject([
    { name: RESULT, params: { methodType: 'credit_card', isSuccess, ...params } },
  ]);
});

// A record without access and a failed read come to the same: the payment is unconfirmed, not
// refused.
test.each([{ member_id: 7, canAccessService: false }, status(503)])(
  'the success page proves nothing, and a payment that does not show yet holds up the next (%#)',
  async (answer) => {
    network.answer(MEMBER, answer, { member_id: 7, canAccessService: false });
    await openPage();
    await goTo(`${SITE}/subscribe/success`);
    expect(openScreens()).toMatchObject([{ params: { isSuccess: false, isUnconfirmed: true } }]);
    expect((await earlierPayment())?.message).toMatch(/wait two minutes/);
    await pass(120_000);
    // Not awaited yet, because the question it puts to the member is answered only by the press
    // below.
    const next = earlierPayment();
    await pass(1000);
    await press('Pay again');
    expect(await next).toBeUndefined();
  },
);

// Only a subscription is expected while the bank's app is in front; an order holds up no later
// payment.
test.each([
  ['a subscription', {}, 504],
  ['an order', { showLoader: true }, undefined],
])("while the bank's app is open, the page of %s may have been paid", async (_, params, code) => {
  let change: ((state: 'background' | 'active') => void) | undefined;
  // Keeps the listener, so the test can send the app to the background and back.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    change = listener;
    return { remove() {} } as ReturnType<typeof AppState.addEventListener>;
  });
  network.answer(MEMBER, { member_id: 7, canAccessService: false });
  await openPage(params);
  change?.('background');
  expect((await earlierPayment())?.code).toBe(code);
  change?.('active');
  expect(await earlierPayment()).toBeUndefined();

  change?.('background');
  // A refusal settles the matter: showResult then calls rememberPayment instead of expectPayment,
  // and the next payment is free to start.
  await post('{"checkoutMsg":"Insufficient Funds"}');
  expect(await earlierPayment()).toBeUndefined();
});

test('the error page is shown for five seconds, and checked once', async () => {
  network.answer(MEMBER, { member_id: 7 });
  await openPage();
  await goTo(`${SITE}/subscribe/error`);
  // 100 ms short of the five seconds for which the error page stays. The second visit of the same
  // address must not start another timer.
  await pass(4900);
  expect(network.sent(MEMBER)).toEqual([]);
  await pass(100);
  expect([network.sent(MEMBER).length, openScreens()]).toMatchObject([
    1,
    [{ name: RESULT, params: { isUnconfirmed: false } }],
  ]);
});

// Only a refusal leaves a reason, its words turned into a text key: "Insufficient Funds" becomes
// insufficient_funds. A message that can't be read still leads to a check, for a subscription's
// record can tell how it ended.
test.each([
  ['{"checkoutMsg":"Insufficient Funds"}', 'insufficient_funds'],
  ['{"checkoutMsg":"Approved"}', undefined],
  ['not JSON', undefined],
  ['', undefined],
])('the message %j is followed by a check, with the reason %s', async (message, reason) => {
  network.answer(MEMBER, { member_id: 7 });
  await openPage();
  await post(message);
  expect([Constants.paymentError, openScreens()]).toMatchObject([
    reason,
    [{ name: RESULT, params: { isUnconfirmed: !reason } }],
  ]);
});

test('an answer that comes after the member has left opens nothing, and leaves no reason behind', async () => {
  network.answer(MEMBER, after(500, { member_id: 7, canAccessService: true }));
  await openPage();
  await post('{"checkoutMsg":"Insufficient Funds"}');
  // The member leaves while the read still has its 500 ms to go. showResult then finds the route
  // gone and returns before it stores the reason, which the next payment would otherwise show.
  await act(async () => goBack());
  await pass(500);
  expect([openScreens(), Constants.paymentError]).toEqual([[], undefined]);
});

// An accepted checkout succeeds without a look at the member. The 422 is a refusal and brings its
// words along. Offline there was no answer at all, so the member's record decides, and it already
// names plan 42.
test.each([
  { id: 'c7', answer: {}, isSuccess: true, reason: undefined },
  { id: 'c7', answer: status(422, [{ message: 'Declined' }]), isSuccess: false, reason: 'Declined' },
  { id: 'c7', answer: offline, isSuccess: true, reason: undefined },
  { id: '', answer: {}, isSuccess: false, reason: undefined },
])("the card's stop hands in the checkout $id once: isSuccess $isSuccess (%#)", async (row) => {
  network.answer('POST subscriptions', row.answer);
  network.answer(MEMBER, {
    member_id: 7,
    canAccessService: true,
    subscription: { qvo_subscription_plan_id: 42 },
  });
  await openPage({ payment_type_id: 10, upgradeSubscription: 1 });
  await goTo(`${SITE}/hyper-payment-app-stop?id=${row.id}`);
  // One request at most, although this address may load and is therefore visited twice.
  expect(network.sent('POST subscriptions')).toEqual(
    row.id ? [{ plan_id: 42, payment_type_id: 10, checkout_id: row.id }] : [],
  );
  expect(openScreens()).toMatchObject([{ params: { isSuccess: row.isSuccess, upgradeSubscription: 1 } }]);
  expect(Constants.paymentError).toBe(row.reason);
});

test("Fawry's page gives its place to the reference", async () => {
  const plan = optionOf('fawry');
  // The plan has to be given: without one the stop leaves the page where it is.
  await openPage({ methodType: 'fawry', plan, fawryStopCreditCoupon: '/by-code' });
  await goTo('https://fawry.test/by-code');
  expect(openScreens()).toMatchObject([{ name: 'QVWeAcceptPayment', params: { plan } }]);
});

// An order has no record to check, so the address or the posted outcome alone decides. "error" and
// "member/login" in an address mean failure, as does any outcome that doesn't begin with
// "approved" or "success".
test.each([
  ['a stop', () => goTo(`${SITE}/subscribe/success`), false],
  ['an error', () => goTo(`${SITE}/subscribe/error`), true],
  ['an approval', () => post('{"checkoutMsg":"Approved"}'), false],
  ['a refusal', () => post('{"checkoutMsg":"Insufficient Funds"}'), true],
  ['a lost sign-in', () => goTo(`${SITE}/member/login`), true],
])("an order's page ends on the order after %s", async (_, end, isFailed) => {
  await openPage({ showLoader: true, totalAmount: 20 });
  expect(screen.getByText(/we are directing you/)).toBeTruthy();
  // A message without a checkoutMsg doesn't end an order, whereas a subscription would be checked
  // after it.
  await post('{"height":600}');
  expect(openScreens()).not.toMatchObject([{ name: 'QVOrderSubmitted' }]);
  await end();
  expect(openScreens()).toMatchObject([{ name: 'QVOrderSubmitted', params: { isFailed, totalAmount: 20 } }]);
});

describe("an operator's portal", () => {
  // The stop's prefix up to the "@" is cut off, which leaves "/done" to look for.
  const openPortal = () =>
    showScreen(QVSTCPayPortalVC, {
      webViewUrl: 'https://op.example.com/go',
      webViewStopUrl: 'x@/done',
      planId: 42,
    });

  test('knows the member, and ends once', async () => {
    network.answer(MEMBER, { member_id: 7, canAccessService: true });
    await openPortal();
    expect(mockPage.url).toMatch(/^https:\/\/op\.example\.com\/go\?appName=patient&/);
    expect(mockPage.url).toContain(
      `&countryCode=SA&msisdn=966500%20000&planId=42&memberId=7&auth_key=${tokenPair().accessToken}`,
    );
    await goTo('https://op.test/done');
    // The web site's own address would end the portal too, but the result screen has already taken
    // its place, so no second read is sent.
    await goTo(`${SITE}/home`);
    expect(network.sent(MEMBER)).toHaveLength(1);
    expect(openScreens()).toMatchObject([{ name: RESULT, params: { isSuccess: true } }]);
  });

  test.each([{ member_id: 7 }, status(503)])(
    'calls no payment failed that may be on its way (%#)',
    async (answer) => {
      network.answer(MEMBER, answer);
      await openPortal();
      await goTo('https://op.test/done');
      expect(openScreens()).toMatchObject([
        { name: RESULT, params: { isSuccess: false, isUnconfirmed: true } },
      ]);
      // Set anew for the question below, which is about the payment left unconfirmed above.
      network.answer(MEMBER, { member_id: 7 });
      expect((await earlierPayment())?.message).toMatch(/wait two minutes/);
    },
  );
});
