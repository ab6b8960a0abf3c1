/*
 * Exercises the lookup and filling of texts, the hosted texts laid over them and the way back from
 * text to key, on a tiny table of its own. Before each test the tables are provided again and
 * Constants.translation is emptied, because fillLanguageObject leaves its result there for later
 * lookups.
 */
import { Constants } from '#/core/settings/constants';
import { speak } from '#/testing/app';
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

// An own text wins over an alias: `back` gives "Back", not the text of `resendIn`. Filling
// replaces only the first %0, puts nothing for null or undefined, and leaves alone a place that
// came in with a value.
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

// A mark goes in front only where the line would otherwise run the other way: "Sara سارة" stays
// bare in English.
test.each([
  ['en', ['سارة', 'has an alarm'], '\u200Eسارة has an alarm'],
  ['en', ['Sara', 'سارة'], 'Sara سارة'],
  ['ar', ['Concor 5', 'له منبّه'], '\u200FConcor 5 له منبّه'],
  ['ar', ['\u200E28\u200E', 'ديناراً'], '\u200F\u200E28\u200E ديناراً'],
  ['ar', ['Concor', '(5)'], 'Concor (5)'],
] as const)('in %s %j stand in the order of the language', (language, names, text) => {
  speak(language);
  expect(t<string>('%0 %1', ...names)).toBe(text);
});

test('hosted texts lie over the own ones, which stand in for each that is missing, empty or broken', () => {
  const shown = () => [t('back'), t<string>('resend', 5), t<string>('visit', 'b'), t<string>('prognosis')];
  const own = ['Back', 'Resend in 5', '%1, then b and %0', ''];
  for (const row of [
    {},
    null,
    'Other',
    7,
    { en: null },
    { en: 7 },
    { en: ' ' },
    { ar: 'رجوع' },
    { en: '%1' },
  ]) {
    // The lone "%1" is refused for both keys, since `back` has no place for a value and `resendIn`
    // has %0.
    fillLanguageObject({ back: row as object, resendIn: row as object });
    fillLanguageObject(null);
    expect(shown()).toEqual(own);
  }
  // "On %0" is refused because the own text has both %0 and %1, while `back` takes its hosted text
  // with the named value filled in.
  fillLanguageObject({
    back: { en: 'Wait {{lowSugarWait}} minutes' },
    resendIn: { en: 'Again in %0' },
    blank: { en: '' },
    visit: { en: 'On %0' },
  });
  expect(shown()).toEqual(['Wait 15 minutes', 'Again in 5', '%1, then b and %0', '']);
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
