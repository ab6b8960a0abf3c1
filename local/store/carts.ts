/*
 * Keeps the carts of guests and members, with a limit on each product and prices that follow
 * offers and the asking country. Lists of lines are changed in place, so what the finders return
 * is the stored cart itself and nothing has to be written back. A member's cart must be opened
 * with a POST before it can be read, filled or merged into.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { Hono } from 'hono';

import { answer, fieldsOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { currencyOf, productOf } from './catalogue';
import { customerOf, noSuchEntity } from './customers';
import type { CartLine } from './records';

const MOST_OF_A_PRODUCT = 12;

/** What lines cost with their offers, in the currency of the country that asks. */
export function totalOf(c: Context, lines: CartLine[]): number {
  // The offer goes before the price, even an offer of 0. A `sku` that the catalogue doesn't know
  // costs nothing.
  const priceOf = ({ sku }: CartLine) => productOf(sku)?.offer ?? productOf(sku)?.price ?? 0;
  const total = lines.reduce((sum, line) => sum + priceOf(line) * line.qty, 0);
  // Rounds once, after the conversion, to three decimals. `toFixed` gives text, hence the
  // `Number`.
  return Number((total * currencyOf(c).rate).toFixed(3));
}

/**
 * Lets whole numbers from 1 to 12 through. A missing quantity arrives as NaN and is refused like 0
 * or 1.5.
 */
function checked(qty: number): number {
  if (Number.isInteger(qty) && qty >= 1 && qty <= MOST_OF_A_PRODUCT) return qty;
  return refuse(400, text('الكمية المطلوبة غير متوفرة.', 'The requested quantity is not available.'));
}

const cartItem = async (c: Context) => ((await fieldsOf(c)).cartItem ?? {}) as Partial<CartLine>;

export function cartRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { carts } = world.store;

  const memberCartId = (c: Context) => String(customerOf(c, sessions).member_id);
  /** A guest can't name a member's cart, whose id is a number. */
  const guestLines = (id = '') => (id.includes('-') && carts.get(id)) || noSuchEntity('cartId', id);
  const memberLines = (c: Context) =>
    carts.get(memberCartId(c)) ?? noSuchEntity('customerId', memberCartId(c));

  // Sets the quantity and doesn't add to it, so callers that add must include what `held` returns.
  // This keeps one line for each `sku`.
  function put(lines: CartLine[], quote_id: string, sku: string, qty: number): CartLine {
    const known = lines.find((line) => line.sku === sku);
    if (known) return Object.assign(known, { qty });
    const line = { item_id: newId(world), sku, qty, quote_id };
    lines.push(line);
    return line;
  }
  const held = (lines: CartLine[], sku: string) => lines.find((line) => line.sku === sku)?.qty ?? 0;

  routes.post('/guest-carts', (c) => {
    const id = randomUUID();
    carts.set(id, []);
    return answer(c, id);
  });

  routes.post('/carts/mine', (c) => {
    const id = memberCartId(c);
    if (!carts.has(id)) carts.set(id, []);
    // The key in the map is text, but the answer is the number.
    return answer(c, Number(id));
  });

  routes.post('/customer/merge-guest-cart', async (c) => {
    const lines = memberLines(c);
    const guestId = String((await fieldsOf(c)).guestQuoteId);
    for (const { sku, qty } of guestLines(guestId)) {
      // A merge cuts the sum down where adding would refuse it: 8 held and 7 from the guest give
      // 12, not 15.
      put(lines, memberCartId(c), sku, Math.min(MOST_OF_A_PRODUCT, held(lines, sku) + qty));
    }
    carts.delete(guestId);
    return answer(c, true);
  });

  // The member's own cart and a guest's cart work alike; only the way to find them differs.
  const bases: [path: string, find: (c: Context) => { id: string; items: CartLine[] }][] = [
    ['/carts/mine', (c) => ({ id: memberCartId(c), items: memberLines(c) })],
    ['/guest-carts/:id', (c) => ({ id: String(c.req.param('id')), items: guestLines(c.req.param('id')) })],
  ];
  for (const [base, find] of bases) {
    const lineOf = (c: Context) =>
      find(c).items.find(({ item_id }) => String(item_id) === c.req.param('itemId')) ??
      refuse(404, text('هذا المنتج ليس في السلة.', 'The cart does not hold this product.'));
    const totals = (c: Context) => ({ grand_total: totalOf(c, find(c).items) });

    routes.get(base, (c) => answer(c, find(c)));
    routes.get(`${base}/totals`, (c) => answer(c, totals(c)));
    routes.get(`${base}/payment-information`, (c) => answer(c, { payment_methods: [], totals: totals(c) }));

    routes.post(`${base}/items`, async (c) => {
      const { id, items } = find(c);
      const { sku = '', qty } = await cartItem(c);
      const product = productOf(sku);
      // Sold-out and disabled products get the same refusal as unknown ones.
      if (!product || product.isSoldOut || product.isDisabled) {
        refuse(400, 'Product that you are trying to add is not available.');
      }
      // Both the added quantity and the sum are checked: 10 held plus 2 passes, plus 3 is refused.
      // Without the inner check, adding -1 to 3 would pass as 2.
      return answer(c, put(items, id, sku, checked(held(items, sku) + checked(Number(qty)))));
    });

    routes.put(`${base}/items/:itemId`, async (c) =>
      answer(c, Object.assign(lineOf(c), { qty: checked(Number((await cartItem(c)).qty)) })),
    );

    routes.delete(`${base}/items/:itemId`, (c) => {
      const { items } = find(c);
      // `lineOf` refuses an unknown line before `splice` runs, so `indexOf` can't give -1 here,
      // which would remove the last line.
      items.splice(items.indexOf(lineOf(c)), 1);
      return answer(c, true);
    });
  }

  return routes;
}
