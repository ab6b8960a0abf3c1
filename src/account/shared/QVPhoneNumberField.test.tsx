/*
 * Tests the phone field through its handle and its rendered parts: the country it starts on, the
 * check of the number and the choice of another country. Each test draws the field first and then
 * reads it through the shared handle, which points to the field drawn last.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef } from 'react';

import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { type ChosenCountry, QVPhoneNumberField, type QVPhoneNumberFieldHandle } from './QVPhoneNumberField';

/**
 * Replaced by each call of draw, so a test that draws twice reads the second field.
 */
let field: QVPhoneNumberFieldHandle;

async function draw(props: ComponentProps<typeof QVPhoneNumberField> = {}) {
  const ref = createRef<QVPhoneNumberFieldHandle>();
  render(<QVPhoneNumberField ref={ref} {...props} />);
  field = ref.current as QVPhoneNumberFieldHandle;
  // The empty act lets promises that are already settled, such as the reading of stored values,
  // reach the state before a test looks at it.
  await act(async () => {});
}

const type = (text: string) => fireEvent.changeText(screen.getByTestId('mobile_num_field'), text);

// This makes 966 the detected country, so the 962 expected with autoDetect off shows that the
// detection was really skipped.
beforeEach(() => {
  Constants.COUNTRY_CODE = 'SA';
});

test.each([
  ['an empty field', {}, '966'],
  ['a field that is told not to', { autoDetect: false }, '962'],
  ['a given number', { value: '965 50000001' }, '965'],
  ['a fixed country', { forceCountryCode: '20' }, '20'],
])('%s starts on the country %s', async (_, props, code) => {
  await draw(props);
  // The value is the dialling code, a space and the number, so "965 50000001" yields "965".
  expect(field.value().split(' ')[0]).toBe(code);
});

test('the user keeps the country that they chose while the own one was looked up', async () => {
  // Holds the resolve function of the pending read, so that the test decides when the lookup ends.
  let answer = (_: string | null) => {};
  jest.spyOn(keyValue, 'get').mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  // The screen's handler answers the press at once with Egypt, while the lookup is still open.
  await draw({ onPress: (_, onDone) => onDone({ iso2: 'EG', countryCode: '20' }) });
  fireEvent.press(screen.getByTestId('mobile_num_country'));
  // The lookup ends after the choice and must not overwrite it. The value "20 " has the code and
  // no number yet.
  await act(async () => answer(null));
  expect(field.value()).toBe('20 ');
  jest.restoreAllMocks();
});

test('checks the number and says what is wrong until it is right', async () => {
  await draw();
  type('12');
  // With void the callback returns undefined, so act gets no value back from the expectation.
  act(() => void expect(field.validate()).toBe(false));
  expect(screen.getByRole('alert')).toBeTruthy();
  // Arabic digits for 0500000002. The value drops the leading zero behind the dialling code, while
  // get returns the number in Latin digits with its zero.
  type('٠٥٠٠٠٠٠٠٠٢');
  act(() => void expect(field.validate()).toBe(true));
  expect(screen.queryByRole('alert')).toBeNull();
  expect([field.value(), field.get()]).toEqual(['966 500000002', '0500000002']);
});

test('offers the supported countries in place, or hands them to the screen', async () => {
  // Has to be stored before the field is drawn, as this list decides which countries are offered.
  await keyValue.set('supportedCountryCodes', '["JO","KW"]');
  await draw({ isInSheet: true });
  fireEvent.press(screen.getByTestId('mobile_num_country'));
  fireEvent.press(screen.getByText(/965/));
  expect(field.value()).toBe('965 ');
  // Jordan was in the list too, so its absence shows that the list closed after the choice.
  expect(screen.queryByText(/962/)).toBeNull();

  const onPress = jest.fn((_countries: object[], _onDone: (choice: ChosenCountry) => void) => {});
  await draw({ onPress });
  fireEvent.press(screen.getByTestId('mobile_num_country'));
  expect(onPress.mock.calls[0]?.[0]).toMatchObject([{ iso2: 'JO' }, { iso2: 'KW' }]);

  // Forgets the press above, so that the last expectation counts presses on the disabled field
  // alone.
  onPress.mockClear();
  await draw({ onPress, disabled: true });
  fireEvent.press(screen.getByTestId('mobile_num_country'));
  expect(onPress).not.toHaveBeenCalled();
});
