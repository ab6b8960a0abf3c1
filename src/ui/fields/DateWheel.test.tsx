import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { isoDay, namedDay } from '#/core/utils/dates';
import { say } from '#/platform/views/screenReader';
import { DateWheel, TodayButton } from './DateWheel';

// The wheels of Android and the browser.
jest.mock('#/platform/views/datePicker', () => jest.requireActual('#/platform/views/datePicker.web'));

const noon = (text: string) => new Date(`${text}T12:00:00`);
const limits = { minimumDate: noon('2020-02-10'), maximumDate: noon('2027-03-04') };
const onChange = jest.fn();

function Wheels({ start }: { start: string }) {
  const [date, setDate] = useState<Date>();
  onChange.mockImplementation(setDate);
  return (
    <DateWheel mode="date" locale="en" start={noon(start)} value={date} onChange={onChange} {...limits} />
  );
}

test.each([
  [
    'a day that has not come yet, before its month',
    '2027-03-04',
    { 'daily-single': 20, 'monthly-single': 0 },
    '2027-01-20',
  ],
  [
    'a month that has not come yet, before its year',
    '2027-01-10',
    { 'monthly-single': 11, year: 2026 },
    '2026-12-10',
  ],
  ['a day that its month lacks', '2024-01-31', { 'monthly-single': 1 }, '2024-02-29'],
  ['a day that has not come yet', '2026-03-20', { year: 2027 }, '2027-03-04'],
  [
    "last year's day and month, without the year",
    '2027-03-04',
    { 'daily-single': 28, 'monthly-single': 11 },
    '2026-12-28',
  ],
  ['a month before the first possible one', '2020-03-01', { 'monthly-single': 0 }, '2021-01-01'],
  ['a day before the first possible one', '2021-01-01', { year: 2020 }, '2020-02-10'],
])('%s', (_, start, turns, given) => {
  render(<Wheels start={start} />);
  for (const [label, value] of Object.entries(turns))
    fireEvent(screen.getByLabelText(label), 'change', value);
  expect(isoDay(onChange.mock.lastCall?.[0])).toBe(given);
});

test('a turn that the limits throw back is no choice', () => {
  onChange.mockClear();
  const day = noon('2027-01-06');
  const only = { minimumDate: noon('2027-01-02'), maximumDate: day };
  render(<DateWheel mode="date" locale="en" start={day} value={undefined} onChange={onChange} {...only} />);
  fireEvent(screen.getByLabelText('monthly-single'), 'change', 11);
  expect(onChange).not.toHaveBeenCalled();
  fireEvent(screen.getByLabelText('monthly-single'), 'change', 0);
  fireEvent(screen.getByLabelText('daily-single'), 'change', 3);
  expect(isoDay(onChange.mock.lastCall?.[0])).toBe('2027-01-03');
});

test('"Today" is offered until another day is turned', () => {
  const wheel = { mode: 'date', locale: 'en', onChange } as const;
  render(<DateWheel {...wheel} value={undefined} />);
  expect(screen.getByText('dateOfToday')).toBeOnTheScreen();
  screen.rerender(<DateWheel {...wheel} value={noon('2022-05-14')} />);
  expect(screen.queryByText('dateOfToday')).toBeNull();
});

test('who can’t see the wheels hears which day "Today" has chosen', () => {
  jest.useFakeTimers();
  render(<TodayButton onPress={onChange} />);
  fireEvent.press(screen.getByText('dateOfToday'));
  jest.advanceTimersByTime(300);
  expect(say).toHaveBeenLastCalledWith(namedDay(isoDay()));
});
