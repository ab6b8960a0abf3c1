import type { TokenPair } from '#/core/session/tokens';
import type { Moment } from './moments';
import type { Flag, FreeRecord } from './values';

/** The user of a sign-in's answer. */
export type LoginUser = {
  id?: number | string;
  username?: string;
  date_of_birth?: string | null;
  gender?: string | null;
  phone?: { msisdn?: string | null } | string | null;
  phone_verified?: Flag;
  /** The member's own person in the health record. */
  phr_id?: number;
  jwt?: TokenPair;
};

/** The answer of a sign-in. The type 2 is a doctor's. */
export type LoginAnswer = { user?: LoginUser; member?: { type_id?: number } };

export type Registered = { jwt?: TokenPair; member_id?: number; phr_id?: number };

/** Whom a magic link signs in, and where it leads. */
export type MagicLink = {
  member?: FreeRecord;
  auth_key?: string;
  /** A whole address, or a path of the service. */
  redirect_url?: string;
  action?: string;
  jwt?: TokenPair;
};

/** How a code reaches the user. */
export type DeliveryWay = 'sms' | 'whatsapp' | 'call';

/** What the server says when it was asked for a one-time code. */
export type PinCodeDelivery = {
  sent?: boolean;
  remainingTime?: number | string;
  expiryTime?: Moment;
  mobile?: string;
  via?: DeliveryWay | null;
};

/** What the server says about a code that was typed back. `member` is missing for a number that it does not know. */
export type PinCodeAnswer = {
  validPinCode?: boolean;
  jwt?: TokenPair;
  member?: { id?: number; mobile?: string };
};
