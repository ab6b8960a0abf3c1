/*
 * Answers the app's requests about drug deliveries and laboratory visits with fixed data. No order
 * or cart is kept: what a form sends is not read, and the history is the same for every member
 * whatever was ordered before. The world is used only to draw a new cart id.
 */
import { Hono } from 'hono';

import { momentAgo } from '../dates';
import { answer, listed, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';

/** Delivery of prescribed drugs, and laboratory visits. */
export function orderRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // Cash is the only method offered, and its code is the same one that the order in the history
  // carries as its payment method.
  routes.get('/order/payment-methods', (c) =>
    answer(c, [{ code: 'cashondelivery', title: text('الدفع عند الاستلام', 'Cash on delivery') }]),
  );
  routes.get('/order/shipping-methods', (c) => answer(c, []));
  routes.get('/order/products', (c) => listed(c, []));
  routes.get('/order/future-lab-timeslots', (c) => answer(c, ['09:00', '10:00', '11:00', '15:00']));
  routes.get('/order/consultation-products', (c) =>
    answer(c, {
      consultationLabCodes: [
        {
          sku: 'LAB-301',
          name_ar: 'السكر التراكمي',
          name_en: 'HbA1c',
          local_price: 12,
          local_currency: 'JOD',
          disabled: false,
          lab_preparation: false,
        },
      ],
      consultationFdaDrugs: [],
      sellers: { labs: [] },
    }),
  );

  routes.get('/order/history', (c) => {
    // The result is not used, since the order below belongs to nobody in particular; the call is
    // there for the session alone.
    sessions.member(c);
    // The amounts have to agree when they are changed: 14 for the goods and 2 for shipping make
    // the 16 that was paid. The total under "/order/shipping" is 16 as well.
    return listed(c, [
      {
        entity_id: 81,
        increment_id: '000000081',
        created_at: momentAgo(20),
        status: 'complete',
        order_currency_code: 'JOD',
        subtotal: 14,
        tax_amount: 0,
        discount_amount: 0,
        shipping_amount: 2,
        payment: { amount_ordered: 16, method: 'cashondelivery' },
        billing_address: {
          country_id: 'JO',
          city: 'Amman',
          region: '',
          street: ['البيت', '', 'شارع المدينة المنورة'],
        },
        items: [{ name: 'فيتامين د', qty_ordered: 1, row_total: 14 }],
        extension_attributes: { is_lab: false },
      },
    ]);
  });

  // Each request draws a new id, even though nothing is stored under it.
  routes.get('/order/create-cart', (c) => answer(c, { cart_id: newId(world) }));
  routes.put('/order/update-cart', (c) => answer(c, { success: true }));
  routes.delete('/order/remove-from-cart', (c) => answer(c, { success: true }));
  routes.post('/order/shipping', (c) =>
    answer(c, {
      totals: { total_segments: [{ code: 'grand_total', title: text('المجموع', 'Total'), value: 16 }] },
    }),
  );

  const posts = [
    '/order/create-customer',
    '/order/add-to-cart',
    '/order/bulk-add-to-cart',
    '/order/clear-cart',
    '/order/place-order',
    '/order/success-redirect',
    '/events/drug-delivery-system',
  ];
  // These paths differ in name only, and the app gets the same success from each.
  for (const path of posts) routes.post(path, (c) => answer(c, { success: true }));

  return routes;
}
