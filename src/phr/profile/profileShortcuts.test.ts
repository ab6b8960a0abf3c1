/*
 * Checks the labels and their order for three pairings of edition and language, with and without
 * new recommendations.
 */
import { Constants } from '#/core/settings/constants';
import { provideTexts } from '#/core/text/translate';
import { aliasTable, stringTable } from '#/strings';
import { profileShortcuts } from './profileShortcuts';

/**
 * Jest lets a hoisted mock factory use outer variables only if their names start with "mock". Both
 * functions read it when called, so assigning it switches the language for a row.
 */
let mockIsRTL = true;
jest.mock('#/platform/language', () => ({
  isRTL: () => mockIsRTL,
  languageCode: () => (mockIsRTL ? 'ar' : 'en'),
}));

test.each([
  [
    'main',
    'ar',
    [
      'سجل رامي في قلفورا',
      'استشارات رامي الطبية (3)',
      'أسئلة رامي المجانية',
      'زيارات رامي الطبية',
      'منبّه الأدوية',
    ],
  ],
  ['main', 'en', ['Medical Record', "Doctors' recommendations (3)", 'Medical visits', 'Medicine alarm']],
  [
    'pregnancy',
    'ar',
    ['سجل رامي في بيمو', 'استشارات رامي الطبية (3)', 'أسئلة رامي المجانية', 'زيارات رامي الطبية'],
  ],
])('what a profile leads to (%s, %s)', (edition, language, labels) => {
  mockIsRTL = language === 'ar';
  Constants.forcePregnancy = edition === 'pregnancy';
  provideTexts({ stringTable, aliasTable });
  expect(profileShortcuts('رامي', 3).map(({ label }) => label)).toEqual(labels);
  // A count of 0 must leave out the brackets altogether, not show "(0)".
  expect(profileShortcuts('رامي', 0).some(({ label }) => label.includes('('))).toBe(false);
});
