import type { PusherConnection } from './consultations';
import type { Flag } from './values';

/** What the server has opened for a purchase. Each way of paying has fields of its own. */
export type PreparedPayment = {
  // Cards and wallets
  qvo_checkout_checkout_request_initiation_id?: number | string;
  checkout_public_key?: string;
  /** In place of both, from the older card processor. */
  checkout_id?: string;
  /** For a bill it names the realtime application. */
  payment_config?: Partial<Omit<PusherConnection, 'channel_name'>> & {
    currency_code?: string;
    country_code?: string;
    merchant_identifier?: string;
    supported_networks?: string[];
    display_name?: string;
  };

  // Gateways
  redirectUrl?: string | null;
  redirect_url?: string | null;
  url?: { redirect?: string | null };

  // Mobile operators
  tpaySubscriptionModel?: {
    contract_details?: { needs?: { redirect?: Flag }; url?: { redirect?: string; stop?: string } };
  };
  errorGroup?: string;
  errorMask?: string;

  // Bills and cash
  payment?: { bill_reference?: number | string };
  reference_number?: number | string;
  /** Where Fawry's page ends: after a card, and when a reference is wanted. */
  stopUrl_1?: string;
  stopUrl_2?: string;
  qvo_efawateercom_request_initiation_id?: number | string;
  pusher_channel_name?: string;
  is_duplicate_request?: Flag;
};

/** The page on which a card's payment is completed, or why there is none. */
export type ProcessedToken = { redirectUrl?: string; errors?: { '*'?: string | string[] } };

export type SavedCard = {
  qvo_checkout_details_id: number;
  payment_brand?: string;
  card_last_4_digits?: string;
  card_expiry_month?: number | string;
  card_expiry_year?: number | string;
};

export type CourierCity = { city_ar: string; city_en: string };
