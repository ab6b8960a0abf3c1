/*
 * Takes the two main requests of a purchase and mounts the routes of cards, operators and bills
 * beside them. Preparing starts a payment and leaves it open for a page or a later request;
 * subscribing asks the method for the payment that the request proves, and settles it.
 */
import { type Context, Hono } from 'hono';

import { answer, fieldsOf, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { billRoutes } from './bills';
import { cardRoutes } from './cards';
import { decline, settle, startPayment } from './ledger';
import { methods } from './methods';
import { operatorRoutes } from './operators';
import type { Call } from './records';

const refuseMethod = (): never =>
  refuseFields({
    payment_type_id: text('لا يمكن دفع هذه الباقة بهذه الطريقة.', 'This plan cannot be paid in this way.'),
  });

export function paymentRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const callOf = async (c: Context): Promise<Call> => ({
    c,
    world,
    member: sessions.member(c),
    form: await fieldsOf(c),
  });

  routes.post('/subscriptions/prepare-payment', async (c) => {
    const call = await callOf(c);
    const payment = startPayment(world, call.member, call.form);
    try {
      // The type comes from the plan, not from the request. A type with only a subscribe step,
      // such as 18, is refused here.
      const prepare = methods[payment.paymentTypeId]?.prepare ?? refuseMethod();
      return answer(c, prepare(payment, call));
    } catch (refusal) {
      // Without this the failed payment would stay open, and openPaymentOf could find it later.
      decline(payment);
      throw refusal;
    }
  });

  routes.post('/subscriptions', async (c) => {
    const call = await callOf(c);
    const paymentTypeId = Number(call.form.payment_type_id);
    const subscribe = methods[paymentTypeId]?.subscribe ?? refuseMethod();
    const payment = subscribe(call);
    // The request chose the method, so the plan's own type must agree before settling. Otherwise
    // naming 13 for a plan of type 11 would grant it with nothing asked.
    if (payment.paymentTypeId !== paymentTypeId) refuseMethod();
    settle(world, payment);
    return answer(c, call.member.subscription);
  });

  routes.route('/', cardRoutes(world, sessions));
  routes.route('/', operatorRoutes(world, sessions));
  routes.route('/', billRoutes(world, sessions));

  return routes;
}
