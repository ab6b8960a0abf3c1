import { Constants } from '#/core/settings/constants';
import type { Position } from '#/platform/positionAnswer';

/** The cities in which samples are taken, as the service names them, with the middle of each. */
const labCities: Record<string, Position> = {
  jeddah: { latitude: 21.5433, longitude: 39.1728 },
  riyadh: { latitude: 24.7136, longitude: 46.6753 },
};

export const LAB_CITIES = Object.keys(labCities);

/** An address may name its city in either language. */
const labVisitCities = new Map([
  ['jeddah', 'jeddah'],
  ['جدة', 'jeddah'],
  ['riyadh', 'riyadh'],
  ['الرياض', 'riyadh'],
]);

const plain = (city = '') => city.trim().toLowerCase();

export const deliversTo = (city?: string): boolean =>
  Constants.DRUG_DELIVERY_CITIES_NAME.includes(plain(city));

/** The service's name for a city in which samples are taken; nothing for any other. */
export const labCityOf = (city?: string): string | undefined => labVisitCities.get(plain(city));

export const labCityCentre = (city?: string): Position | undefined => labCities[labCityOf(city) ?? ''];
