import type { DeliveryCity } from '#/core/records/store';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { isSameName } from '#/core/text/matchesTyped';
import { httpFetch } from '#/platform/network/http';
import type { Position } from '#/platform/place/positionAnswer';

/** A city or an area by its Arabic name. Only a city that was picked from the list has its English one. */
export type Place = { id: number; name: string; name_en?: string };

/** What the map service calls a position, as far as the delivery cities know it. */
export type FoundAddress = { city: Place | null; area: Place | null; street: string };

export type Suggestion = { description: string; place_id: string };

type Located = { geometry?: { location?: { lat: number; lng: number } } };
type Component = { types: string[]; long_name: string };
type Answer = {
  results?: (Located & { address_components?: Component[] })[];
  result?: Located;
  predictions?: Suggestion[];
};

/** Not through the service client, whose log would hold the key and the position. Every failure is an empty answer. */
async function ask(operation: string, query: Record<string, string>): Promise<Answer> {
  if (!Constants.GMK) return {};
  const address = `${deployment.staticMapsAddress}/maps/api/${operation}/json`;
  try {
    const reply = await httpFetch(`${address}?${new URLSearchParams({ ...query, key: Constants.GMK })}`);
    return (await reply.json()) ?? {};
  } catch {
    return {};
  }
}

/** Asked in Arabic, since the areas have no other names to compare. Nothing when the lookup fails. */
export async function findAddress(
  { latitude, longitude }: Position,
  cities: DeliveryCity[],
): Promise<FoundAddress | undefined> {
  const { results } = await ask('geocode', { latlng: `${latitude},${longitude}`, language: 'ar' });
  const components = results?.[0]?.address_components;
  if (!components) return undefined;

  const nameOf = (type: string) => components.findLast(({ types }) => types.includes(type))?.long_name;
  const city = cities.findLast(({ name_ar }) => isSameName(name_ar, nameOf('administrative_area_level_2')));
  const area = city?.areas?.findLast(({ name_ar }) => isSameName(name_ar, nameOf('sublocality_level_1')));
  return {
    city: city ? { id: city.id, name: city.name_ar } : null,
    area: area ? { id: area.qvo_area_id, name: area.name_ar } : null,
    street: nameOf('route') ?? '',
  };
}

export async function suggestPlaces(input: string): Promise<Suggestion[]> {
  return (await ask('place/autocomplete', { input, language: 'en' })).predictions ?? [];
}

/** By the place's own details, or else by its description. */
export async function positionOf({ place_id, description }: Suggestion): Promise<Position | undefined> {
  const place =
    (await ask('place/details', { place_id, fields: 'geometry', language: 'en' })).result ??
    (await ask('geocode', { address: description, language: 'ar' })).results?.[0];
  const location = place?.geometry?.location;
  return location && { latitude: location.lat, longitude: location.lng };
}
