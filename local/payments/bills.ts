/*
 * Offers the ways to pay outside a card form: by reference number, in a bank's app or in cash to a
 * courier. Methods that give out a bill start a timer, which settles the payment and announces its
 * state on the member's channel. Cash is decided at once, with no timer.
 */
import { Hono } from 'hono';

import { later } from '../clock';
import { channelAuthorisation } from '../realtime/authorise';
import { realtimeConfig } from '../realtime/server';
import { answer, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import type { World } from '../world';
import { decline, settle } from './ledger';
import { hosted, openPage, payOrDecline } from './pages';
import type { Method, Payment } from './records';

/** Nobody here has a bank to go to, so the member's newest bill is paid by itself after this long. */
export const UNTIL_BILL_IS_PAID = 20_000;

const courierCities = [
  { city_ar: 'الرياض', city_en: 'Riyadh' },
  { city_ar: 'جدة', city_en: 'Jeddah' },
  { city_ar: 'مكة المكرمة', city_en: 'Makkah' },
  { city_ar: 'المدينة المنورة', city_en: 'Madinah' },
  { city_ar: 'الدمام', city_en: 'Dammam' },
  { city_ar: 'الخبر', city_en: 'Khobar' },
  { city_ar: 'الطائف', city_en: 'Taif' },
  { city_ar: 'تبوك', city_en: 'Tabuk' },
  { city_ar: 'أبها', city_en: 'Abha' },
];

/**
 * Publishing, the reply to the app and the check of who may listen all take the name from here.
 * They have to agree, or the app would miss the news of its payment.
 */
const channelOf = ({ member_id }: Member) => `private-subscription-${member_id}`;
/**
 * Derived from the payment's id, so it needs no storage: payment 12 has the reference 7400012.
 */
const referenceOf = ({ id }: Payment) => 7_400_000 + id;

function payElsewhere(world: World, payment: Payment): void {
  later(UNTIL_BILL_IS_PAID, () => {
    // Tested when the time is up, not when the timer starts. If a member starts payment 5 and then
    // 6 before the first timer ends, the timer of 5 does nothing and only 6 can be settled. The
    // test goes by identity, so `started` has to hold the same object that was passed in.
    if (payment !== world.payments.started.findLast(({ member }) => member === payment.member)) return;
    settle(world, payment);
    // Published after settling, so that the message carries the state which the payment has then.
    world.realtime.publish(channelOf(payment.member), 'subscription-status', { status: payment.state });
  });
}

export const weAccept: Method = {
  prepare(payment, { world }) {
    payElsewhere(world, payment);
    return { payment: { bill_reference: referenceOf(payment) } };
  },
};

/** First a page on which one pays by card or asks for a reference; then, when asked again, the reference. */
export const fawry: Method = {
  prepare(payment, call) {
    const { c, world } = call;
    // The choice made on the page is remembered on that earlier payment, not on this one, which is
    // therefore left out of the search. Only the member's latest other payment counts: an older
    // one that asked for a reference has no effect once another has followed it.
    const earlier = world.payments.started.findLast(
      (one) => one !== payment && one.member === payment.member,
    );
    if (earlier?.form.wantsReference) {
      payElsewhere(world, payment);
      return { reference_number: referenceOf(payment) };
    }
    const [stopUrl_1, stopUrl_2] = ['pay.example.com/bill/card-done', 'pay.example.com/bill/by-reference'];
    const byReference = {
      label: text('الدفع برقم مرجعي', 'Pay with a reference number'),
      // Only marks the payment and settles nothing. The mark is read when the member starts the
      // next payment, which then gets the reference and the timer.
      act: () => Object.assign(payment.form, { wantsReference: true }),
      end: { address: hosted(c, stopUrl_2) },
    };
    const choices = [
      ...payOrDecline(call, payment, { paid: { address: hosted(c, stopUrl_1) } }),
      byReference,
    ];
    const title = text('دفع فاتورة', 'Pay a bill');
    return { redirectUrl: openPage(call, { title, payment, choices }), stopUrl_1, stopUrl_2 };
  },
};

/** A bill that is paid in a bank's app, and announced on the member's channel. */
function bankBill(world: World, payment: Payment) {
  payElsewhere(world, payment);
  return {
    qvo_efawateercom_request_initiation_id: referenceOf(payment),
    pusher_channel_name: channelOf(payment.member),
    payment_config: realtimeConfig,
  };
}

export const efawateercom: Method = { prepare: (payment, { world }) => bankBill(world, payment) };

export const cliq: Method = {
  prepare(payment, { world, form }) {
    if (/^[a-z\d]{4,14}$/i.test(String(form.alias))) return bankBill(world, payment);
    refuseFields({ alias: text('لا يوجد حساب بهذا المعرّف.', 'No account has this alias.') });
  },
};

/** The plan starts at once. Until the courier has been, a second order is the same one. */
export const cashOnDelivery: Method = {
  prepare(payment, { world, member, form }) {
    // The city has to be the Arabic name exactly as listed; "Riyadh" is refused. This comes before
    // the charges are looked at, so a wrong address neither settles nor declines the payment.
    if (!form.address || !courierCities.some(({ city_ar }) => city_ar === form.city)) {
      refuseFields({ city: text('لا نصل إلى هذا العنوان.', 'We do not deliver to this address.') });
    }
    // A charge for the same member and plan makes this a duplicate, which is declined and reported
    // in the reply rather than refused with an error. A charge for another plan does not count.
    const isDuplicate = world.payments.charges.some(
      ({ memberId, planId }) => memberId === member.member_id && planId === payment.planId,
    );
    if (isDuplicate) decline(payment);
    else settle(world, payment);
    return { is_duplicate_request: isDuplicate };
  },
};

export function billRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  routes.get('/subscriptions/aymakan-cities', (c) => answer(c, courierCities));
  // Members may listen only to the channel that bears their own id.
  routes.post(
    '/subscriptions/efawateercom-auth',
    channelAuthorisation(world, sessions, (member, channel) => channel === channelOf(member)),
  );
  return routes;
}
