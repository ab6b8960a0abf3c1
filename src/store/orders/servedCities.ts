import { Constants } from '#/core/settings/constants';
import { isSameName } from '#/core/text/matchesTyped';
import type { Position } from '#/platform/place/positionAnswer';

/** The cities in which samples are taken, as the service names them, with the middle of each. */
const labCities: Record<string, Position> = {
  jeddah: { latitude: 21.5433, longitude: 39.1728 },
  riyadh: { latitude: 24.7136, longitude: 46.6753 },
};

export const LAB_CITIES = Object.keys(labCities);

/** An address may name its city in either language. */
const arabicNames: Record<string, string> = { jeddah: 'جدة', riyadh: 'الرياض' };

export const deliversTo = (city?: string): boolean =>
  Constants.DRUG_DELIVERY_CITIES_NAME.some((name) => isSameName(name, city));

/** The service's name for a city in which samples are taken; nothing for any other. */
export const labCityOf = (city?: string): string | undefined =>
  LAB_CITIES.find((name) => isSameName(name, city) || isSameName(arabicNames[name], city));

export const labCityCentre = (city?: string): Position | undefined => labCities[labCityOf(city) ?? ''];
