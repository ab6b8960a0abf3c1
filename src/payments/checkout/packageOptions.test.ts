/*
 * Tries the choice of wallet, card and other options on a package that holds two plans.
 */
import { optionOf } from '#/testing/options';
import { checkAppleAndGooglePay, checkProviders } from './packageOptions';

const of = (key: string, id: number) => optionOf(key, { qvo_subscription_plan_id: id });
/**
 * Six options: the three keys for plan 1, then the same three for plan 2. Each key therefore
 * occurs twice, and PayPal shows up twice among the others.
 */
const plans = [1, 2].flatMap((id) => [
  of('credit_card_checkout_1', id),
  of('credit_card_checkout_3', id),
  of('paypal', id),
]);

test.each([
  [1, 1],
  [2, 2],
  [3, 2],
])('with the price of plan %i shown, the wallet buys plan %i', (shown, bought) => {
  const { ios, android } = checkAppleAndGooglePay({ plans, minimum: of('paypal', shown) });
  expect([ios?.qvo_subscription_plan_id, android]).toEqual([bought, undefined]);
});

test.each([
  [undefined, 1],
  ['2', 2],
  [9, 1],
])('with a link to plan %j, the card buys plan %i', (linked, bought) => {
  const { card, others } = checkProviders({ plans }, linked);
  expect(card?.qvo_subscription_plan_id).toBe(bought);
  expect(others.map(({ key }) => key)).toEqual(['paypal', 'paypal']);
});
