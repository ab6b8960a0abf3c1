/*
 * Answers the store's requests from the product list and from two maps in the world: carts by id
 * and wishes by member. Guest carts have a random id as their key and a member's cart has the
 * member's number as text, so one set of handlers serves both. A cart has to be opened before
 * lines can be read or added. Prices are looked up in the catalogue whenever a total is asked for,
 * so the lines hold only quantities.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { Hono } from 'hono';

import { type CartLine, categories, products } from './data/store';
import { asText, normalised, type Query, type Row } from './query';
import { answer, fieldsOf, queryOf, refuse, text } from './reply';
import type { Sessions } from './sessions';
import { newId, type World } from './world';

/** Filters of one group match any, the groups all. */
function wanted(product: Row, groups: Query[string]): boolean {
  // Without groups `every` holds for each product, so the whole catalogue is found. A group
  // without filters matches nothing, since `some` on an empty list is false.
  return Object.values(typeof groups === 'object' ? groups : {}).every((group) => {
    const filters = Object.values(((group as Query).filters ?? {}) as Query) as Query[];
    return filters.some(({ field, value, conditionType }) => {
      const held = product[asText(field)];
      // A field that the product doesn't have counts as a match, so such a filter doesn't narrow
      // the result.
      if (held === undefined) return true;
      // The percent signs are dropped and the rest is looked for anywhere in the field's JSON, so
      // `%cream%` finds `cream` inside lists and nested values too.
      if (conditionType === 'like')
        return normalised(JSON.stringify(held)).includes(normalised(value).replaceAll('%', ''));
      if (conditionType === 'from') return Number(held) >= Number(value);
      if (conditionType === 'to') return Number(held) <= Number(value);
      // The value may be a comma-separated list: `3,7` matches a product that holds 7.
      return asText(value).split(',').includes(String(held));
    });
  });
}

/**
 * The fallback lets callers take the fields apart even when the body has no `cartItem`.
 */
const cartItem = async (c: Context) =>
  ((await fieldsOf(c)).cartItem ?? { sku: '', qty: 0 }) as { sku: string; qty: number };

