import { act, fireEvent, screen } from '@testing-library/react-native';
import * as Location from 'expo-location';

import { Constants } from '#/core/settings/constants';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import { openScreens, pass, signIn, speak, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVDrugDeliveryChooseAddress } from './QVDrugDeliveryChooseAddress';
import { QVDrugDeliveryCountries } from './QVDrugDeliveryCountries';

jest.mock('expo-location', () => ({
  requestForegroundPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getLastKnownPositionAsync: async () => ({ coords: { latitude: 32.5, longitude: 35.8 } }),
}));

const ADD = 'POST order/add-address';
const EDIT = 'POST order/edit-address';
const LOOKUP = 'GET maps/api/geocode/json';

const cities = [
  {
    id: 1,
    name_ar: 'عمان',
    name_en: 'Amman',
    areas: [
      { qvo_area_id: 11, name_ar: 'خلدا' },
      { qvo_area_id: 12, name_ar: 'ماركا' },
    ],
  },
  { id: 2, name_ar: 'إربد', name_en: 'Irbid', areas: [{ qvo_area_id: 21, name_ar: 'الحصن' }] },
];
const kept = {
  addressName: 'Home',
  firstname: 'Amal',
  lastname: 'Zaidan',
  city: 'Amman',
  addressStreet: 'Old Street',
  building_number: '8',
  floor: '3',
  telephone: '966 500000002',
  latitude: '31.9',
  longitude: '35.9',
  country_id: 'SA',
};
const found = (city: string, area: string, street: string) => ({
  results: [
    {
      address_components: [
        { types: ['administrative_area_level_2'], long_name: city },
        { types: ['sublocality_level_1'], long_name: area },
        { types: ['route'], long_name: street },
      ],
    },
  ],
});

const open = (params: AddressFormParams) =>
  showScreen(QVDrugDeliveryChooseAddress, params, { QVDrugDeliveryCountries });

async function mapReports(event: string, ...values: object[]) {
  act(() => void screen.getByTestId('map').props[event](...values));
  await pass();
}

async function openFilled(params: AddressFormParams) {
  await open({
    selectedCity: { id: 1, name: 'عمان' },
    selectedArea: { id: 11, name: 'خلدا' },
    streetName: 'Main',
    ...params,
  });
  await fill('AddressName', 'Work');
}

beforeEach(async () => {
  await signIn({ first_name: 'Amal', last_name: 'Zaidan', phone: '962790000001' });
  Object.assign(Constants, { COUNTRY_CODE: 'JO', GMK: 'key' });
  network.answer('GET countries/14', { cities });
  network.answer('GET countries/45', { cities: [{ id: 9, name_ar: 'الرياض', name_en: 'Riyadh' }] });
  network.answer('GET orders/address/5', { id: 5, ...kept, region: { region: 'خلدا' } });
  network.answer(ADD, 5);
  network.answer(EDIT, 5);
});

test('an edit keeps all that was not touched, whatever the phone and the map report', async () => {
  await open({ addressId: 5, editMode: true });
  await mapReports('onMapReady');
  await mapReports('onUserLocationChange', { nativeEvent: { coordinate: { latitude: 1, longitude: 2 } } });
  await mapReports('onRegionChangeComplete', { latitude: 31.90001, longitude: 35.9 });
  await fill('streetName', 'شارع ٥، خلف المسجد');
  await fill('buildingNumber', '٩');
  await press('Continue');
  expect(network.sent(EDIT)).toEqual([
    {
      ...kept,
      area: 'خلدا',
      addressStreet: 'شارع 5، خلف المسجد',
      building_number: '9',
      address_id: 5,
      postcode: '100',
      default_billing: 1,
      default_shipping: 0,
    },
  ]);
  await pass(1000);
  expect(openScreens()).toEqual([]);
});

test('an Arabic edit shows the city by its Arabic name, and sends the one that was saved', async () => {
  speak('ar');
  await open({ addressId: 5, editMode: true });
  expect(screen.getByText('عمان')).toBeOnTheScreen();
  await press('متابعة');
  expect(network.sent(EDIT)).toMatchObject([{ city: 'Amman' }]);
});

