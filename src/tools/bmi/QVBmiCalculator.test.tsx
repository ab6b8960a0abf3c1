/*
 * Runs the calculator and its result screen together in a real stack: `calculate` enters both
 * measures and presses the button, and the tests then read the result or the refusal. They pin
 * down where one class ends and the next begins, who gets a number without a class, which measures
 * are refused, and that a slid value counts like a typed one.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { readMember } from '#/core/session/readMember';
import { openScreens, signIn, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVSlider } from '#/ui/fields/QVSlider';
import { QVBmiCalculator } from './QVBmiCalculator';
import { QVCalculatorResult } from './QVCalculatorResult';

const CALCULATE = 'Calculating body mass index';

/**
 * The result screen is registered too, so that a valid press draws it and its texts can be read.
 */
async function calculate(height: string, weight: string): Promise<void> {
  await showScreen(QVBmiCalculator, undefined, { QVCalculatorResult });
  await fill('bmi_height', height);
  await fill('bmi_weight', weight);
  await press(CALCULATE);
}

// A border belongs to the class below it, and the unrounded index decides. 74 kg at 200 cm is
// exactly 18.5 and underweight; 60 kg at 180 cm is 18.52, shows the same 18.5 and is normal.
// Likewise 120 kg at 200 cm is exactly 30 and still overweight, while 121 kg gives 30.25 and
// obesity.
test.each([
  ['١٧٥', '٧٠', '22.9', 'Within normal weight'],
  ['200', '74', '18.5', 'Underweight'],
  ['172', '55', '18.6', 'Within normal weight'],
  ['180', '60', '18.5', 'Within normal weight'],
  ['140', '49', '25.0', 'Within normal weight'],
  ['200', '120', '30.0', 'Overweight'],
  ['200', '121', '30.3', 'Obesity'],
  ['120', '25', '17.4', 'Underweight'],
  ['270', '200', '27.4', 'Overweight'],
])('%s cm and %s kg give %s, %s', async (height, weight, value, title) => {
  await calculate(height, weight);
  expect(screen.getByTestId('calculator_value')).toHaveTextContent(value);
  expect(screen.getByTestId('wieght_type')).toHaveTextContent(title);
  await press('Related articles');
  expect(openScreens().at(-1)?.params).toEqual({ tabIndex: 0, keyword: title });
});

const classes = ['Underweight', 'Within normal weight', 'Overweight', 'Obesity'];

// The number still appears. 28 kg at 110 cm gives 23.1, which would be normal for an adult, so a
// class here would mislead.
test.each([
  ['a child of one year', '75', '9.5', '16.9'],
  ['a heavy child of five', '110', '28', '23.1'],
  ['a light child of nine', '130', '24', '14.2'],
  ['the least that can be entered', '45', '١٫٦', '7.9'],
])('%s gets no class of adults', async (_, height, weight, value) => {
  await calculate(height, weight);
  expect(screen.getByTestId('calculator_value')).toHaveTextContent(value);
  expect(classes.filter((name) => screen.queryByText(name))).toEqual([]);
});

const running = { id: 4, approximate_age_of_pregnancy: { weeks: 24, months: 6, days: 0 } };

// 80 kg at 160 cm is 31.25, shown as 31.3. All four titles are expected for the mother because the
// progress bar gets the whole list.
test.each([
  ['a woman who is pregnant in her health record gets no classes', { phrPregnancy: running }, []],
  [
    'a mother gets them again, also where an old "yes" stands',
    { phrPregnancy: { ...running, status: 'inactive' }, having_pregnancy: 'yes' },
    classes,
  ],
])('%s', async (_, myPhr, shown) => {
  await signIn();
  network.answer('GET members/current-info', { member_id: 7, gender: 'female', myPhr });
  // The record has to be read before the screen is drawn, as the result depends on it.
  await readMember();
  await calculate('160', '80');
  expect(screen.getByTestId('calculator_value')).toHaveTextContent('31.3');
  // A title can stand in several places on the result, where `queryByText` would throw.
  expect(classes.filter((name) => screen.queryAllByText(name).length)).toEqual(shown);
});

// In the first row both measures are out of range, yet only the height is named, and `getByRole`
// would throw on a second alert. The use is tracked although nothing was calculated.
test.each([
  ['44', '0', /^Height/],
  ['271', '70', /^Height/],
  ['', '70', /^Height/],
  ['170', '1.5', /^Weight/],
  ['170', '201', /^Weight/],
])('"%s" cm and "%s" kg are refused with one message', async (height, weight, message) => {
  await calculate(height, weight);
  expect(screen.getByRole('alert')).toHaveTextContent(message);
  expect([openScreens().length, tracked('Calculator Used')]).toMatchObject([1, [{ type: 'BMI' }]]);
});

test('a weight that was slid to counts as the field shows it', async () => {
  await calculate('175', '');
  // The first slider is the height's, so `slice(1)` leaves the weight's. 69.6 is rounded to 70,
  // and the new value also takes away the refusal.
  for (const slider of screen.UNSAFE_getAllByType(QVSlider).slice(1)) fireEvent(slider, 'valueChange', 69.6);
  expect([screen.getByTestId('bmi_weight').props.value, screen.queryByRole('alert')]).toEqual(['70', null]);
  await press(CALCULATE);
  expect(openScreens().at(-1)?.params).toMatchObject({ weight: 70, height: 175 });
});
