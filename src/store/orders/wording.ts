import type { Dayjs } from 'dayjs';

import { type CountryCity, countryInfo, countryList } from '#/core/countries/countries';
import type { Order } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import { serverNow } from '#/core/session/serverClock';
import { isSameName } from '#/core/text/matchesTyped';
import { t, textFor } from '#/core/text/translate';
import { formatDate, timeOfDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { readJson } from '#/core/utils/storedValue';
import { isRTL } from '#/platform/language';
import { money, moneyText } from '#/subscriptions/shared/prices';
import { countryName } from '#/ui/countries/CountryRow';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';

/** As the checkout says, in `DeliveryWithinTwoH`. */
const DELIVERY_HOURS = 2;

/** An order's amount. One that is not told is nothing to pay. */
export const amountText = (amount: number | string | null | undefined, currency = ''): string =>
  moneyText(money(Number(amount) || 0, currency));

/** Parts of an address on one line, without those that are missing. They keep their order in any mix of scripts. */
function addressLine(...parts: (string | null | undefined)[]): string {
  const given = parts.filter((part): part is string => Boolean(part));
  return isRTL() ? given.map(inReadingOrder).join('، ') : given.map(leftToRight).join(', ');
}

function cityAmong(cities: readonly CountryCity[] = [], saved?: string): string | undefined {
  const isSaved = ({ city }: CountryCity) => isSameName(city.arabicName, saved) || city.englishName === saved;
  const city = cities.find(isSaved)?.city;
  return isRTL() ? city?.arabicName : city?.englishName;
}

/** A saved city in the app's language. The addresses hold it in either. */
function localCity(saved: string): string {
  const everyCity = countryList.flatMap(({ cities }) => cities);
  return cityAmong(everyCity, saved) ?? saved;
}

/** An address's lines. The last one names the floor, which is known where the address was read by its id. */
export function streetLines({ street = [], floor }: Pick<Partial<DrugDeliveryAddress>, 'street' | 'floor'>) {
  const last = street.length - 1;
  return street.map((line, place) =>
    floor && place === last ? `${line} - ${t('FloorNo')}: ${floor}` : line,
  );
}

/** The area, the city and what comes after them. */
export const addressText = (address: DrugDeliveryAddress): string =>
  addressLine(address.region?.region, localCity(address.city), ...streetLines(address).slice(2));

export const orderAmount = (order: Order, amount?: number): string =>
  amountText(amount, t(order.order_currency_code ?? ''));

/** "Mar 5, 2026, 9:26 AM", and in Arabic the day before the month. */
function dayAndTime(time: Dayjs): string {
  const day = formatDate(time, isRTL() ? 'D MMMM YYYY' : 'MMM D, YYYY');
  return day && `${day}${isRTL() ? '،' : ','} ${timeOfDay(time)}`;
}

export const orderDate = ({ created_at }: Order): string => dayAndTime(localMoment(created_at));

/** Only the store's own orders are promised an hour, by their checkout. One that waits for its payment has none. */
export function arrivesBy(order: Order): { label: string; value: string } | undefined {
  const isPromised = !order.extension_attributes?.is_lab && !prescriptionAddress(order) && isOnItsWay(order);
  if (!isPromised) return undefined;
  const due = localMoment(order.created_at).add(DELIVERY_HOURS, 'hours');
  const isLate = due.valueOf() < serverNow();
  return { label: t(isLate ? 'orderWasDue' : 'orderArrivesBy'), value: dayAndTime(due) };
}

export const isOnItsWay = ({ status = '' }: Order): boolean => ['pending', 'processing'].includes(status);

export const serviceKind = (order: Order): string =>
  t(order.extension_attributes?.is_lab ? 'labOrderTitle' : 'orderItem');

/** For the courier, or for whoever comes to take the samples. */
export const feeLabel = (isVisit: boolean): string => t(isVisit ? 'visitFees' : 'ordershipping_amount');

/** The one by which the store's people find it. */
export const orderNumber = ({ increment_id, entity_id }: Order): string => String(increment_id ?? entity_id);

export const orderTitle = (order: Order): string => `${serviceKind(order)} - ${orderNumber(order)}`;

/** With what a message about it begins. */
export const aboutOrder = (order: Order): string => `${t('Order_number')}: ${orderNumber(order)}`;

export const statusText = ({ status }: Pick<Order, 'status'>): string =>
  status ? textFor(`orderStatus${status}`, t('orderWithoutStatus')) : '';

/** The country and the city in the app's language, whichever the city was saved in; then its name, area and street. */
export function orderAddress({ billing_address }: Order): [place: string, details: string] {
  const { country_id, city: saved, region, street = [] } = billing_address ?? {};
  const named = countryInfo(country_id);
  // The app saves every address as a Saudi one.
  const country = [named, ...countryList].find((one) => cityAmong(one?.cities, saved)) ?? named;
  return [
    addressLine(country && countryName(country), cityAmong(country?.cities, saved)),
    [street[0], region, ...street.slice(2)].filter(Boolean).join(' - '),
  ];
}

export function prescriptionAddress({ extension_attributes }: Order): string | undefined {
  const extra = readJson<{ prescription_url?: unknown }>(extension_attributes?.pharmacy_extra_data);
  return typeof extra?.prescription_url === 'string' ? extra.prescription_url : undefined;
}
