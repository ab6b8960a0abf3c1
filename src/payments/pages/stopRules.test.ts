/*
 * Checks which addresses end a payment page or an operator's portal, by calling the rules directly
 * with an address and the few page settings they read. No screen is opened.
 */
import { Constants } from '#/core/settings/constants';
import '#/testing/app';
import { endsPortal, stopRuleAt } from './stopRules';

const SDK_STOP = 'https://www.example.com/hyper-payment-app-stop?id=7';
const fawry = { methodType: 'fawry', fawryStopCreditCard: '/card-done', fawryStopCreditCoupon: '/by-code' };

// The first rule that applies wins, and the whole address is searched, query included. An error
// address of the web site may load, while the same path at the bank is simply over. While the
// member is being read, only the card's stop still applies.
test.each([
  ['https://bank.test/3ds', {}, undefined],
  [SDK_STOP, { subscriptionSent: true }, 'cardSdk, loads'],
  ['https://other.test/hyper-payment-app-stop?id=7', {}, undefined],
  ['https://bank.test/?back=/subscribe/success', {}, 'over'],
  ['https://www.example.com/subscribe/success', { subscriptionSent: true }, undefined],
  ['https://staging.example.net/subscribe/error', {}, 'errorPage, loads'],
  ['https://bank.test/subscribe/error', {}, 'over'],
  ['https://fawry.test/by-code', fawry, 'fawryReference'],
  ['https://fawry.test/card-done', fawry, 'over'],
  ['https://fawry.test/by-code', { ...fawry, methodType: 'paypal' }, undefined],
  ['https://fawry.test/undefined', { methodType: 'fawry', fawryStopCreditCard: '' }, undefined],
])('%s with %j: %s', (address, page, expected) => {
  const rule = stopRuleAt(address, page);
  expect(rule && rule.stop + (rule.loads ? ', loads' : '')).toBe(expected);
});

// The trailing comma splits off an empty fragment, which would be found in every address if holds
// didn't turn it down.
test.each(['', 'member/login,', undefined])('the fragments %j stop no other page', (setting) => {
  Object.assign(Constants, { CHECK_STATE_REDIRECT: setting });
  expect(stopRuleAt('https://bank.test/3ds', {})).toBeUndefined();
});

// Without an "@" the stop is taken whole, since indexOf gives -1 and the cut starts at 0. The web
// site's host ends a portal by itself, unless the address holds "stc".
test.each([
  ['https://op.test/done', 'GET@op.test/done', true],
  ['https://op.test/done', 'op.test/done', true],
  ['https://op.test/start', 'GET@', false],
  ['https://op.test/start', undefined, false],
  ['https://www.example.com/home', 'op.test/done', true],
  ['https://www.example.com/stc/pin', 'op.test/done', false],
])('a portal at %s with the stop %j is over: %s', (address, stop, isOver) => {
  expect(endsPortal(address, stop)).toBe(isOver);
});
