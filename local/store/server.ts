/*
 * Joins the routes of the catalogue, carts, checkout and wish lists into one server over a shared
 * world and its sessions. The wish lists are handled here: each request finds the member first,
 * then works on that member's own list in the world.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { storeCheckout } from '../orders/storeCheckout';
import { answer, fieldsOf } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { cartRoutes } from './carts';
import { catalogueRoutes, products } from './catalogue';
import { customerOf, noSuchEntity } from './customers';

/** The online store: catalogue, carts, checkout and wish list. Its replies are bare, without an envelope. */
export function storeServer(world: World, sessions: Sessions) {
  const routes = new Hono();
  routes.route('/', catalogueRoutes());
  routes.route('/', cartRoutes(world, sessions));
  routes.route('/', wishListRoutes(world, sessions));
  routes.route('/', storeCheckout(world, sessions));

  return routes;
}

function wishListRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  function wishesOf(c: Context) {
    const { member_id } = customerOf(c, sessions);
    const wishes = world.store.wishes.get(member_id) ?? [];
    // Stored even when new, because the routes change the returned array in place; an unstored one
    // would lose its first wish.
    world.store.wishes.set(member_id, wishes);
    return wishes;
  }

  routes.get('/wishlist', (c) => answer(c, { items: wishesOf(c) }));

  routes.post('/wishlist', async (c) => {
    const wishes = wishesOf(c);
    const { item } = (await fieldsOf(c)) as { item?: { product: number } };
    const { sku } =
      products.find(({ id }) => id === Number(item?.product)) ?? noSuchEntity('product', item?.product);
    // Wishing for the same product twice leaves one entry and uses up no id.
    if (!wishes.some((wish) => wish.sku === sku)) wishes.push({ wishlist_item_id: newId(world), sku });
    return answer(c, true);
  });

  routes.delete('/wishlist/:id', (c) => {
    const wishes = wishesOf(c);
    const place = wishes.findIndex((wish) => String(wish.wishlist_item_id) === c.req.param('id'));
    // Must come before the splice, which would take a place of -1 as the last wish and remove
    // that.
    if (place < 0) noSuchEntity('wishlist_item_id', c.req.param('id'));
    wishes.splice(place, 1);
    return answer(c, true);
  });

  return routes;
}
