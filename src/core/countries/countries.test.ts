/*
 * Checks the country table and the functions that look countries up in it. The user's country sits
 * in the shared `Constants` and the offered list in `keyValue`, so both are cleared before each
 * test, and the SIM card's answers are queued one call at a time.
 */
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import {
  countryCode,
  countryInfo,
  countryList,
  isInSupportedCountry,
  supportedCountries,
  supportedCountryCodes,
} from './countries';

const carrier = jest.spyOn(device, 'carrierCountry');

beforeEach(() => {
  // `countryCode` asks the SIM card just while this is empty, so a value left by an earlier test
  // would hide the lookup.
  Constants.COUNTRY_CODE = null;
  return keyValue.remove('supportedCountryCodes');
});

test('no two countries or cities share an id', () => {
  const ids = countryList.map((country) => country.country_id);
  const cities = countryList.flatMap((country) => country.cities.map(({ city }) => city.id));
  expect(new Set(ids).size).toBe(ids.length);
  expect(new Set(cities).size).toBe(cities.length);
});

// Codes are compared whole, after upper-casing: "1 868" fits because the space is part of the
// stored dialling code, while "1868" and "+962" fit nothing.
test.each([
  ['jo', 14],
  ['962', 14],
  ['1', 51],
  ['1 868', 97],
  ['GE', 123],
  ['1868', undefined],
  ['+962', undefined],
  ['', undefined],
])('"%s" names the country %s, the first that fits', (code, id) => {
  expect(countryInfo(code)?.country_id).toBe(id);
});

test('a country that the SIM card names is kept until the service names one', async () => {
  carrier.mockRejectedValueOnce(new Error('no SIM card'));
  expect(await countryCode()).toBeNull();
  carrier.mockResolvedValueOnce('');
  // The empty answer is stored but falsy, so the next call asks again.
  expect(await countryCode()).toBe('');
  carrier.mockResolvedValueOnce('sa');
  expect(await countryCode()).toBe('SA');
  expect(Constants.COUNTRY_CODE).toBe('SA');

  Constants.COUNTRY_CODE = null;
  // Names a country while the SIM card is still being asked; the late "sa" must not replace it.
  carrier.mockImplementationOnce(async () => {
    Constants.COUNTRY_CODE = 'JO';
    return 'sa';
  });
  expect(await countryCode()).toBe('JO');
});

test('Palestine is served under either code', async () => {
  Constants.COUNTRY_CODE = 'IL';
  expect(await countryCode()).toBe('PS');
  expect(Constants.COUNTRY_CODE).toBe('IL');
  expect(await isInSupportedCountry()).toBe(true);
});

// The order is the country table's, so a stored EG, JO comes back as JO, EG. A stored `null`
// counts as an empty list, but broken JSON brings the defaults back.
test.each([
  [null, ['JO', 'AE', 'BH', 'IQ', 'KW', 'SA', 'IE', 'OM', 'PS', 'QA', 'EG']],
  ['["EG", "JO"]', ['JO', 'EG']],
  ['null', []],
  ['[]', []],
  ['{"cut off', ['JO', 'AE', 'BH', 'IQ', 'KW', 'SA', 'IE', 'OM', 'PS', 'QA', 'EG']],
])('the stored list %s offers the service in %j', async (stored, offered) => {
  if (stored !== null) await keyValue.set('supportedCountryCodes', stored);
  expect((await supportedCountries()).map((country) => country.iso2)).toEqual(offered);
  Constants.COUNTRY_CODE = 'JO';
  expect(await isInSupportedCountry()).toBe(offered.includes('JO'));
  expect(await supportedCountryCodes()).toEqual(expect.arrayContaining(offered));
});
