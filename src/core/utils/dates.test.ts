import { t } from '#/core/text/translate';
import { speak } from '#/testing/app';
import { calculateAge, convertTo12, formatDateToString, frequencyType } from './dates';

test.each([
  ['0', '12:00 AM', '12:00 AM'],
  ['00:05', '12:05 AM', '12:05 AM'],
  ['9:5', '09:05 AM', '9:05 AM'],
  ['12', '12:00 PM', '12:00 PM'],
  ['13:30:00', '01:30 PM', '1:30 PM'],
  ['24:00', '12:00 AM', '12:00 AM'],
  ['1:30 pm', '1:30 pm', '1:30 pm'],
  ['', '12:00 AM', '12:00 AM'],
])('%s is %s, and %s from right to left', (time, english, arabic) => {
  expect(convertTo12(time)).toBe(english);
  speak('ar');
  expect(convertTo12(time)).toBe(arabic);
});

test('a date without a time is the day that it names', () => {
  expect(formatDateToString('2024-02-29')).toEqual({ dayName: 'Thursdays', dateLabel: '29 February' });
  speak('ar');
  expect(formatDateToString('2024-02-29')).toEqual({ dayName: 'الخميس', dateLabel: '29 فبراير' });
});

test('an age is counted in whole years', () => {
  jest.setSystemTime(new Date('2024-06-15T12:00:00Z'));
  expect([calculateAge('2020-06-20'), calculateAge('2020-06-10'), calculateAge('2024-06-01')]).toEqual([
    3, 4, 0,
  ]);
});

test('a period is known by its number only', () => {
  expect([30, '30', 14].map(frequencyType)).toEqual(['monthly', t('each_days', 30), t('each_days', 14)]);
});
