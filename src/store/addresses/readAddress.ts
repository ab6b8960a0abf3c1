/*
 * Reads one saved address and the cities its form can offer, looking first in the country the
 * address names and then in the one from the settings. A reply without an address ends as a
 * failure. A city list that can't be read is reported to the user but costs only the list: the
 * address is still returned, with no cities.
 */
import { countryInfo } from '#/core/countries/countries';
import { getDrugDeliveryAddressPerId } from '#/core/endpoints';
import type { AddressId } from '#/core/records/orders';
import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { readCities } from '#/store/checkout/prepareDelivery';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { cityNamed } from './addressDraft';

const ownCountryId = () => countryInfo(Constants.COUNTRY_CODE)?.country_id;

type SavedAddress = { address: DrugDeliveryAddress; cities: DeliveryCity[] };

/** A saved address, with the cities among which it can be moved. */
export async function readSavedAddress(id: AddressId): Promise<ApiResponse<SavedAddress>> {
  const reply = await getDrugDeliveryAddressPerId({ id });
  const address = reply.data;
  if (reply.code !== 200 || !address) return asFailure(reply);

  const countryId = countryInfo(address.country_id)?.country_id;
  let cities = await readCities(countryId);
  // Every address is saved under one country, wherever it lies.
  if (countryId && cities.code === 200 && !cityNamed(address.city, cities.data)) {
    const ownId = ownCountryId();
    // This replaces the first list even when the second read fails, so the result is then empty
    // and not cities among which the address's own is missing.
    if (ownId && ownId !== countryId) cities = await readCities(ownId);
  }
  if (cities.code !== 200) showAllResponseMessage(cities);
  return { code: 200, data: { address, cities: (cities.code === 200 && cities.data) || [] } };
}
