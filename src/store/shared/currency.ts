import { useEffect, useSyncExternalStore } from 'react';
import { countryInfo } from '#/core/countries/countries';
import { getCurrency } from '#/core/endpoints/store';
import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { isRecent, storedValue } from '#/core/utils/storedValue';
import { joined } from '#/platform/joined';
import { isRTL, languageCode } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { tinyStore } from '#/ui/hooks/tinyStore';

const ENTRY = 'lastCurrencyCheck';
const RATE_LASTS = 24 * 60 * 60 * 1000;

type Currency = { currency: string; currencyRate: number };

const lastFound = tinyStore<Currency | undefined>(undefined);

/**
 * Fills `Constants.currency` and `Constants.currencyRate`, from what was stored within a day or else from the store.
 * A failure changes nothing. Those who ask at the same time share one request.
 */
export const checkCurrency = joined(findCurrency);

/** Runs the check, and draws again after any check that found something. `currencyRate` is missing until then. */
export function useCurrency() {
  useEffect(() => void checkCurrency(), []);
  useEvent('countryCodeChanged', checkCurrency);
  return {
    currency: useSyncExternalStore(lastFound.subscribe, () => Constants.currency ?? ''),
    currencyRate: useSyncExternalStore(lastFound.subscribe, () => Constants.currencyRate),
  };
}

/** The store has a currency for each country, and a name of it for each language. */
const storeView = () => `${Constants.COUNTRY_CODE}-${languageCode()}`;

async function findCurrency(): Promise<void> {
  const view = storeView();
  const found = (await storedCurrency(view)) ?? (await askStore(view));
  if (view !== storeView()) return findCurrency();
  if (!found) return;
  Constants.currency = found.currency;
  Constants.currencyRate = found.currencyRate;
  lastFound.set(found);
}

async function storedCurrency(view: string): Promise<Currency | undefined> {
  const entry = await storedValue<Currency & { time: string; view?: string }>(ENTRY);
  return entry?.currencyRate && isRecent(entry.time, RATE_LASTS) && (entry.view ?? view) === view
    ? entry
    : undefined;
}

async function askStore(view: string): Promise<Currency | undefined> {
  const code = countryInfo(Constants.COUNTRY_CODE)?.currencyCode;
  const answer = await getCurrency({});
  const exchange = answer.exchange_rates?.find(({ currency_to }) => currency_to === code);
  if (!code || !exchange) return undefined;
  const label = isRTL() ? answer.default_display_currency_symbol : answer.default_display_currency_code;
  const found = { currency: label ?? '', currencyRate: exchange.rate };
  await keyValue.set(ENTRY, JSON.stringify({ time: String(Date.now()), view, ...found }));
  return found;
}
