import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { isoDay } from '#/core/time/dates';
import { DateWheel } from './DateWheel';

// The wheels of Android and the browser.
jest.mock('#/platform/pickers/datePicker', () => jest.requireActual('#/platform/pickers/datePicker.web'));

const noon = (text: string) => new Date(`${text}T12:00:00`);
const limits = { minimumDate: noon('2020-02-10'), maximumDate: noon('2027-03-04') };
const onChange = jest.fn();

function Wheels({ start }: { start: string }) {
  const [date, setDate] = useState(noon(start));
  onChange.mockImplementation(setDate);
  return <DateWheel mode="date" value={date} onChange={onChange} {...limits} />;
}

test.each([
  ['the 20th, before its month', '2027-03-04', { 'daily-single': 20, 'monthly-single': 0 }, '2027-01-20'],
  ['December, without its year', '2027-01-20', { 'monthly-single': 11 }, '2026-12-20'],
  ['a day that its month lacks', '2024-01-31', { 'monthly-single': 1 }, '2024-02-29'],
  ['a day before the first possible one', '2020-03-01', { 'monthly-single': 0 }, '2020-02-10'],
])('%s', (_, start, turns, given) => {
  render(<Wheels start={start} />);
  for (const [label, value] of Object.entries(turns))
    fireEvent(screen.getByLabelText(label), 'change', value);
  expect(isoDay(onChange.mock.lastCall?.[0])).toBe(given);
});
