/*
 * Takes card payments for subscriptions and keeps the cards for later use. A request names a kept
 * card or brings a token, and the kind of card decides whether the payment fails, settles at once
 * or goes through a bank page first. Kept cards lie in one list for all members, whose order
 * matters: a member's first card there is the one looked at for a renewal.
 */
import { Hono } from 'hono';

import { answer, fieldsOf, Refusal, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import { newId, type World } from '../world';
import { decline, settle, startPayment } from './ledger';
import { openPage, payOrDecline, sitePage } from './pages';
import { PUBLIC_KEY, walletCard } from './processor';
import type { HeldCard, Method, Payment } from './records';

const NO_FUNDS = text('الرصيد في بطاقتك غير كافٍ.', 'There is not enough money on your card.');

export const cardProcessor: Method = {
  prepare: ({ id }) => ({
    qvo_checkout_checkout_request_initiation_id: id,
    checkout_public_key: PUBLIC_KEY,
    payment_config: {
      currency_code: 'USD',
      country_code: 'AE',
      merchant_identifier: 'merchant.com.example',
      supported_networks: ['Visa', 'MasterCard', 'Mada'],
      display_name: 'Qelvora',
    },
  }),
};

export const olderCardProcessor: Method = {
  prepare: ({ id }) => ({ checkout_id: `checkout-${id}` }),
  // Accepts a checkout only if it is among the approved payments, belongs to this member and was
  // made for the plan now asked for. An approved payment for another plan is refused like a
  // declined one.
  subscribe: ({ world, member, form }) =>
    [...world.payments.approved].find(
      (one) =>
        one.member === member &&
        `checkout-${one.id}` === form.checkout_id &&
        one.planId === Number(form.plan_id),
    ) ?? refuseFields({ checkout_id: text('رفض البنك عملية الدفع.', 'The bank declined the payment.') }),
};

export function cardRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { tokens, cards } = world.payments;
  // Filtering keeps the order of the shared list, so the first result is the member's card that
  // was used last.
  const cardsOf = (member: Member) => cards.filter(({ memberId }) => memberId === member.member_id);

  /** A token is good once. */
  function cardOfToken(token: unknown): HeldCard | undefined {
    // Tokens that are not stored are tried as a wallet's. The card is read before the token is
    // deleted, or it would be lost.
    const card = tokens.get(String(token)) ?? walletCard(token);
    tokens.delete(String(token));
    return card;
  }

  /** The card that was used last stands first, and pays the renewals. */
  function keep(member: Member, card: HeldCard): void {
    // A card with nothing to show is left out of the list, so it can't be picked again later.
    if (!card.shown) return;
    const old = cardsOf(member).find(
      (one) => one.shown?.card_last_4_digits === card.shown?.card_last_4_digits,
    );
    // A card with the same last four digits takes the place of the old one and inherits its id, so
    // an id that the app already holds still finds it. Removing and adding at the front also moves
    // it to first place.
    if (old) cards.splice(cards.indexOf(old), 1);
    cards.unshift({ ...card, id: old?.id ?? newId(world), memberId: member.member_id });
  }

  // Declines the payment, if one was found, and then throws, so nothing after a call to it runs.
  function fail(payment: Payment | undefined, reason: string): never {
    if (payment) decline(payment);
    throw new Refusal(422, { errors: { '*': [reason] } });
  }

  /** A wallet pays only what its sheet has shown: the plan's price, in its own currency or in dollars. A trial is free. */
  function takeAgreedPrice(payment: Payment, { agreed }: HeldCard): void {
    // A card without an agreed price, or a plan with a promotion, leaves the payment as it is.
    if (!agreed || payment.plan.promotion) return;
    // For a plan at 100 SAR or 27 dollars, a sheet that showed either passes, and 27 SAR fails. A
    // currency that is not listed gives undefined, which matches no amount.
    const prices: Record<string, number> = { USD: payment.dollars, [payment.currency]: payment.amount };
    if (prices[agreed.currency] !== agreed.amount) fail(payment, 'paymentGenericError');
    // The payment takes over what the sheet showed, so a payment agreed in dollars is also settled
    // in dollars.
    Object.assign(payment, agreed);
  }

  routes.post('/subscriptions/process-card-token', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const id = Number(form.qvo_checkout_checkout_request_initiation_id);
    const payment = world.payments.started.find((one) => one.id === id && one.member === member);
    // A kept card goes first, and the token is then left unused. Otherwise the token is used up
    // here, even if the payment fails further down.
    const card =
      cardsOf(member).find((one) => one.id === form.qvo_checkout_details_id) ??
      cardOfToken(form.cko_card_token);
    if (payment?.state !== 'open' || !card) return fail(payment, 'paymentGenericError');
    if (card.kind === 'noFunds') fail(payment, 'insufficient_funds');
    takeAgreedPrice(payment, card);

    // The card is handed over as a callback, not kept at once, so a payment that still waits for
    // the bank page does not store it. It has to be set before the payment can be settled.
    payment.onPaid = () => keep(member, card);
    if (card.kind === 'pays') {
      settle(world, payment);
      return answer(c, { redirectUrl: sitePage(c, 'subscribe/success') });
    }
    // Reached only by cards that neither pay at once nor lack funds.
    const declined = {
      message: JSON.stringify({ checkoutMsg: 'Cardholder failed 3D-Secure authentication' }),
    };
    const title = text('تحقق البنك من هويتك', 'Your bank checks that it is you');
    const choices = payOrDecline({ c, world }, payment, { declined });
    return answer(c, { redirectUrl: openPage({ c, world }, { title, payment, choices }) });
  });

  routes.get('/subscriptions/cards-list', (c) =>
    answer(
      c,
      cardsOf(sessions.member(c)).map(({ id, shown }) => ({ qvo_checkout_details_id: id, ...shown })),
    ),
  );

  routes.put('/subscriptions/update-card', async (c) => {
    const member = sessions.member(c);
    const card = cardOfToken((await fieldsOf(c)).token);
    if (!card?.shown) refuse(422, text('تعذّر حفظ البطاقة.', 'The card could not be saved.'));
    // Saving a card takes no payment, but it moves the card to the front and so makes it the one
    // for renewals.
    keep(member, card);
    return answer(c, { success: true });
  });

  routes.put('/subscriptions/renew', (c) => {
    const member = sessions.member(c);
    if (!member.subscription)
      refuse(422, text('لا يوجد اشتراك لتجديده.', 'There is no subscription to renew.'));
    // Only the first card is tested, so funds on an older one don't help. A member with no kept
    // card is not stopped here.
    if (cardsOf(member)[0]?.kind === 'noFunds') refuse(422, NO_FUNDS);
    // A renewal is a new payment for the plan the member already has, settled at once with no page
    // to confirm.
    settle(world, startPayment(world, member, { plan_id: member.subscription.qvo_subscription_plan_id }));
    return answer(c, { message: text('تم تجديد اشتراكك.', 'Your subscription has been renewed.') });
  });

  return routes;
}
