import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { speak } from '#/testing/app';
import { network } from '#/testing/network';
import { checkCurrency } from './currency';

const HOUR = 3_600_000;
const found = () => [Constants.currency, Constants.currencyRate];
const entry = (hours: number, currencyRate: number) => () =>
  JSON.stringify({ time: String(Date.now() - hours * HOUR), currencyRate, currency: 'kept' });

beforeEach(() => {
  Constants.COUNTRY_CODE = 'SA';
  network.answer('GET directory/currency', {
    default_display_currency_symbol: 'ريال',
    default_display_currency_code: 'SAR',
    exchange_rates: [
      { currency_to: 'JOD', rate: 1 },
      { currency_to: 'SAR', rate: 5.3 },
    ],
  });
});

test.each([
  ['23.9 hours old', entry(23.9, 2), ['kept', 2]],
  ['24 hours old', entry(24, 2), ['SAR', 5.3]],
  ['without a rate', entry(1, 0), ['SAR', 5.3]],
  ['that is damaged', () => '{', ['SAR', 5.3]],
])('with a stored currency %s', async (_, stored, expected) => {
  await keyValue.set('lastCurrencyCheck', stored());
  await checkCurrency();
  expect(found()).toEqual(expected);
});

test('the store is asked once a day, however many screens want to know', async () => {
  speak('ar');
  await Promise.all([checkCurrency(), checkCurrency()]);
  await checkCurrency();
  expect(found()).toEqual(['ريال', 5.3]);
  expect(network.sent('GET directory/currency')).toHaveLength(1);
});

test("a currency that the store has no rate for gets no other's", async () => {
  Constants.COUNTRY_CODE = 'EG';
  await checkCurrency();
  expect(found()).toEqual([undefined, undefined]);
  expect(await keyValue.get('lastCurrencyCheck')).toBeNull();
});
