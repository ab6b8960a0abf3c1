import type { Context } from 'hono';

import { samples } from '../data/members';
import { yearsAgo } from '../dates';
import type { Row } from '../query';
import type { Text } from '../reply';
import type { OfferedPlan } from '../subscriptions/offers';
import type { Member } from '../types';
import type { World } from '../world';

/** One try to buy a plan. */
export type Payment = {
  id: number;
  member: Member;
  plan: OfferedPlan;
  planId: number;
  paymentTypeId: number;
  /** What it costs, after the coupon; nothing during a free trial. */
  amount: number;
  currency: string;
  /** The same in US dollars, which wallets pay in. */
  dollars: number;
  coupon?: string;
  /** The request that started it. */
  form: Row;
  state: 'open' | 'paid' | 'declined';
  onPaid?: () => void;
};

type Charge = Pick<Payment, 'planId' | 'paymentTypeId' | 'amount' | 'currency'> & { memberId: number };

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
  payment: Pick<Payment, 'member' | 'amount' | 'currency'>;
  choices: Choice[];
  /** It opens only with the member's token as `auth_key`. */
  needsToken?: boolean;
};

/** What the processor keeps of a card, which is never its number. */
export type HeldCard = {
  kind: 'pays' | 'asks' | 'noFunds';
  /** Of a typed card. */
  shown?: Record<'payment_brand' | 'card_last_4_digits' | 'card_expiry_month' | 'card_expiry_year', string>;
  /** Of a wallet's: the price on its sheet. */
  agreed?: Pick<Payment, 'amount' | 'currency'>;
};

type SavedCard = HeldCard & { id: number; memberId: number };

const savedCard = (id: number, memberId: number, kind: HeldCard['kind'], last: string): SavedCard => ({
  id,
  memberId,
  kind,
  shown: {
    payment_brand: kind === 'asks' ? 'Mastercard' : 'Visa',
    card_last_4_digits: last,
    card_expiry_month: '08',
    card_expiry_year: yearsAgo(-3).slice(0, 4),
  },
});

export const samplePayments = () => ({
  cards: [
    savedCard(7001, samples.sara.id, 'pays', '4242'),
    savedCard(7002, samples.sara.id, 'asks', '4444'),
    savedCard(7003, samples.mona.id, 'asks', '4444'),
    savedCard(7004, samples.nour.id, 'asks', '4444'),
    savedCard(7005, samples.tariq.id, 'noFunds', '9995'),
  ],
  tokens: new Map<string, HeldCard>(),
  /** Payments that a bank has agreed to, and that the app has yet to hand in. */
  approved: new Set<Payment>(),
  started: [] as Payment[],
  /** The ledger: all the money that was taken. */
  charges: [] as Charge[],
  pages: new Map<string, PaymentPage>(),
});
