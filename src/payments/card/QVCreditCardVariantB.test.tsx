/*
 * Drives the card form as a member would, against a scripted network, and checks which requests
 * leave, which screen opens and what an alert says. The setup before each test scripts a payment
 * that goes through; a test then replaces the answers it is about and mostly lets `pay` fill in
 * and submit the form. An answer must be set before the press that asks for it. Many cases are
 * about what must not happen, such as a second charge, so they look at the requests sent as well
 * as at the screens.
 */
import { act, screen } from '@testing-library/react-native';

import { goBack } from '#/core/navigation';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { handOn, openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf } from '#/testing/plans';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVCreditCardVariantB } from './QVCreditCardVariantB';

/**
 * The same key sets an answer with `network.answer` and finds the bodies that were sent with
 * `network.sent`.
 */
const PREPARE = 'POST subscriptions/prepare-payment';
const PROCESS = 'POST subscriptions/process-card-token';
const PLANS = 'GET subscriptions/plans';
const GENERIC = /Something went wrong with your payment/;
const item = optionOf('credit_card_checkout_1');

type Params = Parameters<typeof QVCreditCardVariantB>[0]['route']['params'];

/**
 * Opens the form, fills it, consents and submits, but checks nothing itself. The digits are partly
 * Arabic on purpose, so each test that uses it also covers their conversion.
 */
async function pay(params: Params, number = '٤٢٤٢424242424242') {
  await showScreen(QVCreditCardVariantB, params);
  const texts = { cardPimber: number, MM: '٧', YY: '٢٠٣١', CVV: '١٢٣' };
  for (const [field, text] of Object.entries(texts)) {
    const testID = `CreditCardInput_${field}`;
    // A phone takes no more.
    await fill(testID, text.slice(0, screen.getByTestId(testID).props.maxLength));
  }
  await press('card_consent');
  await press('Subscribe Now');
}

/**
 * Hidden elements count too, because the form may lie beneath the result or the bank's page when
 * its fields are read.
 */
const typed = (field: string) =>
  screen.getByTestId(`CreditCardInput_${field}`, { includeHiddenElements: true }).props.value;

// The member signs in with plan 3 while the form sells plan 42, so buying is not mistaken for a
// plan already held. The member's answer is a function, so it gives what the store holds at the
// time of the request.
beforeEach(async () => {
  await signIn({ subscription: { qvo_subscription_plan_id: 3 } });
  network.answer('GET members/current-info', () => store.getState().loggedUser);
  network.answer(PREPARE, {
    qvo_checkout_checkout_request_initiation_id: 5,
    checkout_public_key: 'pk',
    checkout_id: 'old',
  });
  network.answer(PLANS, []);
  network.answer('POST tokens', { token: 'tok', redirectURL: '' });
  network.answer(PROCESS, { redirectUrl: 'https://bank.test' });
});

// The short number has twelve characters but only ten digits, so blanks must not count towards its
// length.
test.each([
  ['a short number', { cardPimber: '1234 5678 90', MM: '7', YY: '31', CVV: '12' }],
  ['no month', { cardPimber: '12345678901', YY: '31', CVV: '12' }],
  ['a short code', { cardPimber: '12345678901', MM: '7', YY: '31', CVV: '1' }],
])('a card with %s is to be checked, and nothing is sent', async (_, typed) => {
  await showScreen(QVCreditCardVariantB, { item });
  for (const [field, text] of Object.entries(typed)) await fill(`CreditCardInput_${field}`, text);
  await press('card_consent');
  await press('Subscribe Now');
  expect(screen.getByRole('alert')).toHaveTextContent('Please check your card details');
  expect(network.sent(PREPARE)).toEqual([]);
});

// Covers the whole path: prepare, token, process, then the bank's page.
test('the processor gets the card in Latin digits, the service its token, and the form is emptied', async () => {
  Constants.couponCode = 'HALF';
  await pay({ item, upgradeSubscription: 1 }, '٤٢٤٢ 4242 4242 4242');
  expect(network.sent(PREPARE)).toEqual([
    { qvo_subscription_plan_id: 42, qvo_coupon_code: 'HALF', upgrade_subscription: 1 },
  ]);
  // Month and year arrive as numbers, 7 and 2031, while the code stays text, which would keep a
  // leading zero.
  expect(network.requests.find(({ operation }) => operation === 'POST tokens')).toMatchObject({
    url: 'https://processor.example.com/tokens',
    headers: { authorization: 'Bearer pk' },
    data: { number: '4242424242424242', expiry_month: 7, expiry_year: 2031, cvv: '123' },
  });
  // The service gets the token and the id 5 from the prepared payment, and no digits of the card.
  expect(network.sent(PROCESS)).toEqual([
    { cko_card_token: 'tok', qvo_checkout_checkout_request_initiation_id: 5 },
  ]);
  expect(openScreens()[1]).toMatchObject({
    name: 'QV3DSecurePaymentVC',
    params: { planId: 42, upgradeSubscription: 1 },
  });
  // Read after the bank's page has opened: the card must not remain in the form beneath it.
  expect(['cardPimber', 'MM', 'YY', 'CVV'].map(typed)).toEqual(['', '', '', '']);
});

