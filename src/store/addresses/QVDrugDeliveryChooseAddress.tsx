import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';
import type { AddressFormParams } from '#/store/shared/addressFormParams';

export function QVDrugDeliveryChooseAddress(_props: ScreenProps<AddressFormParams>) {
  pending('QVDrugDeliveryChooseAddress');
  return null;
}