test('the last place under the pin fills the fields, and another city has not the old area', async () => {
  network.answer(
    LOOKUP,
    after(5000, found('عمان', 'خلدا', 'Late Street')),
    found('إربد', 'nowhere', 'New Street'),
  );
  await open({ addressId: 5, editMode: true });
  await mapReports('onPanDrag');
  await mapReports('onRegionChangeComplete', { latitude: 32, longitude: 36 });
  await mapReports('onRegionChangeComplete', { latitude: 32.5, longitude: 35.8 });
  await pass(5000);
  await press('Continue');
  expect(screen.getAllByText('This field is required')).toHaveLength(1);

  for (const name of ['AreaName', 'الحصن', 'Continue']) await press(name);
  expect(network.sent(EDIT)).toMatchObject([
    { city: 'إربد', area: 'الحصن', addressStreet: 'New Street', latitude: '32.5', longitude: '35.8' },
  ]);
});

test('a new address starts at the phone, and moves to a place that is searched for', async () => {
  network.answer(LOOKUP, found('إربد', 'الحصن', 'First'), found('عمان', 'خلدا', ''));
  network.answer('GET maps/api/place/autocomplete/json', {
    predictions: [{ place_id: 'p', description: 'Khalda' }],
  });
  network.answer('GET maps/api/place/details/json', {
    result: { geometry: { location: { lat: 32, lng: 35 } } },
  });
  await open({ justCreateAddress: true });
  await mapReports('onMapReady');
  for (const text of ['K', 'Kh']) {
    await fill('place_search_txt', text);
    await pass(1000);
  }
  await press('Khalda');
  await fill('AddressName', 'Work');
  await press('Continue');
  expect(network.sent('GET maps/api/place/autocomplete/json')).toMatchObject([
    { input: 'Kh', language: 'en' },
  ]);
  expect(network.sent(ADD)).toMatchObject([{ city: 'عمان', addressStreet: 'First', latitude: '32' }]);
  expect(tracked('Address Added')).toEqual([]);
});

test("what was entered stays when the phone's own place is found", async () => {
  network.answer(LOOKUP, after(5000, found('عمّان', 'خلدا', 'Her Street')));
  await open({ justCreateAddress: true });
  await mapReports('onMapReady');
  await fill('streetName', 'His Street');
  await mapReports('onRegionChangeComplete', { latitude: 32.50003, longitude: 35.8 });
  await pass(5000);
  await fill('AddressName', 'Father');
  await press('Continue');
  expect(network.sent(ADD)).toMatchObject([{ city: 'عمان', area: 'خلدا', addressStreet: 'His Street' }]);
});

test('the pin is not where the phone is once another city is picked, whatever is found later', async () => {
  Constants.COUNTRY_CODE = 'SA';
  network.answer('GET countries/45', {
    cities: [
      { id: 8, name_ar: 'الدمام', name_en: 'Dammam' },
      { id: 9, name_ar: 'الرياض', name_en: 'Riyadh' },
      { id: 10, name_ar: 'جدة', name_en: 'Jeddah' },
    ],
  });
  network.answer(LOOKUP, after(5000, found('جده', '', 'Her Street')));
  await open({ justCreateAddress: true });
  await mapReports('onMapReady');
  for (const name of ['select_city', 'Riyadh']) await press(name);
  // A map also rests anew as its screen comes back.
  await mapReports('onRegionChangeComplete', { latitude: 32.50003, longitude: 35.8 });
  await mapReports('onUserLocationChange', {
    nativeEvent: { coordinate: { latitude: 21.5, longitude: 39 } },
  });
  await pass(5000);
  for (const field of ['AddressName', 'AreaName', 'streetName']) await fill(field, 'His');
  await press('Continue');
  expect(network.sent(ADD)).toMatchObject([
    { city: 'Riyadh', latitude: '0', longitude: '0', addressStreet: 'His' },
  ]);
});

test.each([
  ['another district', ['AreaName', 'ماركا'], false, { area: 'ماركا', latitude: '0', longitude: '0' }],
  ['their own city', ['select_city', 'Amman'], false, { area: 'خلدا', latitude: '31.9' }],
  ['the district of a pin they have moved', ['AreaName', 'ماركا'], true, { area: 'ماركا', latitude: '32' }],
])('whoever picks %s', async (_, picked, isMoved, sent) => {
  network.answer(LOOKUP, found('عمان', '', ''));
  await open({ addressId: 5, editMode: true });
  if (isMoved) {
    await mapReports('onPanDrag');
    await mapReports('onRegionChangeComplete', { latitude: 32, longitude: 36 });
  }
  for (const name of [...picked, 'Continue']) await press(name);
  expect(network.sent(EDIT)).toMatchObject([sent]);
});

