/*
 * Checks the wording of plan lengths in English and Arabic.
 */
import { speak } from '#/testing/app';
import { extractFrequency } from './extractFrequency';

// Months are whole blocks of 30 days and the rest is dropped: 400 / 30 gives 13, and 365 / 30
// gives 12.
test.each([
  ['en', 'recurring', 30, 'Monthly'],
  ['en', 'recurring', 45, 'Each 45 days'],
  ['en', 'one_time', 10, '10 days'],
  ['en', 'one_time', 90, '3 Months'],
  ['en', 'one_time', 400, '13 Months'],
  ['ar', 'one_time', 90, '3 أشهر'],
  ['ar', 'one_time', 365, '12 شهراً'],
] as const)('in %s a %s plan of %i days reads "%s"', (language, type, number_of_days, words) => {
  speak(language);
  expect(extractFrequency({ type, number_of_days })).toBe(words);
});
