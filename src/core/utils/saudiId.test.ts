import { countryInfo } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { saudiIdProblem } from './saudiId';

beforeEach(() => {
  Constants.COUNTRY_CODE = 'SA';
});

test.each([
  ['', 'SA', undefined],
  ['1234567890', 'SA', undefined],
  ['١٢٣٤٥٦٧٨٩٠', 'SA', undefined],
  ['2234567890', 'SA', 'edit_profile_error_nationality_id_sa'],
  ['1234567890', 'EG', 'edit_profile_error_nationality_id_non_sa'],
  ['5234567890', 'EG', 'edit_profile_error_nationality_id_non_sa'],
  ['2234567890', 'EG', undefined],
  ['4234567890', 'EG', undefined],
  ['123456789', 'SA', 'edit_profile_error_nationality_id_length'],
  ['9234567890', null, undefined],
  ['92345', null, 'edit_profile_error_nationality_id_length'],
])('"%s" of a person from %s: %s', (id, nationality, problem) => {
  expect(saudiIdProblem(id, countryInfo(nationality))).toBe(problem);
});

test('other countries have numbers of their own', () => {
  Constants.COUNTRY_CODE = 'JO';
  expect(saudiIdProblem('12', countryInfo('SA'))).toBeUndefined();
});
