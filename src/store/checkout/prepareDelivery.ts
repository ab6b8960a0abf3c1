import { countryInfo } from '#/core/countries/countries';
import {
  createDrugDeliveryCart,
  createDrugDeliveryUser,
  drugDeliveryClearCart,
  getCountryById,
} from '#/core/endpoints';
import type { DeliveryCity } from '#/core/records/store';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';

const LIST_SHOWS_AFTER = 3500;

/** What comes before the choice of an address. Where that is an order's first step, its cart is made here. */
export async function prepareDelivery(consultation_id?: number): Promise<ApiResponse<true>> {
  if (Constants.MOVE_ADDRESS_FLOW_TO_END) {
    await new Promise((resolve) => setTimeout(resolve, LIST_SHOWS_AFTER));
    return { code: 200, data: true };
  }
  const customer = await createDrugDeliveryUser({ consultation_id });
  const cart = await createDrugDeliveryCart({});
  const cart_id = cart.data?.cart_id;
  const emptied = cart_id ? await drugDeliveryClearCart({ cart_id }) : {};
  return [customer, cart, emptied].every(({ code }) => code === 200) ? { code: 200, data: true } : {};
}

/** A country's cities with their areas; none without a country. */
export async function readCities(id?: number): Promise<ApiResponse<DeliveryCity[]>> {
  if (!id) return { code: 200, data: [] };
  const reply = await getCountryById({ id, expand: 'cities,cities.areas' });
  return reply.code === 200 ? { code: 200, data: reply.data?.cities ?? [] } : asFailure(reply);
}

/** An order goes to where the member is now, or to where the consultation was. */
export async function readOrderCities(consultedIn?: number | null): Promise<ApiResponse<DeliveryCity[]>> {
  const own = countryInfo(Constants.COUNTRY_CODE)?.country_id;
  const countries = new Set([own, consultedIn ?? own]);
  const replies = await Promise.all([...countries].map((id) => readCities(id)));
  return (
    replies.find(({ code }) => code !== 200) ?? { code: 200, data: replies.flatMap(({ data }) => data ?? []) }
  );
}
