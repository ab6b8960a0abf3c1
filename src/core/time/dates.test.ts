/*
 * Pins how times, days, spans and ages read in English and Arabic. The tests count on starting in
 * English, so those that check both languages do the English part before `speak('ar')`.
 */
import dayjs from 'dayjs';

import { speak } from '#/testing/app';
import {
  calculateAge,
  convertTo12,
  formatDate,
  formatDateToString,
  frequencyType,
  hoursText,
  shortHalf,
  timeOfDay,
} from './dates';

// "24:00" is kept out of the afternoon, and 24 % 12 is 0, which is shown as 12. From right to left
// the hour loses its leading zero, but the minutes keep theirs.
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

// Only the second pattern has a colon, so only there does `formatDate` keep the hour; otherwise it
// moves the date to noon. The Arabic `ddd` is the full name without its first two letters.
test.each([
  ['dddd, DD MMMM YYYY', 'Sunday, 05 April 2026', 'الأحد, 05 إبريل 2026'],
  ['ddd D MMM hh:mm A', 'Sun 5 Apr 01:05 PM', 'أحد 5 إبريل 01:05 م'],
])('"%s" has names in the app\'s language, and the same digits', (pattern, english, arabic) => {
  const moment = new Date(2026, 3, 5, 13, 5);
  expect(formatDate(moment, pattern)).toBe(english);
  speak('ar');
  expect(formatDate(moment, pattern)).toBe(arabic);
});

test("a span of hours names the halves of the day in the app's language", () => {
  expect(hoursText(['09:00 AM', '1:30 pm'])).toBe('09:00 AM - 1:30 PM');
  speak('ar');
  expect(hoursText(['9:00 AM', '1:30 PM'])).toBe('9:00 صباحاً - 1:30 مساءً');
});

test('noon is not the evening, or many would come at midnight', () => {
  expect([0, 11, 12, 23].map(shortHalf)).toEqual(['AM', 'AM', 'PM', 'PM']);
  const times = [0, 12, 15].map((hour) => timeOfDay(dayjs(new Date(2026, 3, 5, hour, 30))));
  expect(times).toEqual(['12:30 AM', '12:30 PM', '3:30 PM']);
  speak('ar');
  const hours = ['0:30', '11:30', '12:30', '13:30', '24:30'];
  const named = ['12:30 صباحاً', '11:30 صباحاً', '12:30 ظهراً', '1:30 مساءً', '12:30 صباحاً'];
  expect(hours.map((hour) => convertTo12(hour, true))).toEqual(named);
  // The longer way round has to agree: "12:30" becomes "12:30 PM", whose 12 % 12 + 12 is 12, the
  // hour of noon.
  expect(hours.map((hour) => hoursText([convertTo12(hour)]))).toEqual(named);
  expect([12, 13].map((hour) => formatDate(new Date(2026, 3, 5, hour), 'h:mm A'))).toEqual([
    '12:00 ظ',
    '1:00 م',
  ]);
});

test('an age is counted in whole years', () => {
  jest.setSystemTime(new Date('2024-06-15T12:00:00Z'));
  // From 20 June 2020 it is 1456 days, five short of the 1461 that reach 1974 when counted from
  // 1970, hence 3.
  expect([calculateAge('2020-06-20'), calculateAge('2020-06-10'), calculateAge('2024-06-01')]).toEqual([
    3, 4, 0,
  ]);
});

test('a period is known by its number only', () => {
  // The map tells the number 30 from the text "30", which therefore gets the finished text.
  expect([30, '30', 14].map(frequencyType)).toEqual(['monthly', 'Each 30 days', 'Each 14 days']);
});