/** The online store: catalogue, carts, checkout and wish list. Its replies are bare, without an envelope. */
export function storeServer(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { carts, wishes } = world.store;

  const priceOf = (sku: string) => products.find((product) => product.sku === sku)?.price ?? 0;
  const totalOf = (lines: CartLine[]) => lines.reduce((sum, line) => sum + priceOf(line.sku) * line.qty, 0);

  routes.get('/custom/categories', (c) => answer(c, { id: 2, name: 'root', children_data: categories }));
  routes.get('/categories', (c) => answer(c, { id: 2, name: 'root', children_data: categories }));
  routes.get('/products/attributes/brand/options', (c) => answer(c, [{ label: 'Qelvora', value: '1' }]));

  routes.get('/products', (c) => {
    const { searchCriteria } = queryOf(c);
    const { filterGroups, pageSize, currentPage } =
      typeof searchCriteria === 'object' ? searchCriteria : ({} as Query);
    const found = products.filter((product) => wanted(product, filterGroups));
    // A size that is missing, zero or not a number becomes 20.
    const size = Number(asText(pageSize)) || 20;
    // Pages count from 1: page 3 of size 20 starts at (3 - 1) * 20 = 40. A missing, zero or
    // negative page is read as the first. `total_count` stays the number of all matches, not of
    // this page.
    const start = (Math.max(1, Number(asText(currentPage)) || 1) - 1) * size;
    return answer(c, { items: found.slice(start, start + size), total_count: found.length });
  });

  routes.get('/directory/currency', (c) =>
    answer(c, {
      default_display_currency_symbol: 'دينار',
      default_display_currency_code: 'JOD',
      exchange_rates: [{ currency_to: 'JOD', rate: 1 }],
    }),
  );

  routes.post('/guest-carts', (c) => {
    const id = randomUUID();
    carts.set(id, []);
    return answer(c, id);
  });

  // The member's own cart and a guest's cart work alike; only the way to find them differs.
  const bases: [path: string, cartId: (c: Context) => string][] = [
    ['/carts/mine', (c) => String(sessions.member(c).member_id)],
    ['/guest-carts/:id', (c) => c.req.param('id') ?? ''],
  ];
  for (const [base, cartId] of bases) {
    // Looks the cart up anew on each request, because deleting a line or paying stores a new list
    // under the same id.
    const linesOf = (c: Context) =>
      carts.get(cartId(c)) ?? refuse(404, text('السلة غير موجودة.', 'There is no such cart.'));

    routes.get(base, (c) => answer(c, { id: cartId(c), items: linesOf(c) }));

    routes.post(`${base}/items`, async (c) => {
      const { sku, qty } = await cartItem(c);
      if (!products.some((product) => product.sku === sku))
        refuse(404, text('المنتج غير متوفر.', 'The product is not available.'));
      const lines = linesOf(c);
      const known = lines.find((line) => line.sku === sku);
      // A new line starts at 0, so the addition below serves both cases: a line with 2 that gets 3
      // more holds 5, and a new one holds 3.
      const line = known ?? { item_id: newId(world), sku, qty: 0, quote_id: cartId(c) };
      // A quantity that is missing, zero or not a number adds one.
      line.qty += Number(qty) || 1;
      // A known line is already in the list and has been changed in place.
      if (!known) lines.push(line);
      return answer(c, line);
    });

    routes.put(`${base}/items/:itemId`, async (c) => {
      const { qty } = await cartItem(c);
      const line = linesOf(c).find((one) => String(one.item_id) === c.req.param('itemId'));
      return answer(c, Object.assign(line ?? {}, { qty: Number(qty) }));
    });

    routes.delete(`${base}/items/:itemId`, (c) => {
      carts.set(
        cartId(c),
        linesOf(c).filter((line) => String(line.item_id) !== c.req.param('itemId')),
      );
      return answer(c, true);
    });

    routes.get(`${base}/totals`, (c) => answer(c, { grand_total: totalOf(linesOf(c)) }));
    routes.get(`${base}/payment-information`, (c) =>
      answer(c, { payment_methods: [], totals: { grand_total: totalOf(linesOf(c)) } }),
    );
  }

  routes.post('/carts/mine', (c) => {
    const { member_id } = sessions.member(c);
    // Opening the cart again keeps its lines.
    if (!carts.has(String(member_id))) carts.set(String(member_id), []);
    return answer(c, member_id);
  });

  routes.post('/customer/merge-guest-cart', async (c) => {
    const id = String(sessions.member(c).member_id);
    const { guestQuoteId } = await fieldsOf(c);
    // The guest's lines go after the member's, and a cart that isn't there counts as empty. The
    // guest cart is then deleted, so its id finds nothing afterwards.
    carts.set(id, [...(carts.get(id) ?? []), ...(carts.get(String(guestQuoteId)) ?? [])]);
    carts.delete(String(guestQuoteId));
    return answer(c, true);
  });

  routes.post('/carts/mine/shipping-information', (c) =>
    answer(c, { payment_methods: [{ code: 'cashondelivery' }] }),
  );
  routes.post('/carts/mine/payment-information', (c) => {
    // Paying leaves an empty cart, not a missing one, so the member can go on adding without
    // opening it again. The answer is a fresh id as text.
    carts.set(String(sessions.member(c).member_id), []);
    return answer(c, String(newId(world)));
  });

  // Answers true or is refused: `sessions.member` throws for anybody who isn't signed in, so false
  // never comes back.
  routes.get('/customer/login/force', (c) => answer(c, Boolean(sessions.member(c))));

  routes.get('/wishlist', (c) => answer(c, { items: wishes.get(sessions.member(c).member_id) ?? [] }));
  routes.post('/wishlist', async (c) => {
    const { member_id } = sessions.member(c);
    const { item } = (await fieldsOf(c)) as { item?: { product: number } };
    // The request names the product by its numeric id, while the wish list keeps its `sku`.
    const sku = products.find((product) => product.id === Number(item?.product))?.sku;
    if (!sku) refuse(404, text('المنتج غير متوفر.', 'The product is not available.'));
    wishes.set(member_id, [...(wishes.get(member_id) ?? []), { wishlist_item_id: newId(world), sku }]);
    return answer(c, true);
  });
  routes.delete('/wishlist/:id', (c) => {
    const { member_id } = sessions.member(c);
    // Entries go by their own id, not by product. An id that isn't in the member's list changes
    // nothing and still gets true.
    const kept = (wishes.get(member_id) ?? []).filter(
      (item) => String(item.wishlist_item_id) !== c.req.param('id'),
    );
    wishes.set(member_id, kept);
    return answer(c, true);
  });

  return routes;
}
