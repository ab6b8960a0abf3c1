/*
 * Drives the country screen as a user would and compares the rows it offers. Each test opens it
 * with draw, types through search where needed, and reads the result with rows. The current
 * country is set in Constants before drawing, because the screen looks it up as soon as it opens.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { countryInfo } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { openScreens } from '#/testing/app';
import { showScreen } from '#/testing/screen';
import { QVSelectCountry } from './QVSelectCountry';

const onDone = jest.fn();
/**
 * Deliberately out of alphabetical order, so the expected Egypt, Jordan, Saudi Arabia shows that
 * the screen sorts a given list.
 */
const countries = ['SA', 'JO', 'EG'].flatMap((code) => countryInfo(code) ?? []);

/**
 * The params come last and win: passing supportedCountries as undefined removes the three
 * countries and makes the screen offer its whole table.
 */
const draw = (params = {}) =>
  showScreen(QVSelectCountry, { onDone, supportedCountries: countries, ...params });

/**
 * The header's buttons have the same role as the rows, so they are taken out by their labels. What
 * remains keeps the order on the screen.
 */
const rows = () =>
  screen
    .getAllByRole('button')
    .map((row) => row.props.accessibilityLabel)
    .filter((label) => ![t('back'), t('search'), t('close')].includes(label));

function search(text: string) {
  fireEvent.press(screen.getByTestId('touchable_search'));
  fireEvent.changeText(screen.getByTestId('FloatSearchBar2'), text);
}

test.each([
  { country: 'JO', first: [t('useMyCurrentLocation')] },
  { country: 'FR', first: [] },
])('offers the current location in a supported country: $country', async ({ country, first }) => {
  Constants.COUNTRY_CODE = country;
  await draw();
  expect(rows()).toEqual([...first, 'Egypt, +20', 'Jordan, +962', 'Saudi Arabia, +966']);
  fireEvent.press(screen.getByLabelText('Jordan, +962'));
  expect(onDone).toHaveBeenCalledWith({ iso2: 'JO', countryCode: '962', item: countryInfo('JO') });
  // Choosing reports the country and also closes the screen.
  expect(openScreens()).toEqual([]);
});

test('a nationality has neither a dialling code nor a location', async () => {
  Constants.COUNTRY_CODE = 'JO';
  await draw({ nationalitySelection: true });
  expect(rows()).toEqual(['Egypt', 'Jordan', 'Saudi Arabia']);
});

test('all countries stand in the order of the alphabet', async () => {
  await draw({ supportedCountries: undefined, nationalitySelection: true });
  expect(rows().slice(0, 2)).toEqual(['Afghanistan', 'Albania']);
});

test('only countries that can be called are offered for their code', async () => {
  await draw({ supportedCountries: undefined });
  const all = rows();
  // No country of this name has a dialling code in the table, so the search comes up empty.
  // Closing the search must bring back the full list.
  search('sierra');
  expect(rows()).toEqual([]);
  fireEvent.press(screen.getByLabelText(t('close')));
  expect(rows()).toEqual(all);
});

// Digits are compared with the start of the code after Arabic numerals are converted and a leading
// "+" or "00" is cut: "00962" becomes "962". Other texts are compared with the names.
test.each(['jor', 'الأردن', 'الاردن', '962', '+962', '00962', '٩٦٢'])(
  'finds Jordan by "%s"',
  async (text) => {
    await draw();
    search(text);
    // The row for the current location is left out during a search.
    expect(rows()).toEqual(['Jordan, +962']);
  },
);

test.each([
  ['UAE', 'United Arab Emirates, +971'],
  ['ksa', 'Saudi Arabia, +966'],
  ['UK', 'United Kingdom, +44'],
])('finds a country by its short name: %s', async (text, row) => {
  await draw({ supportedCountries: undefined });
  search(text);
  // Other countries may match the same few letters, so only the presence of the row is checked.
  expect(rows()).toContain(row);
});
