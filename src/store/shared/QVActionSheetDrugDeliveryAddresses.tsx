import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';
import type { OnAddress } from '#/core/records/orders';
import type { Navigation } from '#/core/routes';

export type AddressSheetProps = {
  navigation: Navigation;
  onComplete?: OnAddress | null;
  consultationId?: number;
  consultationInfo?: Consultation;
  phrId?: number;
  prescriptionIncludedLabs?: boolean;
  applyCleverTapEvent?: boolean;
  fromEcommerce?: boolean;
  total?: number | null;
  openAddressesPopUp?: (() => void) | null;
};

/** The `customView` of the sheet in which a member says where an order goes. */
export function QVActionSheetDrugDeliveryAddresses(_: AddressSheetProps) {
  pending('QVActionSheetDrugDeliveryAddresses');
  return null;
}