test.each([
  ['Continue', 1],
  ['Close', 0],
])('a plan that has become dearer while it showed: "%s" charges the card %i times', async (answer, times) => {
  // Plan 41 comes first in the list, so the new price has to be found by the plan's id and not by
  // its place.
  const dearer = planOf(42, 11, { price_local: 12 });
  network.answer(PLANS, [planOf(41, 11), dearer]);
  await pay({ item });
  // The alert names the new price before anything is charged; only the answer pressed next decides
  // between one charge and none.
  expect([alertText(), network.sent(PROCESS)]).toEqual([expect.stringContaining('12 JOD'), []]);
  await press(answer);
  await pass();
  expect(network.sent(PROCESS)).toHaveLength(times);
});

test('a plan that has come from another phone while the form was open is not bought again', async () => {
  await showScreen(QVCreditCardVariantB, { item });
  const subscription = { qvo_subscription_plan_id: 42 };
  // The member now holds plan 42, the very one on offer, so the success screen is expected and no
  // payment is prepared.
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true, subscription });
  await act(() => readMember());
  await pay({ item });
  expect([network.sent(PREPARE), openScreens().at(-1)]).toMatchObject([[], { params: { isSuccess: true } }]);
});

test("the older processor's page is opened with the plan's id and the upgrade", async () => {
  // This answer has a checkout id but neither a public key nor an initiation id, and the card goes
  // to that checkout's own address.
  network.answer(PREPARE, { checkout_id: 'c7' });
  network.answer('POST checkouts/c7/payment', { redirectURL: 'https://bank.test' });
  await pay({ item: optionOf('credit_card', { payment_type_id: 10, id: '10' }), upgradeSubscription: 1 });
  // The form asks for no holder, so the name sent carries the checkout id instead.
  expect(network.sent('POST checkouts/c7/payment')).toMatchObject([
    { name: 'Qelvora c7', expiry_year: 2031, brand: 'VISA' },
  ]);
  expect(openScreens()[1]?.params).toMatchObject({ planId: 42, payment_type_id: 10, upgradeSubscription: 1 });
});

// The second row leaves out the public key, and the one with status 500 carries a token that must
// not be used. In each case nothing is processed, all 16 digits remain and the loader is gone.
test.each([
  [PREPARE, offline, /check your network/],
  [PREPARE, { qvo_checkout_checkout_request_initiation_id: 5 }, GENERIC],
  ['POST tokens', offline, /check your network/],
  ['POST tokens', status(500, { token: 'tok' }), GENERIC],
  ['POST tokens', status(422, { error: 'Insufficient funds' }), /not enough money/],
  ['POST tokens', status(422, { error: 'Card is stolen' }), /Card is stolen/],
])('when %s fails, the member may try again with what was typed (%#)', async (operation, answer, said) => {
  network.answer(operation, answer);
  await pay({ item });
  expect(alertText()).toMatch(said);
  expect([network.sent(PROCESS), typed('cardPimber').length, screen.queryByTestId('loader')]).toEqual([
    [],
    16,
    null,
  ]);
});

test.each([
  ['a card is not charged', 'POST tokens', { token: 'tok' }, 0],
  ["no bank's page opens", PROCESS, { redirectUrl: 'https://bank.test' }, 1],
])('%s once the member has gone back', async (_, operation, answer, sent) => {
  // The answer takes two seconds and the member leaves before it comes. Leaving during the token
  // request prevents the charge; leaving during processing comes too late for that, so one request
  // is counted but no page opens.
  network.answer(operation, after(2000, answer));
  await pay({ item });
  await pressBack();
  await pass(2000);
  expect([network.sent(PROCESS).length, openScreens()]).toEqual([sent, []]);
});

test('an expired coupon is named, and not the card', async () => {
  // The error body is a list here, and its message must reach the member in place of the general
  // one about the payment.
  network.answer(PREPARE, status(422, [{ message: 'This coupon has expired' }]));
  await pay({ item });
  expect(alertText()).toBe('This coupon has expired');
});

