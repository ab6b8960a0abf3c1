/*
 * Takes the store's cart through checkout: the address request makes a quote, and the payment
 * request or the card page turns it into an order. The quote is kept by member between these
 * steps, apart from the cart lines. Both ways of paying end in `placeCart`, which removes the
 * quote and empties the cart.
 */
import { type Context, Hono } from 'hono';

import type { Row } from '../query';
import { answer, fieldsOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import { totalOf } from '../store/carts';
import { currencyOf, productOf } from '../store/catalogue';
import { customerOf } from '../store/customers';
import type { Member } from '../types';
import type { World } from '../world';
import { place, subtotalOf, totalsReply } from './history';
import { cardPage, knownMethod } from './payment';

/** In dinars. */
const DELIVERY_FEE = 2;
/** In the shopper's own currency, as the cart's note says. */
const FREE_DELIVERY_ABOVE = 100;

/**
 * A member without a cart and one whose cart is empty get the same refusal, so callers have at
 * least one line to work with.
 */
function linesOf(world: World, { member_id }: Member) {
  const lines = world.store.carts.get(String(member_id));
  return lines?.length ? lines : refuse(400, text('سلة التسوق فارغة.', 'The cart is empty.'));
}

/**
 * The lines are read only for their refusal: an empty cart is reported as such even if a quote is
 * still stored.
 */
function quoteOf(world: World, member: Member) {
  linesOf(world, member);
  return (
    world.orders.storeQuotes.get(member.member_id) ??
    refuse(400, text('عنوان التوصيل غير محدد.', 'The shipping address is missing.'))
  );
}

/**
 * Quote and cart are cleared after `place` has returned, so a failure there leaves both for
 * another try. Once they are cleared, a repeated call is refused for its empty cart and places no
 * second order.
 */
function placeCart(world: World, member: Member, method: string): number {
  const { entity_id } = place(world, member.member_id, quoteOf(world, member), method);
  world.orders.storeQuotes.delete(member.member_id);
  world.store.carts.set(String(member.member_id), []);
  return entity_id;
}

export function storeCheckout(world: World, sessions: Sessions) {
  const routes = new Hono();

  routes.post('/carts/mine/shipping-information', async (c) => {
    const member = customerOf(c, sessions);
    const { addressInformation } = (await fieldsOf(c)) as { addressInformation?: { shipping_address?: Row } };
    const address = addressInformation?.shipping_address;
    if (!address?.city || !address.telephone)
      refuse(400, text('بيانات العنوان غير مكتملة.', 'The address is not complete.'));
    // An item that the catalogue does not know keeps its line, with the sku as its name.
    const items = linesOf(world, member).map((line) => ({
      name: productOf(line.sku)?.name ?? line.sku,
      qty_ordered: line.qty,
      row_total: totalOf(c, [line]),
    }));
    const { code: currency, rate } = currencyOf(c);
    // The fee is converted by the rate, but the limit is not: at a rate of 5 delivery costs 10. A
    // subtotal of exactly 100 still pays it.
    const shipping = subtotalOf(items) > FREE_DELIVERY_ABOVE ? 0 : DELIVERY_FEE * rate;
    const quote = { items, shipping, currency, address };
    world.orders.storeQuotes.set(member.member_id, quote);
    return answer(c, totalsReply(quote));
  });

  routes.post('/carts/mine/payment-information', async (c) => {
    const { paymentMethod } = (await fieldsOf(c)) as { paymentMethod?: { method?: string } };
    return answer(c, String(placeCart(world, customerOf(c, sessions), knownMethod(paymentMethod?.method))));
  });

  routes.get('/customer/login/force', (c) => storePaymentPage(c, world, sessions));

  return routes;
}

/** The store's own page, on which its customer pays for the cart by card. */
export function storePaymentPage(c: Context, world: World, sessions: Sessions): Response {
  const member = sessions.memberByToken(c.req.query('token') ?? '') ?? refuse(401, 'Unauthorized');
  // Opening the page places nothing. The order is made when the payer confirms, and declining
  // leaves the cart and the quote untouched.
  return c.redirect(
    cardPage({ c, world, member }, quoteOf(world, member), () => placeCart(world, member, 'Visa')),
  );
}
