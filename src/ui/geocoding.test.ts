import { httpFetch } from '#/platform/http';
import { findMatchCountries } from './geocoding';

jest.mock('#/platform/http', () => ({ httpFetch: jest.fn() }));

const findWith = async (body: unknown) => {
  jest.mocked(httpFetch).mockResolvedValue({ json: async () => body } as Response);
  const onMatch = jest.fn();
  await findMatchCountries(31.9, 35.9, onMatch);
  return onMatch.mock.calls.flat();
};

test.each([
  [
    'Dubai - United Arab Emirates',
    { country: 'الامارات العربية المتحدة', countryId: 16, city: 'دبي', cityId: 2 },
  ],
  ['Irbid Governorate, Jordan', { country: 'الاردن', countryId: 14, city: 'اربد', cityId: 2 }],
  // Amman is no city of Egypt, and "Oman" no part of "Romania".
  ['Luxor Governorate, Egypt', { country: 'مصر', countryId: 214 }],
  ['Cluj, Romania', { country: 'الاردن', countryId: 14, city: 'عمان', cityId: 1 }],
])('%s', async (address, place) => {
  expect(await findWith({ results: [{ formatted_address: address }] })).toEqual([place]);
});

test.each([{ results: [] }, { error_message: 'No key' }, null])('nothing is found in %j', async (body) => {
  expect(await findWith(body)).toEqual([]);
});
