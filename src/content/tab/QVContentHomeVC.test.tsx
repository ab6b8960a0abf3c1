import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { currentPosition } from '#/platform/place/position';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, speak, startWith, store, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVContentHomeVC } from './QVContentHomeVC';

jest.mock('#/platform/place/position', () => ({ currentPosition: jest.fn() }));

async function locate(answer: Awaited<ReturnType<typeof currentPosition>>) {
  jest.mocked(currentPosition).mockResolvedValue(answer);
  await keyValue.set('daleelCountry', 'null');
  await showScreen(QVContentHomeVC);
  await press('section_addresses');
  await press('Use my current location');
}

test.each([
  ['main', 12],
  ['pregnancy', 10],
] as const)('the %s edition has %d tiles', async (edition, count) => {
  speak('ar', edition);
  await showScreen(QVContentHomeVC);
  expect(screen.getAllByTestId(/^section_/)).toHaveLength(count);
  await press('section_diagnosis');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVTermsList', params: { termTypeId: '11' } });
});

test("the stored place wins over the store's", async () => {
  startWith({
    general: { daleelCountry: { country: 'الاردن', countryId: 14, cityId: 1, city: 'عمان', iso2: 'JO' } },
  });
  await keyValue.set('daleelCountry', '{"cityId":2}');
  await showScreen(QVContentHomeVC);
  await press('section_addresses');
  expect(store.getState().general.daleelCountry).toEqual({ cityId: 2 });
  expect(openScreens().at(-1)?.name).toBe('QVNewDaleelIndex');
});

test.each([
  ['Giza Governorate, Egypt', 'QVNewDaleelIndex', 'الجيزة'],
  // Mansoura lies there, and Aswan, the first of the list, 900 kilometres away.
  ['Dakahlia Governorate, Egypt', 'QVDaleelCountry', undefined],
])('a position in %s opens %s', async (formatted_address, name, city) => {
  network.answer('GET maps/api/geocode/json', { results: [{ formatted_address }] });
  await locate({ latitude: 31, longitude: 31 });
  expect(openScreens().at(-1)?.name).toBe(name);
  expect(store.getState().general.daleelCountry?.city).toBe(city);
});

test.each([
  ['refused', true, true],
  ['unavailable', true, false],
  ['late', true, false],
] as const)('a position that is %s: alert %s, settings %s', async (answer, hasAlert, hasSettings) => {
  await locate(answer);
  expect([
    Boolean(alertText()),
    Boolean(screen.queryByText('Settings', { includeHiddenElements: true })),
  ]).toEqual([hasAlert, hasSettings]);
});

test.each([
  ['A', 'a', 'ic_chat_reskin'],
  [undefined, 'b', 'ic_message_chat'],
])('the setting %j draws and reports the variant %s', async (setting, variant, icon) => {
  Constants.CONTENT_PAGE_CTA_AB = setting;
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  await showScreen(QVContentHomeVC);
  expect(screen.queryAllByTestId(icon, { includeHiddenElements: true })).not.toEqual([]);
  await press('content_medium_Chat');
  expect(tracked('Consultation lead')).toMatchObject([{ source: 'content listing', variant }]);
  expect(openScreens().at(-1)?.name).toMatch(/^QVConsultation/);
});
