import { Constants } from '#/core/settings/constants';

/** An address may name its city in either language. The service knows it by the English name. */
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
