import { Constants } from '#/core/settings/constants';
import { isRTL } from '#/platform/language';

import { stringTable } from '.';

jest.mock('#/platform/language', () => ({ isRTL: jest.fn() }));
jest.mock('./main.ar.json', () => ({ contact: '{{supportEmail}} ({day})', next: 'التالي', baby: 'طفل' }));
jest.mock('./main.en.json', () => ({ contact: 'Write to {{supportEmail}}' }));
jest.mock('./pregnancy.ar.json', () => ({ contact: 'ماما' }));
jest.mock('./aliases.pregnancy.json', () => ({ next: 'mobileLoginBtn' }));

test.each([
  [false, true, { contact: 'support@example.com ({day})', next: 'التالي', baby: 'طفل' }],
  [false, false, { contact: 'Write to support@example.com' }],
  [true, true, { contact: 'ماما', baby: 'طفل' }],
  [true, false, {}],
])('the texts of an edition (pregnancy: %s) in a layout (right to left: %s)', (pregnancy, rtl, texts) => {
  Constants.forcePregnancy = pregnancy;
  jest.mocked(isRTL).mockReturnValue(rtl);
  expect(stringTable()).toEqual(texts);
});
