/*
 * Checks how an address from the geocoding service becomes a country and city of the directory,
 * using prepared answers in place of the network.
 */
import { network } from '#/testing/network';
import { findMatchCountries } from './geocoding';

/**
 * Returns the places reported, an empty list if onMatch was never called. The position has no
 * influence, since the answer is fixed.
 */
const findWith = async (body: object | null) => {
  network.answer('GET maps/api/geocode/json', body);
  const onMatch = jest.fn();
  await findMatchCountries(31.9, 35.9, onMatch);
  return onMatch.mock.calls.flat();
};

test.each([
  ['Dubai - United Arab Emirates', 'الإمارات العربية المتحدة', 'دبي'],
  ['Irbid Governorate, Jordan', 'الأردن', 'إربد'],
  // Amman is no city of Egypt.
  ['Al Wadi Al Jadid, Egypt', 'مصر', undefined],
])('%s', async (address, country, city) => {
  const [place] = await findWith({ results: [{ formatted_address: address }] });
  expect([place.country, place.city]).toEqual([country, city]);
  // Without a city the key itself must be absent, not just undefined.
  expect('cityId' in place).toBe(city !== undefined);
});

// "Oman" is no part of "Romania".
test.each([
  { results: [{ formatted_address: 'Cluj, Romania' }] },
  { results: [] },
  { error_message: 'No key' },
  null,
])('nothing is found in %j', async (body) => {
  // An empty, failed or null answer has no first result to read; the error is caught and nothing
  // is reported.
  expect(await findWith(body)).toEqual([]);
});
