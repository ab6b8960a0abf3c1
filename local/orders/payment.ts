/*
 * Checks the chosen way of paying and builds the page on which a quote is paid by card. The amount
 * on the page is worked out from the quote, while the effect of confirming or declining is left to
 * the caller's callbacks.
 */
import type { Context } from 'hono';

import { openPage, sitePage } from '../payments/pages';
import { refuse, text } from '../reply';
import type { Member } from '../types';
import type { World } from '../world';
import { totalOf } from './history';
import type { Quote } from './records';

export const paymentMethods = [
  { code: 'cashondelivery', title: text('نقدًا عند الاستلام', 'Cash on delivery') },
  { code: 'debitcardondelivery', title: text('بالبطاقة عند الاستلام', 'Card on delivery') },
  { code: 'banktransfer', title: text('حوالة بنكية', 'Bank transfer') },
];

/**
 * A code has to be strictly equal to a listed one, so a missing value or a number ends the request
 * with 400 and callers can use the result unchecked.
 */
export const knownMethod = (wanted: unknown): string =>
  paymentMethods.find(({ code }) => code === wanted)?.code ??
  refuse(400, text('طريقة الدفع غير متاحة.', 'This payment method is not available.'));

type Payer = { c: Context; world: World; member: Member };

/** Puts up a page on which an order is paid by card, and gives its address. */
export function cardPage(
  { c, world, member }: Payer,
  quote: Quote,
  onPaid: () => void,
  onDeclined?: () => void,
) {
  // Without `onDeclined` the second choice has nothing to run, but it still leads to the error
  // address.
  return openPage(
    { c, world },
    {
      title: text('دفع قيمة الطلب', 'Pay for your order'),
      payment: { member, amount: totalOf(quote), currency: quote.currency },
      choices: [
        {
          label: text('تأكيد الدفع', 'Confirm payment'),
          act: onPaid,
          end: { address: sitePage(c, 'subscribe/success') },
        },
        {
          label: text('رفض الدفع', 'Decline payment'),
          act: onDeclined,
          end: { address: sitePage(c, 'subscribe/error') },
        },
      ],
    },
  );
}
