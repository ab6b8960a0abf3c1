/*
 * Sells plans through a mobile operator, either by a PIN typed in the app or by a text message
 * sent from a browser page. The PIN way takes two requests: the payment that was started for the
 * prepare step stays open in the ledger, and the subscribe step finds it again and returns it for
 * settling once the code matches. The message way starts and settles its payment in one request.
 */
import { Hono } from 'hono';

import type { SubscriptionPlan } from '../../src/core/records/subscriptions';
import { plans } from '../data/plans';
import { answer, fieldsOf, Refusal, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { page } from '../webPages';
import type { World } from '../world';
import { openPaymentOf, settle, startPayment } from './ledger';
import type { Method } from './records';

const GATEWAYS = ['tpay', 'three-anet', 'media-world', 'idex'];

function refuseWithoutPurchase(): never {
  refuseFields({ pin_code: text('يرجى طلب رمز جديد.', 'Ask for a new code.') });
}

/** The operator sends a PIN, the same that verifies a phone, and takes the price from the phone's credit. */
export const operatorPin: Method = {
  prepare({ member }) {
    if (member.phone) return { tpaySubscriptionModel: { contract_details: { needs: { redirect: false } } } };
    const errorMask = text('يرجى إضافة رقم هاتفك أولًا.', 'Add your phone number first.');
    throw new Refusal(422, { errorGroup: 'Invalid_MobileNumber', errorMask });
  },

  subscribe({ world, member, form }) {
    // A missing plan_id becomes NaN, which equals no plan. The request is then refused, not
    // matched with the member's newest purchase of another plan.
    const payment = openPaymentOf(world, member, Number(form.plan_id)) ?? refuseWithoutPurchase();
    // A wrong code leaves the payment open, so the member can try again without a new prepare
    // step.
    if (form.pin_code === world.verification.code) return payment;
    refuseFields({ pin_code: text('رمز التحقق غير صحيح.', 'This code is not correct.') });
  },
};

export function operatorRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  for (const gateway of GATEWAYS) {
    // Called without a plan, openPaymentOf accepts an open purchase of whichever plan. Nothing
    // changes here: the code to type stays world.verification.code.
    routes.post(`/subscriptions/${gateway}-resend-verification-pin`, (c) =>
      openPaymentOf(world, sessions.member(c)) ? answer(c, { success: true }) : refuseWithoutPurchase(),
    );
  }
  return routes;
}

/** The phone's messages, for the browser. An operator's keyword buys its plan for the sender. */
export function messagesApp(world: World) {
  const routes = new Hono();

  routes.get('/', (c) => {
    const senders = world.members
      .filter(({ phone }) => phone)
      .map(
        ({ member_id, email }) => `<p><button name="from" value="${member_id}">Send as ${email}</button></p>`,
      );
    return page(c, 'Messages', `<h1>Messages</h1><form method="post">${senders.join('')}</form>`, 'en');
  });

  routes.post('/', async (c) => {
    const { from } = await fieldsOf(c);
    // The form has no action, so the browser posts it to the page's own address, and the number
    // and keyword in the query come along.
    const { to, body } = c.req.query();
    const member = world.members.find(({ member_id }) => String(member_id) === from);
    const plan = plans.find((one) => {
      const { sms } = one as Pick<SubscriptionPlan, 'sms'>;
      return sms && sms.sub_number === to && sms.sub_keyword === body;
    });
    if (!member || !plan)
      return page(c, 'Messages', '<h1>The operator does not know this keyword.</h1>', 'en');
    settle(world, startPayment(world, member, { plan_id: plan.qvo_subscription_plan_id }));
    return page(c, 'Messages', '<h1>Subscribed</h1><p>Close this tab to go back to the app.</p>', 'en');
  });

  return routes;
}
