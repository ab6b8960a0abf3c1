import type { Flag } from './values';

/** The consultation mediums open in the user's country, each 1 or 0. `gsm` is the voice call. */
export type ServiceMediums = {
  gsm: 0 | 1;
  chat: 0 | 1;
  free_questions?: 0 | 1;
  video?: 0 | 1;
};

export type ServiceConfig = {
  countryMedium: { gsm?: unknown; chat?: unknown; free_questions?: unknown; video?: unknown };
  questionImageCount: number;
  force_user_update?: Flag;
  force_user_update_link?: string;
  force_pregnancy_update?: Flag;
  force_pregnancy_update_link?: string;
  whatsappContactNumber: string;
  contactNumber?: string;
  supportedCountryCodes?: string[];
  userCountryCode?: string;
  pregnancyCouponCode?: string;
  pregnancyPackageName?: string;
};

/** By which ways, beside SMS, a country's phones can get a one-time code. */
export type CountryFlags = { is_whatsapp_enabled?: Flag; call_otp_enabled?: Flag };

/** `description` is HTML. */
export type LegalText = { description?: string };

/** A banner of the service's own. */
export type AdBanner = {
  ads_banner_id: number;
  imageUrl?: string;
  mobileImageUrl?: string;
  mobileImageEnUrl?: string;
  link?: string;
  caption?: string;
  /** Exactly 0 when subscribers see it too. */
  hide_for_subscribers?: number;
};
