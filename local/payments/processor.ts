/*
 * Plays the card processor, which turns what it is given into something the other payment code can
 * use without the card's number. The newer road checks a typed card or a wallet's data and keeps
 * the result in world.payments.tokens under a random token. The older road finds an open payment
 * by its checkout id and sends the member to a bank page. No money is taken here: an agreed
 * checkout only joins world.payments.approved.
 */
import { randomBytes } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { now } from '../clock';
import type { Row } from '../query';
import { fieldsOf, Refusal, text } from '../reply';
import type { World } from '../world';
import { decline } from './ledger';
import { openPage, sitePage } from './pages';
import type { HeldCard } from './records';

export const PUBLIC_KEY = 'pk_local';

/** Any month to come and any three digits go with them. Every other number is refused. */
export const testCards = {
  pays: { number: '4242424242424242', about: 'pays at once' },
  asks: { number: '5555555555554444', about: "asks on the bank's page (3-D Secure)" },
  noFunds: { number: '4000000000009995', about: 'has no funds' },
};

const refuseCard = (error: string): never => {
  throw new Refusal(422, { error });
};

function typedCard({ number, expiry_month, expiry_year, cvv }: Row): HeldCard {
  // The number must equal a test card's exactly, so one typed with spaces finds nothing and leaves
  // kind undefined.
  const [kind] = Object.entries(testCards).find(([, card]) => card.number === number) ?? [];
  const [month, year] = [Number(expiry_month), Number(expiry_year)];
  if (!kind) refuseCard('invalid_card_number');
  // Date.UTC counts months from 0, so the typed month gives the start of the month after it: 8 and
  // 2030 give 1 September 2030, and the card is good through August. Month 12 rolls into January.
  // A year typed as 30 means 1930 and is refused.
  if (!(month >= 1 && month <= 12 && Date.UTC(year, month) > now())) refuseCard('invalid_expiry_date');
  if (!/^\d{3}$/.test(String(cvv))) refuseCard('invalid_cvv');
  const digits = String(number);
  return {
    kind: kind as HeldCard['kind'],
    shown: {
      payment_brand: digits.startsWith('4') ? 'Visa' : 'Mastercard',
      card_last_4_digits: digits.slice(-4),
      card_expiry_month: String(month).padStart(2, '0'),
      card_expiry_year: String(year),
    },
  };
}

/** What the browser's wallet sheet gives. A phone's wallet gives a sealed card, which counts as one that pays. */
export function walletCard(sealed: unknown): HeldCard | undefined {
  try {
    // Data without a card counts as one that pays, and agreed stays undefined without a currency.
    // For example, card "asks", amount "12.5" and currency "USD" give kind asks and an agreed
    // price of 12.5 USD.
    const { card = 'pays', amount, currency } = JSON.parse(String(sealed));
    return { kind: card, agreed: currency && { amount: Number(amount), currency } };
  } catch {
    // The token route turns this into invalid_card_number.
    return undefined;
  }
}

/** The card processor: the only server that sees a card's number. */
export function processorServer(world: World) {
  const routes = new Hono();
  const keyOf = (c: Context) => c.req.header('authorization')?.replace(/^Bearer /, '');

  routes.post('/tokens', async (c) => {
    if (keyOf(c) !== PUBLIC_KEY) throw new Refusal(401, {});
    const form = await fieldsOf(c);
    const card = form.type === 'card' ? typedCard(form) : walletCard(form.token_data);
    const token = `tok_${randomBytes(8).toString('hex')}`;
    // refuseCard throws before set runs, so a refused card leaves no token.
    world.payments.tokens.set(token, card ?? refuseCard('invalid_card_number'));
    return c.json({ token }, 201);
  });

  /** The older road: the bank's page ends on an address that names the checkout, and the app hands that in. */
  routes.post('/checkouts/:id/payment', async (c) => {
    const id = c.req.param('id');
    // "checkout-12" finds payment 12 only while it is open; once paid or declined it gives 404.
    const payment = world.payments.started.find((one) => `checkout-${one.id}` === id && one.state === 'open');
    if (!payment) throw new Refusal(404, {});
    // Here a card that pays at once goes to the bank's page as well. A refusal leaves the payment
    // open for another card.
    if (typedCard(await fieldsOf(c)).kind === 'noFunds') refuseCard('Insufficient funds');
    const end = { address: sitePage(c, `hyper-payment-app-stop?id=${id}`) };
    const redirectURL = openPage(
      { c, world },
      {
        title: text('تحقق البنك من هويتك', 'Your bank checks that it is you'),
        payment,
        choices: [
          {
            label: text('تأكيد الدفع', 'Confirm payment'),
            act: () => world.payments.approved.add(payment),
            end,
          },
          { label: text('رفض الدفع', 'Decline payment'), act: () => decline(payment), end },
        ],
      },
    );
    return c.json({ redirectURL });
  });

  return routes;
}
