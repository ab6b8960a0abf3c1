import { ageText } from './age';

let mockLanguage = 'en';
jest.mock('#/platform/language', () => ({ languageCode: () => mockLanguage }));

beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 15) }));

test.each([
  ['2026-06-15', 'a day', 'يوم'],
  ['2026-06-13', '2 days', 'يومان'],
  ['2026-05-21', '25 days', '25 يوماً'],
  ['2026-05-20', 'a month', 'شهر'],
  ['2026-05-01', 'a month', 'شهر'],
  ['2026-04-29', '2 months', 'شهران'],
  ['2025-08-02', '10 months', '10 أشهر'],
  ['2025-07-28', 'a year', 'سنة'],
  ['2024-12-20', 'a year', 'سنة'],
  ['2024-12-10', '2 years', 'سنتان'],
  ['2016-06-15', '10 years', '10 سنوات'],
  ['1952-06-15', '74 years', '74 سنة'],
  ['1923-06-15', '103 years', '103 سنوات'],
  ['null', '', ''],
  [undefined, '', ''],
])('somebody born on %s is "%s"', (birthDate, english, arabic) => {
  mockLanguage = 'en';
  expect(ageText(birthDate)).toBe(english);
  mockLanguage = 'ar';
  expect(ageText(birthDate)).toBe(arabic);
});
