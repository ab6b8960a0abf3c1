/*
 * Checks the doctor search by the requests it sends, more than by what it draws. The tests type,
 * pick cities and save filters through the real neighbouring screens, then read the country, city,
 * specialty and sort order out of the last query. Time moves only by explicit passes, which must
 * outlast the typing pause and the wait for a child's specialty.
 */
import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVDaleelCountry } from '#/directory/cities/QVDaleelCountry';
import { QVNewDaleelIndex } from '#/directory/home/QVNewDaleelIndex';
import { storeDaleelCountry } from '#/directory/shared/daleelCountry';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, speak, tracked } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVDaleelFilter } from './QVDaleelFilter';
import { QVDaleelSearchNew } from './QVDaleelSearchNew';

const SEARCH = 'GET locations/elastic-search';
/**
 * Decoded so that the brackets of names such as filter[city_id] can be compared as written. Before
 * any search it is an empty string.
 */
const lastQuery = () =>
  decodeURIComponent(network.requests.findLast(({ operation }) => operation === SEARCH)?.url ?? '');

// Each test starts in English, in Jordan and with no doctors found; a test that needs more sets
// its own answers.
beforeEach(() => {
  speak('en');
  Constants.COUNTRY_CODE = 'JO';
  network.answer(SEARCH, []);
});

test('a word searches after a pause, and the late answer to the search before it never shows', async () => {
  // The answers are used in order: the first arrives after eight seconds, the second at once.
  network.answer(SEARCH, after(8000, [{ id: 1, name_en: 'Dr Early' }]), [{ id: 2, name_en: 'Dr Haddad' }]);
  await showScreen(QVDaleelSearchNew);
  await fill('doctorNameSearchBar_txt', 'ha');
  await pass(2000);
  expect(network.sent(SEARCH)).toHaveLength(1);

  await fill('doctorNameSearchBar_txt', 'had');
  await pass(1000);
  expect(lastQuery()).toContain('keyword=had&');
  // By now 11000 ms have passed since the first word, so the answer that took 8000 has had its
  // chance to show.
  await pass(8000);
  expect(screen.getByText('Dr Haddad')).toBeTruthy();
  expect(screen.queryByText('Dr Early')).toBeNull();
});

test('a city picked in the filter counts only once it is saved', async () => {
  await showScreen(QVDaleelSearchNew, {}, { QVDaleelFilter, QVDaleelCountry });
  // Ends on the filter screen with Cairo picked but not saved; each caller decides what happens
  // next.
  const pickCairo = async () => {
    await pass(1000);
    await press('Filter results');
    await press('Select city');
    await fill('FloatSearchBar2', 'cairo');
    await press('search_item_0');
  };
  await pickCairo();
  await press('touchable_ic_arrow_left_navi');
  await fill('doctorNameSearchBar_txt', 'had');
  await pass(1000);
  // The directory's stored country is Egypt by now, yet the search keeps 14 for Jordan, because it
  // holds its own area until a save.
  expect(lastQuery()).toContain('filter[country_id]=14&filter[city_id]=&sort=-allow_appointment');

  await pickCairo();
  // The button in the filter's bar reads the stored country, so it changes before the save.
  expect(screen.getAllByText('Egypt').at(-1)).toBeVisible();
  await press('Book a video call');
  await press('Save and continue');
  // The sort differs from the query above because saving also marks the visit type as chosen.
  expect(lastQuery()).toContain('filter[country_id]=214&filter[city_id]=214001&sort=-clinic_user');
  expect(tracked('Doctor List Filtered')).toMatchObject([
    { 'Appointment Type': 'Video', City: 'Cairo', 'Is Speciality Filtered': 'No' },
  ]);
});

test("the doctors who were counted in a city are that city's, until its tag is removed", async () => {
  storeDaleelCountry({ country: 'الأردن', countryId: 14, cityId: 2, city: 'Irbid', iso2: 'JO' });
  // The first answer feeds the counts on the home screen, the second the list of doctors.
  network.answer(SEARCH, { locationTypes: { buckets: [{ key: 'Doctors', doc_count: 24 }] } }, []);
  await showScreen(QVNewDaleelIndex, undefined, { QVDaleelSearchNew, QVDaleelFilter });
  await press(t('doctors_label'));
  expect(lastQuery()).toContain('filter[country_id]=14&filter[city_id]=2&');
  await pass(1000);
  // Saving an untouched filter must not lose the city that came with the route.
  for (const step of ['Filter results', 'Save and continue']) await press(step);
  expect(lastQuery()).toContain('filter[city_id]=2&');
  await press(`${t('delete')} Irbid`);
  // Removing the tag clears the city alone; the country stays 14.
  expect(lastQuery()).toContain('filter[country_id]=14&filter[city_id]=&');
});

test('a city that is chosen above the list of doctors is that of the counts behind it, too', async () => {
  storeDaleelCountry({ country: 'الأردن', countryId: 14, cityId: 2, city: 'Irbid', iso2: 'JO' });
  await showScreen(QVNewDaleelIndex, undefined, { QVDaleelSearchNew, QVDaleelCountry });
  await press(t('doctors_label'));
  await press('header_country');
  await fill('FloatSearchBar2', 'cairo');
  await press('search_item_0');
  await pressBack();
  // Only the counting requests of the home screen carry a facet, which separates them from the
  // list's own.
  const counted = network.sent(SEARCH).filter((sent) => sent?.facet);
  expect(counted).toMatchObject([{ 'filter[city_id]': '2' }, { 'filter[city_id]': '214001' }]);
  await press(t('doctors_label'));
  expect(lastQuery()).toContain('filter[country_id]=214&filter[city_id]=214001&');
});

// Without a specialty the child's, 20, is taken; one named in the route, 3, is kept.
test.each([
  [{}, 20],
  [{ specialtyId: 3, specialtyName: 'قلب' }, 3],
])('with a child chosen, %j searches specialty %d', async (params, id) => {
  speak('ar', 'pregnancy');
  await keyValue.set('childSelected', '{"phr_id":5}');
  network.answer('GET specialties', [{ specialty_id: '20', name: 'أطفال' }]);
  await showScreen(QVDaleelSearchNew, params);
  // As long as PRESELECTION_MS, during which the list is withheld after the child's specialty is
  // applied.
  await pass(2000);
  expect(lastQuery()).toContain(`filter[specialty.id]=${id}&`);
});
