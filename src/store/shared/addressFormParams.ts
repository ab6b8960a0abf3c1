import type { AddressId, OnAddress } from '#/core/records/orders';
import type { Position } from '#/platform/place/positionAnswer';
import type { Place } from './geocoding';

/** What the address form is opened with. */
export type AddressFormParams = {
  // From the saved addresses
  addressId?: AddressId;
  editMode?: boolean;
  justCreateAddress?: boolean;

  // What was found for the phone's position
  coords?: Position | null;
  selectedCity?: Place | null;
  selectedArea?: Place | null;
  streetName?: string;

  /** The address becomes the one that orders are shipped to by default. */
  isFirstAddress?: boolean;

  // For an order
  /** The cities of its country are offered. */
  consultationInfo?: { country_id?: number | null } | null;
  consultation_id?: number | string;
  /** Called once the form has closed. */
  onComplete?: OnAddress | null;
  /** It is the store's cart that is ordered. */
  fromEcommerce?: boolean;
};
