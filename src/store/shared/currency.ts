import { useEffect, useState } from 'react';

import { countryInfo } from '#/core/countries/countries';
import { getCurrency } from '#/core/endpoints/store';
import { Constants } from '#/core/settings/constants';
import { isRTL } from '#/platform/language';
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

  return { ...state, checkAgain: () => setRound((last) => last + 1) };
}

const known = () => ({ currency: Constants.currency ?? '', currencyRate: Constants.currencyRate });

async function findCurrency(): Promise<void> {
  const found = (await storedCurrency()) ?? (await askStore());
  if (!found) return;
  Constants.currency = found.currency;
  Constants.currencyRate = found.currencyRate;
}

async function storedCurrency(): Promise<Currency | undefined> {
  try {
    const entry = JSON.parse((await keyValue.get(ENTRY)) ?? '{}');
    return entry.currencyRate && Date.now() - Number(entry.time) < RATE_LASTS ? entry : undefined;
  } catch {
    return undefined;
  }
}

async function askStore(): Promise<Currency | undefined> {
  const answer = await getCurrency({});
  const code = countryInfo(Constants.COUNTRY_CODE)?.currencyCode;
  const exchange = answer.exchange_rates?.find(({ currency_to }) => currency_to === code);
  if (!code || !exchange) return undefined;
  const label = isRTL() ? answer.default_display_currency_symbol : answer.default_display_currency_code;
  const found = { currency: label ?? '', currencyRate: exchange.rate };
  await keyValue.set(ENTRY, JSON.stringify({ time: String(Date.now()), ...found }));
  return found;
}
