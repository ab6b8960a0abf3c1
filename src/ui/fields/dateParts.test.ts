import { dateParts } from './dateParts';

const noon = (year: number, month: number, day: number) => new Date(year, month - 1, day, 12);

test('offers the days of the month and the years within the limits', () => {
  const limits = { minimumDate: noon(2020, 2, 10), maximumDate: noon(2024, 8, 15) };
  const [day, month, year] = dateParts('date', noon(2023, 2, 1), limits);
  expect(day?.items).toHaveLength(28);
  expect(month?.items[1]).toEqual({ value: 1, label: 'February' });
  expect(year?.items.map(({ value }) => value)).toEqual([2020, 2021, 2022, 2023, 2024]);
});
