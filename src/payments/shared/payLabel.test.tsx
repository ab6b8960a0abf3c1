import { screen } from '@testing-library/react-native';
import { QVCreditCardPayment } from '#/payments/card/QVCreditCardPayment';
import { QVCreditCardVariantB } from '#/payments/card/QVCreditCardVariantB';
import { QVVerifyTPayPinCodeVC } from '#/payments/carrier/QVVerifyTPayPinCodeVC';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { showScreen } from '#/testing/screen';

const plan = optionOf('Idex');
const trial = { ...plan, promotion: { number_of_days: 3 } };

test.each([
  ['a PIN that pays', QVVerifyTPayPinCodeVC, { plan }, /^Pay .9 JOD. now$/],
  ['a PIN that begins a free trial', QVVerifyTPayPinCodeVC, { plan: trial }, 'Subscribe Now'],
  ['a card that pays for a package', QVCreditCardVariantB, { item: plan }, /^Pay .9 JOD. now$/],
  ['a card that pays', QVCreditCardPayment, { plan }, /^Pay .9 JOD. now$/],
  ['a card for a plan that is paid', QVCreditCardPayment, { updatePaymentInfo: true }, /^Update payment/],
])('the button of %s says what is taken', async (_, Form, params, label) => {
  network.answer('GET subscriptions/plans', []);
  await signIn({ subscription: { qvo_subscription_status_id: 1, subscriptionPlan: plan } });
  await showScreen(Form as Parameters<typeof showScreen>[0], params);
  expect(screen.getByRole('button', { name: label })).toBeVisible();
});
