import { isSamePhone } from '#/account/shared/phones';
import {
  editDrugDeliveryAddress,
  getDrugDeliveryAddresses,
  getDrugDeliveryAddressPerId,
} from '#/core/endpoints';

/** Of every address, whatever the country: the store may rely on them. */
export const FIXED_DETAILS = { postcode: '100', country_id: 'SA', default_billing: 1 };

/** The courier calls the number of the address. Where that was the member's own, it changes with theirs. */
export async function renewDeliveryPhone(former: string, telephone: string): Promise<void> {
  const { data: addresses = [] } = await getDrugDeliveryAddresses({});
  for (const { id, telephone: saved } of addresses) {
    if (!isSamePhone(saved, former)) continue;
    const { data: address } = await getDrugDeliveryAddressPerId({ id });
    if (!address) continue;
    // An edit sets all of them, and what it leaves out is gone.
    const { addressName, firstname, lastname, city, region, addressStreet, building_number, floor } = address;
    await editDrugDeliveryAddress({
      ...{ addressName, firstname, lastname, city, area: region?.region, addressStreet, building_number },
      ...{ floor, latitude: address.latitude, longitude: address.longitude, telephone },
      ...FIXED_DETAILS,
      default_shipping: 0,
      address_id: id,
    });
  }
}
