import { useEffect, useState } from 'react';

import { countryInfo } from '#/core/countries/countries';
import { getCurrency } from '#/core/endpoints/store';
import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { isRTL, languageCode } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';

const ENTRY = 'lastCurrencyCheck';
const RATE_LASTS = 24 * 60 * 60 * 1000;

type Currency = { currency: string; currencyRate: number };

let running: Promise<void> | undefined;

/**
 * Fills `Constants.currency` and `Constants.currencyRate`, from what was stored within a day or else from the store.
 * A failure changes nothing. Those who ask at the same time share one request.
 */
export function checkCurrency(): Promise<void> {
  running ??= findCurrency().finally(() => {
    running = undefined;
  });
  return running;
}

/** Runs the check and draws again after it. `currencyRate` is missing until it is known. */
export function useCurrency() {
  const [state, setState] = useState(() => ({ ...known(), isChecking: true }));
  const [round, setRound] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each round is another try
  useEffect(() => {
    let isWanted = true;
    checkCurrency().then(() => isWanted && setState({ ...known(), isChecking: false }));
    return () => {
      isWanted = false;
    };
  }, [round]);

  const checkAgain = () => setRound((last) => last + 1);
  useEvent('countryCodeChanged', checkAgain);

  return { ...state, checkAgain };
}

const known = () => ({ currency: Constants.currency ?? '', currencyRate: Constants.currencyRate });

/** The store has a currency for each country, and a name of it for each language. */
const storeView = () => `${Constants.COUNTRY_CODE}-${languageCode()}`;

async function findCurrency(): Promise<void> {
  const view = storeView();
  const found = (await storedCurrency(view)) ?? (await askStore(view));
  if (view !== storeView()) return findCurrency();
  if (!found) return;
  Constants.currency = found.currency;
  Constants.currencyRate = found.currencyRate;
}

async function storedCurrency(view: string): Promise<Currency | undefined> {
  try {
    const entry = JSON.parse((await keyValue.get(ENTRY)) ?? '{}');
    const isFresh = Date.now() - Number(entry.time) < RATE_LASTS;
    return entry.currencyRate && isFresh && (entry.view ?? view) === view ? entry : undefined;
  } catch {
    return undefined;
  }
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
