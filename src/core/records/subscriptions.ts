import type { Moment } from './moments';
import type { Flag } from './values';

/** A number, or its text. */
export type Price = number | string;

export const SubscriptionStatus = {
  active: 1,
  expired: 2,
  /** Cancelled, with the paid period still running. */
  unsubscribe: 3,
  suspended: 4,
  unpaid: 5,
  limit_exceeded: 6,
  pending: 7,
  warning: 8,
  blocked: 9,
} as const;

export type SubscriptionPackage = {
  qvo_package_id: number;
  status?: string;
  arabic_name?: string;
  english_name?: string;
  arabic_description?: string;
  english_description?: string;
  logo?: string | null;
  background?: string | null;
  primary_color?: string;
  tabs_color?: string;
  text_color?: string;
  only_listing?: Flag;
  show_duration?: Flag;
  show_consultation_number?: Flag;
  packageAttributes?: { id: number; body: string }[];
};

type MobileOperator = { mobile_operator_id: number; name?: string; image_url?: string };
type MyfatooraMethod = { qvo_myfatoora_payment_method_id: number; image_url?: string };

/** One period at one price, paid in one way. */
export type SubscriptionPlan = {
  qvo_subscription_plan_id: number;
  name?: string;
  arabic_name?: string;
  english_name?: string;
  arabic_description?: string;
  english_description?: string;
  /** What to know about the way of paying. */
  description?: string;
  /** "recurring" renews by itself; any other is paid once. */
  type?: string;
  number_of_days: number;
  /** In each period. Without it there is no limit. */
  number_of_consultations?: number;
  frequency?: string;
  qvo_package_id?: number;
  packages?: SubscriptionPackage[];
  /** The mediums that it covers, in any letter case. */
  conferenceTypes?: { name: string }[];
  promotion?: { message?: string; number_of_days?: number } | null;
  sort?: number;
  /** "warning" on the plan of a member who broke the terms of use. */
  status?: string;
  auto_renew?: Flag;
  no_ads?: Flag;

  price_local?: Price;
  currency?: string;
  price_usd?: Price;
  discounted_price?: Price | null;
  discounted_price_usd?: Price | null;

  payment_type_id: number;
  paymentType?: {
    payment_type_id: number;
    name?: string;
    display_name_ar?: string;
    display_name_en?: string;
  };
  image?: string | null;
  mobileOperators?: MobileOperator[];
  myfatooraPaymentMethods?: MyfatooraMethod[];
  /** 1 is a card, 2 Google Pay, 3 Apple Pay. */
  checkoutPaymentMethods?: { qvo_checkout_payment_method_id: number; name?: string; image_url?: string }[];
  sms?: { sub_number?: string; short_code?: string; sub_keyword?: string; subscribe_code?: string } | null;
  /** A kind of card that is told by its first digits. */
  customType?: { name: string; prefixes?: string[] } | null;
  partner?: { logo?: string } | null;
};

/** A plan as it is offered through one operator, wallet or other way of paying. */
export type PlanPaymentOption = SubscriptionPlan & {
  /** The id of the payment type, not of the plan. */
  id: string;
  key?: string;
  display_name?: string;
  operator?: Partial<MobileOperator & MyfatooraMethod>;
  qvo_checkout_payment_method_id?: number;
};

export type Subscription = {
  qvo_subscription_status_id?: number;
  qvo_subscription_plan_id?: number;
  /** As much of it as the request expands. */
  subscriptionPlan?: Partial<SubscriptionPlan>;
  start_date?: Moment;
  next_payment_date?: Moment | null;
  /** 0 during a free trial. */
  price_local?: Price;
  currency?: string;
  /** How many of this period are used. */
  number_of_consultations?: number;
  canRenew?: Flag;
  canUnsubscribe?: Flag;
  canSubscribe?: Flag;
  isCheckoutKsaAccount?: Flag;
};

/** A period that the member has paid for. */
export type SubscriptionArchiveEntry = {
  qvo_subscription_archive_id: number;
  start_date?: Moment;
  qvoSubscriptionPlan?: Partial<SubscriptionPlan>;
  subscriptionPlan?: Partial<SubscriptionPlan>;
};

/** A free subscription that the server holds ready for a member. */
export type PendingFreeSubscription = { plan_id: number; payment_type_id: number; partner_id?: number };
