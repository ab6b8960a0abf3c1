/*
 * Turns a quote into a placed order and works out the sums shown for both. The cart's totals and
 * the order record use the same two sum functions, so they agree on the amount. Orders of all
 * members share one list in world.orders, and sampleOrders gives that state its first content.
 */
import { now } from '../clock';
import { momentAgo, momentText } from '../dates';
import { text } from '../reply';
import type { World } from '../world';
import type { KeptOrder, OrderLine, PrescriptionCart, Quote } from './records';

/**
 * Cuts to three decimals and removes the residue of binary fractions: 0.1 + 0.2 becomes 0.3.
 */
const rounded = (amount: number) => Number(amount.toFixed(3));
/**
 * row_total already covers the whole line, so the quantity is not multiplied in. Lines of 14 and
 * 12 give 26, and an empty list gives 0.
 */
export const subtotalOf = (items: OrderLine[]) =>
  rounded(items.reduce((sum, line) => sum + line.row_total, 0));
/**
 * With a subtotal of 26 and shipping of 2 the total is 28.
 */
export const totalOf = (quote: Quote) => rounded(subtotalOf(quote.items) + quote.shipping);

export function totalsReply(quote: Quote) {
  const { items, shipping, visit } = quote;
  // A visit changes the label alone; the amount still comes from shipping.
  const delivery = visit ? text('رسوم الزيارة', 'Visit fee') : text('رسوم التوصيل', 'Delivery');
  return {
    totals: {
      total_segments: [
        { code: 'subtotal', title: text('المجموع الفرعي', 'Subtotal'), value: subtotalOf(items) },
        { code: 'shipping', title: delivery, value: shipping },
        { code: 'grand_total', title: text('المبلغ الإجمالي', 'Total'), value: totalOf(quote) },
      ],
    },
  };
}

export function place(world: World, member_id: number, quote: Quote, method: string): KeptOrder {
  const { placed } = world.orders;
  // One above the highest id of any member, so after 4810 comes 4811. The 0 makes the first id 1
  // when the list is empty.
  const entity_id = Math.max(0, ...placed.map((order) => order.entity_id)) + 1;
  const order = { ...quote, entity_id, member_id, method, status: 'pending', created_at: momentText(now()) };
  // Added at the front to keep the newest order first.
  placed.unshift(order);
  return order;
}

export function orderRecord(order: KeptOrder, origin: string) {
  const { entity_id, created_at, status, items, visit } = order;
  const subtotal = subtotalOf(items);
  // The padded number has nine digits: 4810 becomes '000004810'. The prescription link is added
  // for visits alone.
  return {
    ...{ entity_id, created_at, status, items, subtotal },
    increment_id: String(entity_id).padStart(9, '0'),
    order_currency_code: order.currency,
    // Prices hold tax and offers already.
    tax_amount: 0,
    discount_amount: 0,
    shipping_amount: order.shipping,
    payment: { amount_ordered: totalOf(order), method: order.method },
    billing_address: order.address,
    extension_attributes: {
      is_lab: Boolean(visit),
      pharmacy_extra_data:
        visit && JSON.stringify({ prescription_url: `${origin}/cdn/documents/prescription.pdf` }),
    },
  };
}

const refill: OrderLine[] = [
  { name: text('فيتامين د 1000، 60 قرصًا', 'Vitamin D 1000, 60 tablets'), qty_ordered: 2, row_total: 14 },
  { name: text('شرائط قياس السكر', 'Glucose test strips'), qty_ordered: 1, row_total: 12 },
];

/**
 * A function rather than a constant, so each call gives new maps and a new list that can be
 * changed independently.
 */
export const sampleOrders = () => ({
  /** By the member's id, as are the store's quotes. */
  carts: new Map<number, PrescriptionCart>(),
  storeQuotes: new Map<number, Quote>(),
  /** A journey may have prescriptions paid in advance, on a payment page. */
  asksForCard: false,
  /** The newest first. Sara has ordered her family's supplies every month for two years. */
  placed: Array.from({ length: 24 }, (_, month): KeptOrder => {
    // Ids fall by 137 per step as the orders get older: 4810, 4673, down to 1659 for the last.
    // Every third order, starting with the newest, has both refill lines, and the others have just
    // the first. The third newest is the canceled one.
    return {
      entity_id: 4810 - month * 137,
      member_id: 101,
      created_at: momentAgo(20 + month * 30),
      status: month === 2 ? 'canceled' : 'complete',
      method: month % 2 ? 'debitcardondelivery' : 'cashondelivery',
      items: refill.slice(0, month % 3 ? 1 : 2),
      shipping: 2,
      currency: 'JOD',
      address: {
        country_id: 'JO',
        city: 'Amman',
        region: 'خلدا',
        street: ['البيت', '', 'شارع وصفي التل', '24'],
      },
    };
  }),
});
