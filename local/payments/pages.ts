/*
 * Serves the pages on which a member confirms or declines a payment. openPage stores a page in
 * world.payments.pages under a random name and returns its address. The GET route draws the stored
 * page, and each button posts its place in the list of choices. The POST route runs that choice's
 * action first and then answers with a script that leads the browser on or tells the app.
 */
import { randomBytes } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { type Text, text, wantsEnglish } from '../reply';
import type { Sessions } from '../sessions';
import { page } from '../webPages';
import type { World } from '../world';
import { decline, settle } from './ledger';
import type { Call, Choice, Payment, PaymentPage } from './records';

/** An address of another host, written so that it leads through this service. */
export const hosted = (c: Context, address: string): string => `${new URL(c.req.url).origin}/${address}`;

/** A page of the product's web site. */
export const sitePage = (c: Context, path: string): string => hosted(c, `www.example.com/${path}`);

/** Puts a page up and gives its address, which has no query. */
export function openPage({ c, world }: Pick<Call, 'c' | 'world'>, shown: PaymentPage): string {
  // The language is fixed here, by the request that opens the page. The GET route reads it back
  // from the name: "en-" at the start gives English, everything else Arabic.
  const name = `${wantsEnglish(c) ? 'en' : 'ar'}-${randomBytes(8).toString('hex')}`;
  world.payments.pages.set(name, shown);
  return hosted(c, `pay.example.com/pay/${name}`);
}

/** The two buttons that most pages have. By themselves they end on the web site's pages. */
export function payOrDecline(
  { c, world }: Pick<Call, 'c' | 'world'>,
  payment: Payment,
  ends: { paid?: Choice['end']; declined?: Choice['end'] } = {},
): Choice[] {
  // Both actions work only on an open payment. A second press, or the other button pressed later,
  // changes nothing in the ledger but still leads to its own end.
  return [
    {
      label: text('تأكيد الدفع', 'Confirm payment'),
      act: () => settle(world, payment),
      end: ends.paid ?? { address: sitePage(c, 'subscribe/success') },
    },
    {
      label: text('رفض الدفع', 'Decline payment'),
      act: () => decline(payment),
      end: ends.declined ?? { address: sitePage(c, 'subscribe/error') },
    },
  ];
}

/**
 * The first button gets the dark style, so the order of the choices decides which one looks like
 * the main one.
 */
const STYLE = `<style>
  body { text-align: center; }
  p { color: #66737d; margin: 0; }
  .amount { color: inherit; font-size: 30px; font-weight: 700; margin: 20px 0 28px; }
  button { width: 100%; min-height: 50px; margin-bottom: 12px; font: inherit; border-radius: 12px;
    border: 1px solid #c9d1d6; background: white; color: inherit; }
  button:first-child { background: #20303c; border-color: #20303c; color: white; }
</style>`;

const NOTE = text('صفحة تجريبية، لا يُخصم فيها مال حقيقي.', 'A test page: no real money is taken.');

/** In a browser the app can't see where a framed page goes, so the page asks it first. */
function endScript(end: Choice['end']): string {
  const value = JSON.stringify('address' in end ? end.address : end.message);
  // In a frame, an address goes out as an object with goesTo and a message as a bare string, which
  // lets the receiver tell them apart. Outside a frame, location.replace keeps this page out of
  // the history.
  const [onPhone, inFrame] =
    'address' in end
      ? [`location.replace(${value})`, `{ goesTo: ${value} }`]
      : [`ReactNativeWebView.postMessage(${value})`, value];
  return `<script>if (parent === window) ${onPhone}; else parent.postMessage(${inFrame}, '*');</script>`;
}

export function paymentPages(world: World, sessions: Sessions) {
  const routes = new Hono();

  routes.get('/pay/:name', async (c, next) => {
    const name = c.req.param('name');
    const shown = world.payments.pages.get(name);
    if (!shown) return next();
    const { title, payment, choices, needsToken } = shown;
    // The token must lead to the same member object that the payment holds, so another member's
    // valid token gets 401 too.
    if (needsToken && sessions.memberByToken(c.req.query('auth_key') ?? '') !== payment.member) {
      return c.text('Unauthorized', 401);
    }
    const language = name.startsWith('en') ? 'en' : 'ar';
    const said = (words: Text) => words[language];
    // The address is relative and replaces the last part of the path: on /pay/en-12ab the first
    // button posts to /pay/en-12ab/0. The host's name in front of /pay stays, and a query is
    // dropped.
    const buttons = choices.map(
      ({ label }, place) => `<button formaction="${name}/${place}">${said(label)}</button>`,
    );
    const body = `${STYLE}<h1>${said(title)}</h1><p>${said(NOTE)}</p>
<p class="amount" dir="ltr">${payment.amount} ${payment.currency}</p>
<form method="post">${buttons.join('')}</form>`;
    return page(c, said(title), body, language);
  });

  routes.post('/pay/:name/:place', async (c, next) => {
    // An unknown name, or a place that isn't an index of the list, gives undefined and passes to
    // the next handler.
    const choice = world.payments.pages.get(c.req.param('name'))?.choices[Number(c.req.param('place'))];
    if (!choice) return next();
    choice.act?.();
    return page(c, '', endScript(choice.end));
  });

  routes.get('/subscribe/error', (c) =>
    page(c, '', `${STYLE}<h1>لم تتم عملية الدفع</h1><p lang="en">The payment was declined</p>`),
  );

  return routes;
}
