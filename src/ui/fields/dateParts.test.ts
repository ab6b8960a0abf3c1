import { dateParts, withPart } from './dateParts';

const noon = (year: number, month: number, day: number) => new Date(year, month - 1, day, 12);

test.each([
  { from: noon(2024, 1, 31), part: 'month', value: 1, to: noon(2024, 2, 29) },
  { from: noon(2024, 2, 29), part: 'year', value: 2023, to: noon(2023, 2, 28) },
  { from: noon(2024, 6, 20), part: 'month', value: 8, to: noon(2024, 8, 15) },
  { from: noon(2020, 3, 1), part: 'month', value: 0, to: noon(2020, 2, 10) },
] as const)('changing the $part of $from to $value gives $to', ({ from, part, value, to }) => {
  const limits = { minimumDate: noon(2020, 2, 10), maximumDate: noon(2024, 8, 15) };
  expect(withPart(from, part, value, limits)).toEqual(to);
});

test('offers the days of the month and the years within the limits', () => {
  const limits = { minimumDate: noon(2020, 2, 10), maximumDate: noon(2024, 8, 15) };
  const [day, month, year] = dateParts('date', noon(2023, 2, 1), limits);
  expect(day?.items).toHaveLength(28);
  expect(month?.items[1]).toEqual({ value: 1, label: 'February' });
  expect(year?.items.map(({ value }) => value)).toEqual([2020, 2021, 2022, 2023, 2024]);
});
