/*
 * Serves the way from a doctor's recommendation to a placed order. A cart is opened, filled by
 * sku, quoted for an address and then placed, and each of the later steps finds the cart again
 * through the signed-in member. The quote joins the last two steps: the shipping request writes
 * it, a successful change of the cart clears it, and placing an order without it is refused. Names
 * and prices are looked up here from the recommendation, so the app sends only skus and
 * quantities.
 */
import { type Context, Hono } from 'hono';

import type { Recommendation } from '../data/recommendations';
import { noSuchConsultation, ownConsultation } from '../owned';
import type { Row } from '../query';
import { answer, fieldsOf, paged, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { addressRecord } from '../store/addresses';
import { newId, type World } from '../world';
import { orderRecord, place, totalsReply } from './history';
import {
  freeHours,
  HOME_VISIT_FEE,
  LAB_CITIES,
  LABS_DISCOUNT,
  labSeller,
  prescribedLabs,
} from './laboratory';
import { cardPage, knownMethod, paymentMethods } from './payment';
import { drugsOnSale } from './pharmacy';
import type { PrescriptionCart } from './records';

const DRUG_DELIVERY_FEE = 15;

/**
 * What the app sends is cast to this type without a check, so every field is optional and
 * `checkVisit` has to test the ones it relies on.
 */
type Visit = {
  seller_branch_id?: number;
  type?: string;
  lab_data?: { visit_date?: string; time_slot?: { from?: string }; user_info?: Row };
};

/**
 * Returns quietly when the visit can be booked, and otherwise refuses at the first test that
 * fails: branch, national number, then time.
 */
function checkVisit({ seller_branch_id, type, lab_data = {} }: Visit = {}): void {
  if (!labSeller.branches.some((branch) => branch.seller_branch_id === seller_branch_id))
    refuseFields({ seller_branch_id: text('يرجى اختيار فرع المختبر.', "Choose the laboratory's branch.") });
  // The number may come as text or as a number. A missing one becomes the text "undefined", which
  // fails the pattern.
  if (!/^\d{10}$/.test(String(lab_data.user_info?.user_national_number)))
    refuseFields({ user_info: text('رقم الهوية غير صحيح.', 'The national number is not valid.') });
  const from = lab_data.time_slot?.from ?? '';
  // Reads a twelve-hour time. The remainder turns 12 into 0 before the afternoon is added, so
  // "12:00 PM" gives 0 + 12 = 12 and "02:00 PM" gives 14. An empty time gives NaN, which equals no
  // free hour and is refused.
  const hour = (Number.parseInt(from, 10) % 12) + (from.endsWith('PM') ? 12 : 0);
  // The hours are worked out afresh, so one that was offered earlier but has since begun is
  // refused. A missing date yields no hours at all.
  const free = freeHours(lab_data.visit_date ?? '', type === 'home_visit');
  if (!free.some((start) => Number.parseInt(start, 10) === hour))
    refuseFields({ time_slot: text('هذا الموعد لم يعد متاحًا.', 'This time is no longer free.') });
}

/** Orders of what a doctor has prescribed, and the history of all orders. */
export function orderRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { carts, placed } = world.orders;

  // Another member's consultation, an unknown one and one without a recommendation all end in the
  // same 404, so the reply does not tell them apart.
  function recommendationOf(c: Context, id: unknown): Recommendation {
    return ownConsultation(world, sessions.member(c), id).recommendationInfo ?? noSuchConsultation();
  }

  // Finds a sku among the tests first and then among the drugs, and refuses with 404 what is in
  // neither. Only tests are reduced: a blood count at 65 costs 65 × 0.8 = 52, while a drug keeps
  // its price. A test without a listed price is disabled and can't be found here.
  function onSale(c: Context, consultationId: unknown, sku: unknown) {
    const recommendation = recommendationOf(c, consultationId);
    const lab = prescribedLabs(recommendation).find((one) => one.sku === sku && !one.disabled);
    if (lab)
      return { name: text(lab.name_ar, lab.name_en), price: lab.local_price * LABS_DISCOUNT, isLab: true };
    const brand =
      drugsOnSale(recommendation)
        .flatMap(({ alternative }) => alternative)
        .find((one) => one.sku === sku) ??
      refuse(404, text('هذا الصنف غير متوفر.', 'This item is not available.'));
    return { name: brand.trade_name, price: brand.local_price, isLab: false };
  }

  // Carts are kept by member, so opening one replaces the member's earlier cart together with its
  // choices and its quote.
  function openCart(c: Context, consultation_id?: number): Response {
    const cart = { id: newId(world), consultation_id, chosen: new Map() };
    carts.set(sessions.member(c).member_id, cart);
    return answer(c, { cart_id: cart.id });
  }

  // Looks only at the signed-in member's cart, then checks that the request means this very one.
  // An id from a replaced cart is therefore refused. Both sides are compared as text because an id
  // may come in either form.
  function cartOf(c: Context, field: 'id' | 'consultation_id', value: unknown): PrescriptionCart {
    const cart = carts.get(sessions.member(c).member_id);
    if (cart && String(cart[field]) === String(value)) return cart;
    return refuse(404, text('هذا الطلب لم يعد مفتوحًا.', 'This order is no longer open.'));
  }

  /** Every change of a cart makes its last quote void. */
  const changing =
    (change: (cart: PrescriptionCart, form: Row, c: Context) => void) => async (c: Context) => {
      const form = await fieldsOf(c);
      const cart = cartOf(c, 'id', form.cart_id);
      // A change that refuses throws here, before the quote is cleared. It should test its input
      // before touching the cart, as `setQuantity` does, or a changed cart would keep its old
      // quote.
      change(cart, form, c);
      cart.quote = undefined;
      return answer(c, { success: true });
    };
  const setQuantity = changing((cart, { sku, qty }, c) => {
    onSale(c, cart.consultation_id, sku);
    // Text such as "2" is refused too, since only a real number passes `isInteger`.
    if (!Number.isInteger(qty) || Number(qty) < 1)
      refuseFields({ qty: text('الكمية غير صحيحة.', 'The quantity is not valid.') });
    // Replaces the quantity and does not add to it: 2 followed by 3 leaves 3. That is why adding
    // and updating can share this handler.
    cart.chosen.set(String(sku), Number(qty));
  });

  routes.get('/order/consultation-products', (c) => {
    const recommendation = recommendationOf(c, c.req.query('consultation_id'));
    return answer(c, {
      consultationLabCodes: prescribedLabs(recommendation),
      consultationFdaDrugs: drugsOnSale(recommendation),
      sellers: { labs: [labSeller] },
    });
  });

  routes.post('/order/create-customer', (c) => answer(c, { id: sessions.member(c).member_id }));
  routes.get('/order/create-cart', (c) => openCart(c));
  routes.post('/order/bulk-add-to-cart', async (c) => {
    const { consultation_id, items = [] } = (await fieldsOf(c)) as {
      consultation_id?: number;
      items?: Row[];
    };
    // Called only for its refusal: one unknown sku stops the request before the member's present
    // cart is replaced. The new cart starts with nothing chosen.
    for (const { sku } of items) onSale(c, consultation_id, sku);
    return openCart(c, consultation_id);
  });
  routes.post('/order/add-to-cart', setQuantity);
  routes.put('/order/update-cart', setQuantity);
  routes.delete(
    '/order/remove-from-cart',
    changing((cart, { sku }) => cart.chosen.delete(String(sku))),
  );
  routes.post(
    '/order/clear-cart',
    changing((cart) => cart.chosen.clear()),
  );

  routes.get('/order/future-lab-timeslots', (c) => {
    const { visit_date = '', city = '', apt_type } = c.req.query();
    if (!LAB_CITIES.includes(city))
      refuseFields({ city: text('لا توجد فروع في هذه المدينة.', 'There is no branch in this city.') });
    // This request says "Home" where the visit sent for shipping says "home_visit". Both set the
    // same flag of `freeHours`, so the hours offered follow the rule by which they are checked
    // later.
    return answer(c, freeHours(visit_date, apt_type === 'Home'));
  });

  // Prices the chosen items for one of the member's own addresses and stores the result as the
  // cart's quote. The quote is written only after every check has passed, so a refused request
  // leaves an earlier quote in place.
  routes.post('/order/shipping', async (c) => {
    const { consultation_id, address_id, lab_extra_data } = await fieldsOf(c);
    const cart = cartOf(c, 'consultation_id', consultation_id);
    const { member_id } = sessions.member(c);
    const address =
      world.addresses.find((one) => one.member_id === member_id && String(one.id) === String(address_id)) ??
      refuse(404, text('العنوان غير موجود.', 'There is no such address.'));
    if (cart.chosen.size === 0) refuse(400, text('لم يتم اختيار أي صنف.', 'Nothing has been chosen.'));

    const lines = [...cart.chosen].map(([sku, qty_ordered]) => {
      const { name, price, isLab } = onSale(c, consultation_id, sku);
      return { name, qty_ordered, row_total: price * qty_ordered, isLab };
    });
    const tests = lines.filter(({ isLab }) => isLab);
    // A visit belongs to the quote only when at least one test was chosen. For drugs alone, the
    // visit data is neither checked nor kept.
    const visit = tests.length > 0 ? ((lab_extra_data ?? {}) as Visit) : undefined;
    if (visit) checkVisit(visit);
    // The two fees are independent. Tests at home together with a drug cost 50 + 15 = 65 to
    // deliver, tests at a branch alone cost 0. Fewer tests than lines means that a drug is among
    // them.
    cart.quote = {
      items: lines.map(({ isLab, ...line }) => line),
      shipping:
        (visit?.type === 'home_visit' ? HOME_VISIT_FEE : 0) +
        (tests.length < lines.length ? DRUG_DELIVERY_FEE : 0),
      currency: 'SAR',
      address: { ...addressRecord(address), region: address.area },
      visit,
    };
    return answer(c, totalsReply(cart.quote));
  });

  routes.get('/order/payment-methods', (c) => answer(c, paymentMethods));

  routes.post('/order/place-order', async (c) => {
    const { consultation_id, payment_method_code } = await fieldsOf(c);
    const member = sessions.member(c);
    const quote =
      cartOf(c, 'consultation_id', consultation_id).quote ??
      refuse(400, text('عنوان التوصيل غير محدد.', 'The shipping address is missing.'));
    // The method is checked before `place` is called, so an unknown one leaves the cart and its
    // quote as they were. The cart is removed only once the order has been placed.
    const order = place(world, member.member_id, quote, knownMethod(payment_method_code));
    carts.delete(member.member_id);
    if (!world.orders.asksForCard) return answer(c, { order_id: order.entity_id });

    // Makes a callback that changes this same order object when the payer has chosen, so the order
    // exists before it is paid and waits as "pending_payment".
    const becomes = (status: string) => () => Object.assign(order, { status });
    order.status = 'pending_payment';
    return answer(c, {
      redirect_url: cardPage({ c, world, member }, quote, becomes('pending'), becomes('canceled')),
    });
  });

  routes.get('/order/history', (c) => {
    const { member_id } = sessions.member(c);
    const { origin } = new URL(c.req.url);
    return paged(
      c,
      placed.filter((order) => order.member_id === member_id).map((order) => orderRecord(order, origin)),
    );
  });

  // The app knows these, and has no use for them.
  for (const path of ['/order/shipping-methods', '/order/products']) routes.get(path, (c) => answer(c, []));
  for (const path of ['/order/success-redirect', '/events/drug-delivery-system'])
    routes.post(path, (c) => answer(c, { success: true }));

  return routes;
}
