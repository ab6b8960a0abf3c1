import type { DirectoryLocation } from '#/core/records/directory';
import { placeAddress } from './placeAddress';

const city = { name: 'Riyadh' };

test.each<[DirectoryLocation, string]>([
  [{ address: 'Istiqlal Street 85', city }, 'Istiqlal Street 85, Riyadh'],
  [{ address: 'Istiqlal Street 85, Riyadh', city }, 'Istiqlal Street 85, Riyadh'],
  [{ address: 'شارع مكة، عمان', city: { name_ar: 'عمّان' } }, 'شارع مكة، عمان'],
  [{ address_1: '_Istiqlal Street 6_' }, 'Istiqlal Street 6'],
  [{ city }, 'Riyadh'],
])('the address of %j', (place, expected) => {
  expect(placeAddress(place)).toBe(expected);
});
