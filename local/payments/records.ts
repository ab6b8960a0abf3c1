import type { Context } from 'hono';

import type { Row } from '../query';
import type { Text } from '../reply';
import type { Member } from '../types';
import type { World } from '../world';

/** One try to buy a plan. */
export type Payment = {
  id: number;
  member: Member;
  planId: number;
  paymentTypeId: number;
  /** What it costs, after the coupon. */
  amount: number;
  currency: string;
  coupon?: string;
  /** The request that started it. */
  form: Row;
  state: 'open' | 'paid' | 'declined';
};

export type Charge = Pick<Payment, 'planId' | 'paymentTypeId' | 'amount' | 'currency'> & { memberId: number };

/** A signed-in member's request. */
export type Call = { c: Context; world: World; member: Member; form: Row };

/** What the servers do for one payment type. Either step may refuse. */
export type Method = {
  /** The answer to "subscriptions/prepare-payment". */
  prepare?: (payment: Payment, call: Call) => object;
  /** POST "subscriptions": the payment that the request proves, which is then settled. */
  subscribe?: (call: Call) => Payment;
};

/** A button of a payment page. */
export type Choice = {
  label: Text;
  /** What it does to the payment. */
  act?: () => void;
  /** Where the page goes afterwards, or what it tells the app. */
  end: { address: string } | { message: string };
};

/** A page of a bank, a gateway or an operator. */
export type PaymentPage = {
  title: Text;
  payment: Payment;
  choices: Choice[];
  /** It opens only with the member's token as `auth_key`. */
  needsToken?: boolean;
};

export const noPayments = () => ({
  started: [] as Payment[],
  /** The ledger: all the money that was taken. */
  charges: [] as Charge[],
  pages: new Map<string, PaymentPage>(),
});
