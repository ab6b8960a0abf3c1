import { Constants } from '#/core/settings/constants';
import { fillLanguageObject, reverseLanguages } from './languageTables';
import { provideTexts, reverse, t } from './translate';

const texts = {
  blank: '',
  resendIn: 'Resend in %0',
  visit: '%1, then %0 and %0',
  back: 'Back',
  backToPrevious: 'Back',
};
const aliases = { prognosis: 'blank', resend: 'resendIn', back: 'resendIn', lost: 'nowhere' };

beforeEach(() => {
  Constants.translation = undefined;
  provideTexts({ stringTable: () => texts, aliasTable: () => aliases });
});

test.each([
  [['back'], 'Back'],
  [['blank'], ''],
  [['prognosis'], ''],
  [['resend'], 'Resend in %0'],
  [['resend', 30], 'Resend in 30'],
  [['lost'], 'nowhere'],
  [['constructor'], 'constructor'],
  [['no key %0', 'x'], 'no key x'],
  [['visit', '$& %1', 'b'], 'b, then $& %1 and %0'],
  [['%0 %1', 'a %1', 'b'], 'a b %1'],
  [['visit', undefined, null], ', then  and %0'],
] as const)('t(%j) gives %j', ([key, ...args], text) => {
  expect(t<string>(key, ...args)).toBe(text);
});

test.each([
  [['blank'], 'blank'],
  [['prognosis'], ''],
  [['prognosis', 1], 'blank'],
  [['back'], 'Return'],
  [['backToPrevious'], 'backToPrevious'],
  [['resend'], 'resendIn'],
  [['arabicOnly'], 'arabicOnly'],
] as const)('with a remote table t(%j) gives %j', ([key, ...args], text) => {
  fillLanguageObject({ blank: { en: '' }, back: { en: 'Return', ar: 'رجوع' }, arabicOnly: { ar: 'نص' } });
  expect(t<string>(key, ...args)).toBe(text);
});

test('a key that is newer than the remote table shows its own text until the table has one', () => {
  provideTexts({ stringTable: () => texts, aliasTable: () => aliases, newKeys: () => new Set(['resendIn']) });
  fillLanguageObject({ back: { en: 'Return' } });
  expect([t('resendIn', 5), t<string>('visit')]).toEqual(['Resend in 5', 'visit']);
  fillLanguageObject({ resendIn: { en: 'Again in %0' } });
  expect(t('resendIn', 5)).toBe('Again in 5');
});

test('without a remote document the texts stay as they are, and a row that holds no text leaves the own one', () => {
  const broken = [null, 'Other', 7, { en: null }, { en: 7 }, { en: { text: 'Other' } }];
  for (const row of broken) {
    fillLanguageObject({ back: row as object, visit: { en: 'See %0' } });
    fillLanguageObject(null);
    expect([t('back'), t<string>('visit', 'b')]).toEqual(['Back', 'See b']);
  }
});

test('a shown text leads back to its last key, and a list to that of its first text', () => {
  reverseLanguages();
  expect([reverse('Back'), reverse(['Back', 'x']), reverse([]), reverse('constructor')]).toEqual([
    'backToPrevious',
    'backToPrevious',
    'blank',
    'constructor',
  ]);
});
