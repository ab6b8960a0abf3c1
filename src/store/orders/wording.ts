import { type CountryCity, countryInfo, countryList } from '#/core/countries/countries';
import type { LabVisit, NewAddress, Order } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import { isSameName } from '#/core/text/matchesTyped';
import { t, textFor } from '#/core/text/translate';
import { formatDate, hoursText } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { readJson } from '#/core/utils/storedValue';
import { isRTL } from '#/platform/language';
import { countryName } from '#/ui/countries/CountryRow';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';

/** Dinars have a thousand parts. */
export function amountText(amount: number | string | null | undefined, currency = ''): string {
  const sum = Number((Number(amount) || 0).toFixed(3));
  return `${sum < 0 ? inReadingOrder(leftToRight(String(sum))) : sum} ${currency}`.trim();
}

/** Parts of an address on one line, without those that are missing. They keep their order in any mix of scripts. */
export function addressLine(...parts: (string | null | undefined)[]): string {
  const given = parts.filter((part): part is string => Boolean(part));
  return isRTL() ? given.map(inReadingOrder).join('، ') : given.map(leftToRight).join(', ');
}

function cityAmong(cities: readonly CountryCity[] = [], saved?: string): string | undefined {
  const isSaved = ({ city }: CountryCity) => isSameName(city.arabicName, saved) || city.englishName === saved;
  const city = cities.find(isSaved)?.city;
  return isRTL() ? city?.arabicName : city?.englishName;
}

/** A saved city in the app's language. The addresses hold it in either. */
export function localCity(saved: string): string {
  const everyCity = countryList.flatMap(({ cities }) => cities);
  return cityAmong(everyCity, saved) ?? saved;
}

/** An address that was only just saved has its city among its lines. */
export const cityOf = (address: DrugDeliveryAddress | NewAddress): string =>
  'city' in address ? address.city : (address.street[1] ?? '');

export const orderAmount = (order: Order, amount?: number): string =>
  amountText(amount, t(order.order_currency_code ?? ''));

/** "Mar 5, 2026", and in Arabic the day before the month. */
const dateText = (day: Parameters<typeof formatDate>[0]): string =>
  formatDate(day, isRTL() ? 'D MMMM YYYY' : 'MMM D, YYYY');

export const orderDate = ({ created_at }: Order): string => dateText(localMoment(created_at));

/** When the laboratory takes the samples, on two lines. */
export const visitTime = ({ visit_date, timeForVisit: { from, to } }: LabVisit): string =>
  `${dateText(visit_date)}\n${hoursText([from, to])}`;

export const serviceKind = (order: Order): string =>
  t(order.extension_attributes?.is_lab ? 'labOrderTitle' : 'orderItem');

export const orderTitle = (order: Order): string => `${serviceKind(order)} - ${order.entity_id}`;

export const statusText = ({ status }: Order): string => textFor(`orderStatus${status}`);

/** The country and the city in the app's language, whichever the city was saved in; then the area and the street. */
export function orderAddress({ billing_address }: Order): [place: string, details: string] {
  const { country_id, city: saved, region, street = [] } = billing_address ?? {};
  const named = countryInfo(country_id);
  // The app saves every address as a Saudi one.
  const country = [named, ...countryList].find((one) => cityAmong(one?.cities, saved)) ?? named;
  return [
    addressLine(country && countryName(country), cityAmong(country?.cities, saved)),
    [region, street.length > 3 && street[2]].filter(Boolean).join(' - '),
  ];
}

export function prescriptionAddress({ extension_attributes }: Order): string | undefined {
  const extra = readJson<{ prescription_url?: unknown }>(extension_attributes?.pharmacy_extra_data);
  return typeof extra?.prescription_url === 'string' ? extra.prescription_url : undefined;
}