test('a payment that went through after its page was left is not made again', async () => {
  // The answers are used in turn, one for each press. Offline stops the first attempt, no access
  // lets the second go on to the refused token, and access ends the third in success. That is why
  // only one payment is prepared.
  network.answer(
    'GET members/current-info',
    offline,
    { member_id: 7, canAccessService: false },
    { member_id: 7, canAccessService: true },
  );
  // Marks plan 42 as tried before, as if its payment page had been left.
  act(() => rememberPayment(42));
  await pay({ item });
  expect(alertText()).toMatch(/connection/i);
  await press('OK');
  network.answer('POST tokens', status(422, { error: 'Insufficient funds' }));
  await press('Subscribe Now');
  expect(alertText()).toMatch(/not enough money/);
  await press('OK');
  await press('Subscribe Now');
  expect([network.sent(PREPARE).length, openScreens()[1]]).toMatchObject([
    1,
    { name: 'QVCompleteSubscriptionPopUp', params: { isSuccess: true } },
  ]);
});

// Unlike the test before, no earlier payment is remembered on this phone, yet access is still
// found before anything is prepared.
test('a plan that was paid on another phone meanwhile is not paid again', async () => {
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true });
  await pay({ item });
  expect([network.sent(PREPARE), openScreens()[1]]).toMatchObject([[], { params: { isSuccess: true } }]);
});

test('a payment whose answer was lost holds up the next one, and is found when it has gone through', async () => {
  // The request leaves but its answer is lost, so the card may or may not have been charged. The
  // result is therefore marked as unconfirmed and not simply as failed.
  network.answer(PROCESS, offline);
  network.answer(
    'GET members/current-info',
    { member_id: 7, canAccessService: false },
    { member_id: 7, canAccessService: false },
    { member_id: 7, canAccessService: true },
  );
  await pay({ item });
  expect(openScreens()[1]).toMatchObject({ params: { isSuccess: false, isUnconfirmed: true } });
  await act(async () => goBack());
  // The form was emptied when the card was sent, so it is filled again before the next attempt.
  await fill('CreditCardInput_cardPimber', '4242424242424242');
  for (const field of ['MM', 'YY', 'CVV']) await fill(`CreditCardInput_${field}`, '31');
  await press('Subscribe Now');
  expect(alertText()).toMatch(/wait two minutes/);
  await press('OK');
  await press('Subscribe Now');
  // The count stays at one: the second attempt was held up and the third found the access.
  expect([network.sent(PREPARE).length, openScreens()[1]]).toMatchObject([
    1,
    { params: { isSuccess: true } },
  ]);
});

// The answer arrives two seconds later, when someone else is signed in, and must open no screen
// and raise no alert.
test.each([PREPARE, PROCESS])('the next member is told nothing of a payment during %s', async (operation) => {
  network.answer(operation, after(2000, {}));
  await pay({ item });
  await handOn();
  await pass(2000);
  expect([openScreens(), alertText()]).toEqual([[], undefined]);
});

// From 28 January 2030, thirty days lead to 27 February and a trial of seven days to 4 February.
// Coupon and trial lower only today's total; the renewal is at the full 9 JOD in both rows.
test.each([
  [{ discounted_price: 7.2 }, 'Total  7.2 JOD', /renewed .* 9 JOD .*27-02-2030/],
  [{ promotion: { number_of_days: 7 } }, 'Total  0 JOD', /renewed .* 9 JOD .*04-02-2030/],
])('with %j the form says what is charged now, and what after that', async (fields, total, next) => {
  jest.setSystemTime(new Date(2030, 0, 28));
  await showScreen(QVCreditCardVariantB, { item: { ...item, ...fields } });
  expect(screen.getByText(total)).toBeTruthy();
  expect(screen.getByText(next)).toBeTruthy();
});

// A stored key is used at once. When the stored text cannot be read, a payment for the member's
// own plan 3 is prepared just to obtain a key.
test.each([
  { stored: '{"prod":"kept","stg":"other"}', key: 'kept', prepared: [] },
  { stored: 'damaged', key: 'pk', prepared: [{ qvo_subscription_plan_id: 3, sub_payment_method_id: 1 }] },
])(
  'a card is replaced under the key $key, and a refused one renews nothing',
  async ({ stored, key, prepared }) => {
    await keyValue.set('CHECKOUT_SDK_KEYS', stored);
    network.answer('PUT subscriptions/update-card', status(422, { message: 'Not saved' }));
    await pay({ updatePaymentInfo: true });
    await pass();
    expect(network.sent(PREPARE)).toEqual(prepared);
    // The last request saves the card, so the one before it is the token request that carries the
    // key.
    expect(network.requests.at(-2)?.headers.authorization).toBe(`Bearer ${key}`);
    expect(alertText()).toBe('Not saved');
  },
);

test('a new card that is refused is no success for a member who still has access', async () => {
  // This member has access before the new card is tried, so access proves nothing about that card.
  await signIn({ canAccessService: true, subscription: { qvo_subscription_plan_id: 3 } });
  network.answer('POST tokens', status(422, { error: 'Insufficient funds' }));
  await pay({ updatePaymentInfo: true });
  // Without this mark the result would take that access for the payment.
  expect(openScreens()[1]?.params).toMatchObject({ isSuccess: false, updatePaymentInfo: true });
});
