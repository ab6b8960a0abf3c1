import { isSamePhone } from '#/account/shared/phones';
import {
  editDrugDeliveryAddress,
  getDrugDeliveryAddresses,
  getDrugDeliveryAddressPerId,
} from '#/core/endpoints';
import type { AddressId } from '#/core/records/orders';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { untilAnswered } from '#/core/service/untilAnswered';

/** Of every address, whatever the country: the store may rely on them. */
export const FIXED_DETAILS = { postcode: '100', country_id: 'SA', default_billing: 1 };

/**
 * The courier calls the number of the address. Where that was the member's own, it changes with theirs, also when the line
 * breaks in between: nobody would look there.
 */
export function renewDeliveryPhone(former: string, telephone: string): Promise<void> {
  return untilAnswered('deliveryPhone', async () => {
    const reply = await getDrugDeliveryAddresses({});
    if (reply.code !== 200) return hasAnswered(reply);
    const replies: ApiResponse[] = [];
    for (const { id, telephone: present } of reply.data ?? [])
      if (isSamePhone(present, former)) replies.push(await renew(id, telephone));
    return replies.every(hasAnswered);
  });
}

async function renew(address_id: AddressId, telephone: string): Promise<ApiResponse> {
  const reply = await getDrugDeliveryAddressPerId({ id: address_id });
  const { code, data: address } = reply;
  // A failure has data of its own.
  if (code !== 200 || !address) return reply;
  const { addressName, firstname, lastname, city, region, addressStreet } = address;
  const { building_number, floor, latitude, longitude } = address;
  // What an edit leaves out is gone.
  return editDrugDeliveryAddress({
    ...FIXED_DETAILS,
    ...{ addressName, firstname, lastname, city, area: region?.region, addressStreet },
    ...{ building_number, floor, latitude, longitude, telephone },
    default_shipping: 0,
    address_id,
  });
}
