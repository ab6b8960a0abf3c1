import { ageText } from './age';

let mockLanguage = 'en';
jest.mock('#/platform/language', () => ({ languageCode: () => mockLanguage }));

beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 15) }));

test.each([
  ['2026-06-15', 'a day', 'يوم'],
  ['2026-06-13', '2 days', 'يومان'],
  ['2026-05-16', '30 days', '30 يوماً'],
  ['2026-05-15', 'a month', 'شهر'],
  ['2026-04-16', 'a month', 'شهر'],
  ['2026-04-15', '2 months', 'شهران'],
  ['2025-06-16', '11 months', '11 شهراً'],
  ['2025-06-15', '12 months', '12 شهراً'],
  ['2024-06-16', '23 months', '23 شهراً'],
  ['2024-06-15', '2 years', 'سنتان'],
  ['2023-06-16', '2 years', 'سنتان'],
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
