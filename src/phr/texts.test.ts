import { Constants } from '#/core/settings/constants';
import { provideTexts, t } from '#/core/text/translate';
import { aliasTable, stringTable } from '#/strings';
import { phrRecordForms } from './records/phrRecordForms';
import { phrRecordKinds } from './records/phrRecordKinds';
import { phrQuestionKeys } from './records/QVPhrQuestionPopUp';

let mockIsRTL = true;
jest.mock('#/platform/language', () => ({
  isRTL: () => mockIsRTL,
  languageCode: () => (mockIsRTL ? 'ar' : 'en'),
}));

const people = [{ phr_relation_type_id: 5, gender: 'male' }, { gender: 'male' }, { gender: 'female' }, {}];

const keys = phrRecordKinds.flatMap((kind) => {
  const { key, api_key: phrType, addEditTitle, addEditSubTitle } = kind;
  return [
    `phr_${key}`,
    `phr_empty_${phrType}_title`,
    `phr_empty_${phrType}_sub_title`,
    `phr_add_${phrType}_name`,
    `pre_question_${phrType}_placeholder`,
    ...people.flatMap((person) => Object.values(phrQuestionKeys(phrType, person))),
    ...phrRecordForms[phrType].map(({ placeholder }) => placeholder),
    ...[addEditTitle, addEditSubTitle].filter((text) => text !== undefined),
  ];
});

test.each([
  ['main', 'ar'],
  ['main', 'en'],
  ['pregnancy', 'ar'],
])('every text that is named after a kind of record exists (%s, %s)', (edition, language) => {
  mockIsRTL = language === 'ar';
  Constants.forcePregnancy = edition === 'pregnancy';
  provideTexts({ stringTable, aliasTable });
  const missing = keys.filter((key) => t(key) === key || t(key) === '');
  expect(missing).toEqual([]);
});
