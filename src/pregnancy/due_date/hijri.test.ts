import { convertToEnglishNum } from '#/core/utils/numbers';
import { hijriDate } from './hijri';

const DAY = 86_400_000;

test.each([
  ['2024-03-11', '١٤٤٥/٩/١'],
  ['2025-06-06', '١٤٤٦/١٢/١٠'],
  ['2026-03-05 00:00:00', '١٤٤٧/٩/١٦'],
  ['1900-01-01', undefined],
  ['2100-01-01', undefined],
  ['soon', undefined],
])('%s is %s', (date, hijri) => {
  expect(hijriDate(date)).toBe(hijri);
});

test('every week from 1950 to 2076 agrees with the Umm al-Qura calendar', () => {
  const calendar = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', { timeZone: 'UTC' });
  const wrong = [];
  for (let time = Date.parse('1950-01-01'); time < Date.parse('2077-01-01'); time += 7 * DAY) {
    const [month, day, year] = calendar.format(time).match(/\d+/g) ?? [];
    const date = new Date(time).toISOString();
    if (convertToEnglishNum(hijriDate(date)) !== `${year}/${month}/${day}`) wrong.push(date);
  }
  expect(wrong).toEqual([]);
});
