import { optionOf } from '#/testing/options';
import { extractProviderInfo } from './extractProviderInfo';

const image = 'https://cdn.test/plan.png';
const operator = { image_url: 'https://cdn.test/noor.svg' };

test.each([
  ['fawry', { image }, { source: { uri: image } }],
  ['credit_card', { image: '' }, { source: 'payment_icon_credit_card' }],
  ['partner_coupon', { image, partner: { logo: 'logo.png' } }, { source: { uri: 'logo.png' } }],
  ['Idex', { image, operator }, { source: { uri: expect.stringMatching(/noor\.png$/) } }],
  ['paypal', { image, operator }, { source: 'ic_paypal_new1' }],
  ['credit_card_checkout_1', { image }, { source: { uri: image }, isAppleOrGooglePay: true }],
  ['credit_card_checkout_3', { image }, { source: 'ic_pay_with_apple', isAppleOrGooglePay: true }],
])('the picture of %s with %j', (key, fields, picture) => {
  expect(extractProviderInfo(optionOf(key, fields))).toMatchObject(picture);
});
