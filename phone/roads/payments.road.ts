/*
 * Pays with a typed card and with the phone's wallet, up to the web page that follows, and reads
 * the charges from the local service's world. Beyond the charge itself, the first test follows the
 * card number through requests and native calls, and the second compares what the wallet is asked
 * and told.
 */
import { sampleOption } from '../../journeys/samples/payments';
import { testCards } from '../../local/payments/processor';
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';

const chargesOf = (phone: Phone) => phone.service.world.payments.charges;

test('a card is turned into a token by the processor, and nobody else sees it', async ({ phone }) => {
  const item = sampleOption(11, 1);
  await phone.start({ language: 'en' });
  await phone.signInAs('huda');
  await phone.open('QVCreditCardVariantB', { item });
  // The keys are the endings of the fields' test ids, so they must match the app letter by letter.
  const typed = { cardPimber: testCards.pays.number, MM: '12', YY: '45', CVV: '123' };
  for (const [field, text] of Object.entries(typed)) await phone.type(`CreditCardInput_${field}`, text);
  await phone.press('card_consent');
  await phone.press('Subscribe Now');

  await phone.see('RNCWebView');
  expect(chargesOf(phone)).toMatchObject([
    { planId: item.qvo_subscription_plan_id, amount: item.price_local },
  ]);
  // Each request to the service is searched as text. The list must hold exactly one match, the
  // processor's request for a token.
  const told = phone.service.requests.filter((request) => JSON.stringify(request).includes(typed.cardPimber));
  expect(told).toMatchObject([{ server: 'processor', path: 'tokens' }]);
  // Fetching, requests and text fields carry the number by their nature and are left out; no other
  // native call may contain it.
  const toVendors = phone.calls.filter(({ half }) => !/Fetch|Request|TextInput/.test(half));
  expect(JSON.stringify(toVendors)).not.toContain(typed.cardPimber);
});

test("the phone's wallet shows the price, and what it seals pays", async ({ phone }) => {
  const wallet = sampleOption(11, phone.os === 'ios' ? 3 : 2);
  const token = JSON.stringify({ signedMessage: '{}' });
  // Each platform wraps the same token in its own shape, and the shape for the running one is
  // given as the answer of the wallet's sheet.
  const sealed = {
    ios: { token: { paymentData: token } },
    android: { paymentMethodData: { info: {}, tokenizationData: { token } } },
  };
  phone.answer('Payments.show', async () => JSON.stringify(sealed[phone.os]));
  await phone.start({ language: 'en' });
  await phone.signInAs('huda');
  await phone.open('QVNewCreditCard', { item: { plans: [wallet], minimum: wallet } });
  await phone.press('quick_pay');

  await phone.see('RNCWebView');
  const [request, details] = phone.told('Payments.show')[0] ?? [];
  // The wallet is asked for the price in dollars, as text, whereas the card's charge above is
  // compared with the local price.
  expect(details.total.amount).toEqual({ currency: 'USD', value: String(wallet.price_usd) });
  expect(request).toContain(phone.os === 'ios' ? 'PKPaymentNetworkMasterCard' : '["MASTERCARD","VISA"]');
  // On iOS the sheet has to be told how the payment ended; on Android no such call may be made.
  expect(phone.told('Payments.complete')).toEqual(phone.os === 'ios' ? [['success']] : []);
  expect(chargesOf(phone)).toHaveLength(1);
});
