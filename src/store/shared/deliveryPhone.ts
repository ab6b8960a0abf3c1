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
  for (const { id } of addresses.filter((one) => isSamePhone(one.telephone, former))) {
    const { data: address } = await getDrugDeliveryAddressPerId({ id });
    if (!address) continue;
    const { addressName, firstname, lastname, city, region, addressStreet } = address;
    const { building_number, floor, latitude, longitude } = address;
    // What an edit leaves out is gone.
    await editDrugDeliveryAddress({
      ...FIXED_DETAILS,
      ...{ addressName, firstname, lastname, city, area: region?.region, addressStreet },
      ...{ building_number, floor, latitude, longitude, telephone },
      default_shipping: 0,
      address_id: id,
    });
  }
}
