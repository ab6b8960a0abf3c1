import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { countryInfo, countryList } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { QVSelectCountry } from './QVSelectCountry';

jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('#/ui/status/QVNoResult', () => ({ QVNoResult: () => null }));

const onDone = jest.fn();
const navigation = { setOptions: jest.fn(), goBack: jest.fn() };
const countries = ['SA', 'JO', 'EG'].map((code) => countryInfo(code) ?? countryList[0]);

async function draw(params = {}) {
  const route = { key: '', name: '', params: { onDone, supportedCountries: countries, ...params } };
  render(
    <QVSelectCountry {...({ navigation, route } as unknown as ComponentProps<typeof QVSelectCountry>)} />,
  );
  await act(async () => {});
}

const rows = () =>
  screen
    .getAllByRole('button')
    .map((row) => row.props.accessibilityLabel)
    .filter((label) => !['back', 'search', 'close'].includes(label));

function search(text: string) {
  fireEvent.press(screen.getByTestId('touchable_search'));
  fireEvent.changeText(screen.getByTestId('FloatSearchBar2'), text);
}

test.each([
  { country: 'JO', first: ['useMyCurrentLocation'] },
  { country: 'FR', first: [] },
])('offers the current location in a supported country: $country', async ({ country, first }) => {
  Constants.COUNTRY_CODE = country;
  await draw();
  expect(rows()).toEqual([...first, 'Egypt, +20', 'Jordan, +962', 'Saudi Arabia, +966']);
  fireEvent.press(screen.getByLabelText('Jordan, +962'));
  expect(onDone).toHaveBeenCalledWith({ iso2: 'JO', countryCode: '962', item: countryInfo('JO') });
  expect(navigation.goBack).toHaveBeenCalled();
});

test('a nationality has neither a dialling code nor a location', async () => {
  Constants.COUNTRY_CODE = 'JO';
  await draw({ nationalitySelection: true });
  expect(rows()).toEqual(['Egypt', 'Jordan', 'Saudi Arabia']);
});

test.each(['jor', 'الأردن', 'الاردن'])('finds Jordan by "%s"', async (text) => {
  await draw();
  search(text);
  expect(rows()).toEqual(['Jordan, +962']);
});
