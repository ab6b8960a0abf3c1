/*
 * Holds the payment types that are decided on a page outside the app, and those that show no page.
 * The first kind has only a prepare step: it opens a page and returns its address in the shape
 * that the contract wants, and the page's buttons settle or decline the payment. The second kind
 * has only a subscribe step, which starts a payment and returns it for the caller to settle.
 */
import { refuseFields, type Text, text } from '../reply';
import { startPayment } from './ledger';
import { hosted, openPage, payOrDecline } from './pages';
import type { Method } from './records';

const gateway = (title: Text, needs?: string): Method => ({
  prepare(payment, call) {
    // This runs before openPage, so a refused request leaves no page behind. With mondia, for
    // example, a form without mobile_operator_id is refused; paypal names no field and skips the
    // check.
    if (needs && !call.form[needs])
      refuseFields({ [needs]: text('يرجى اختيار طريقة الدفع.', 'Choose how to pay.') });
    return { redirectUrl: openPage(call, { title, payment, choices: payOrDecline(call, payment) }) };
  },
});

export const paypal = gateway(text('الدفع من المحفظة', 'Pay from your wallet'));
export const mondia = gateway(text('الدفع من رصيد الهاتف', 'Pay with phone credit'), 'mobile_operator_id');
export const myFatoora = gateway(text('بوابة الدفع', 'Payment gateway'), 'qvo_myfatoora_payment_method_id');

/** The older contract names its page in `url`, the newer in `redirect_url`. Both pages have a query. */
export const fortumo = (contract: 'old' | 'new'): Method => ({
  prepare(payment, call) {
    const title = text('الدفع من رصيد الهاتف', 'Pay with phone credit');
    const choices = payOrDecline(call, payment);
    // The address from openPage has no query yet, so the first parameter can be joined with a
    // question mark.
    const redirect = `${openPage(call, { title, payment, choices, needsToken: true })}?cuid=${payment.id}`;
    return contract === 'old' ? { url: { redirect } } : { redirect_url: redirect };
  },
});

/** An operator that sends no PIN, and asks on a page of its own. */
export const operatorPortal: Method = {
  prepare(payment, call) {
    const stop = 'operator.example.com/portal/done';
    // Both buttons end on this address, so reaching it doesn't tell whether the payment was made.
    // The contract below names the same stop.
    const end = { address: hosted(call.c, stop) };
    const redirect = openPage(call, {
      title: text('بوابة مشغّل الشبكة', "Your operator's portal"),
      payment,
      choices: payOrDecline(call, payment, { paid: end, declined: end }),
      needsToken: true,
    });
    const contract_details = { needs: { redirect: true }, url: { redirect, stop: `GET@${stop}` } };
    return { tpaySubscriptionModel: { contract_details } };
  },
};

/** Nothing is asked: a partner pays, or nobody. */
export const withoutPayment: Method = {
  subscribe: ({ world, member, form }) => startPayment(world, member, form),
};

/** The one membership that the insurers know. */
export const testInsurance = { insurance_no: '100200300', policy_number: '445566' };

export const insurance: Method = {
  subscribe({ world, member, form }) {
    // The comparison is strict and against strings, so a value that arrives as a number doesn't
    // match.
    const isKnown = Object.entries(testInsurance).every(([field, number]) => form[field] === number);
    if (isKnown && form.location_id && form.date_of_birth) return startPayment(world, member, form);
    refuseFields({ insurance_no: text('لم نجد هذه العضوية.', 'This membership was not found.') });
  },
};