test('after a consultation in Jordan, whoever is in Riyadh can order there', async () => {
  Constants.COUNTRY_CODE = 'SA';
  await open({ consultationInfo: { country_id: 14 } });
  // Who reads no Arabic finds it as well.
  for (const [typed, city] of [
    ['riy', 'Riyadh'],
    ['اربد', 'Irbid'],
  ] as const) {
    await press('select_city');
    await fill('place_filter', typed);
    await press(city);
    expect(screen.getByText(city)).toBeVisible();
  }
});

test("without a map, the phone's position fills the fields all the same", async () => {
  Constants.noGoogleServices = true;
  network.answer(LOOKUP, found('إربد', 'الحصن', 'First'));
  await open({ fromEcommerce: true, coords: { latitude: 32.5, longitude: 35.8 } });
  await fill('AddressName', 'Work');
  await press('Continue');
  expect(network.sent(ADD)).toMatchObject([{ city: 'إربد', area: 'الحصن', addressStreet: 'First' }]);
});

test('my location without the permission offers the settings', async () => {
  jest.mocked(Location.requestForegroundPermissionsAsync).mockResolvedValueOnce({ granted: false } as never);
  await open({});
  await press('My location');
  expect(alertText()).toMatch(/use your location/);
});

test('every wrong field says so at once, and without cities the place is typed', async () => {
  network.answer('GET countries/14', offline);
  await open({ justCreateAddress: true });
  await press('OK');
  await pass(1000);
  await fill('firstName', ' ');
  await fill('mobile_num_field', '790000');
  await press('Continue');
  expect(screen.getAllByRole('alert').filter(({ props }) => typeof props.children === 'string')).toHaveLength(
    6,
  );

  const texts = { AddressName: 'A', firstName: 'B', select_city: 'Salt', AreaName: 'C', streetName: 'D' };
  for (const [field, text] of Object.entries({ ...texts, mobile_num_field: '0790000009' }))
    await fill(field, text);
  await press('Continue');
  expect(network.sent(ADD)).toMatchObject([
    { city: 'Salt', area: 'C', telephone: '962 790000009', latitude: '0' },
  ]);
});

test("a prescription's order gets the address once the form has closed, and a double press saves one", async () => {
  Constants.MOVE_ADDRESS_FLOW_TO_END = true;
  network.answer(ADD, after(1000, 5));
  const onComplete = jest.fn(() => expect(openScreens()).toEqual([]));
  const coords = { latitude: 31, longitude: 35 };
  await openFilled({
    onComplete,
    coords,
    isFirstAddress: true,
    consultation_id: 3,
  });
  for (const name of ['select_city', 'Irbid', 'AreaName', 'الحصن', 'Continue']) await press(name);
  await pass(400);
  fireEvent.press(screen.getByLabelText('Continue'));
  await pass(2000);

  // Nothing is known of the picked city, and the old one's position would lead there.
  const position = { latitude: '0', longitude: '0' };
  expect(network.sent(ADD)).toMatchObject([{ city: 'Irbid', default_shipping: 1 }]);
  expect(onComplete.mock.calls).toEqual([[5, 'Irbid', { street: ['Work', 'Irbid', 'Main'], ...position }]]);
  expect(tracked('address submitted')).toMatchObject([{ 'consultation id': 3 }]);
});

test("the cart's order gets its address wherever the prescription's begins with one", async () => {
  Constants.MOVE_ADDRESS_FLOW_TO_END = false;
  const onComplete = jest.fn();
  await openFilled({ fromEcommerce: true, onComplete });
  await press('Continue');
  expect(onComplete.mock.calls).toMatchObject([[5, 'عمان', {}]]);
  expect(openScreens()).toEqual([]);
});

test('one address too many is explained, and the form stays', async () => {
  network.answer(ADD, status(422, [{ message: 'Maximum items reached' }]));
  await openFilled({ justCreateAddress: true });
  await press('Continue');
  expect(alertText()).toBe('You have reached the maximum number of addresses added');
  expect(tracked('Address Added')).toMatchObject([{ Status: 'Failed' }]);
  expect(openScreens()).toHaveLength(1);
});
