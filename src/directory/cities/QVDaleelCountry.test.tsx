/*
 * Drives the city screen through its search box, then checks what a choice leaves in the store, in
 * storage and in the navigation.
 */
import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, speak, store } from '#/testing/app';
import { fill, press, showScreen } from '#/testing/screen';
import { QVDaleelCountry } from './QVDaleelCountry';

test("the list is that of the app's country until a name is typed, and a choice is kept twice", async () => {
  speak('ar');
  Constants.COUNTRY_CODE = 'OM';
  await showScreen(QVDaleelCountry, { locationType: '3' });
  // Oman and Amman are written alike.
  expect(screen.queryByText('عمان، الأردن')).toBeNull();
  expect(screen.getByText('مسقط، عمان')).toBeTruthy();

  await fill('FloatSearchBar2', 'عمان');
  // The typed word names a country and a city; cities whose own name begins with it are sorted
  // first, so Amman precedes the cities of Oman.
  expect(screen.getByTestId('search_item_0')).toHaveTextContent('عمان، الأردن');
  await fill('FloatSearchBar2', 'أطلانتس');
  expect(screen.getByText('الموقع غير مدعوم')).toBeTruthy();
  // Typed without the hamza that the city's name carries, and still found.
  await fill('FloatSearchBar2', 'اربد');
  await press('search_item_0');

  // The country has its normalized spelling, the city its display name.
  const record = { country: 'الاردن', countryId: 14, cityId: 2, city: 'إربد', iso2: 'JO' };
  expect(store.getState().general.daleelCountry).toEqual(record);
  expect(await keyValue.get('daleelCountry')).toBe(JSON.stringify(record));
  expect(openScreens()).toEqual([{ name: 'QVDaleelSearch', params: { locationType: '3' } }]);
});
