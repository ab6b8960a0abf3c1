/*
 * Checks the tables that stringTable builds for an edition and a language, with the raw pregnancy
 * file as the measure of what that edition should hold.
 */
import { deployment } from '#/core/settings/deployment';
import { medicalFigures } from '#/core/settings/medicalFigures';
import { speak } from '#/testing/app';
import { aliasTable, stringTable } from '.';
import pregnancyTexts from './pregnancy.ar.json';

function textsOf(...edition: Parameters<typeof speak>) {
  speak(...edition);
  return stringTable();
}

test.each(['ar', 'en'] as const)(
  'the texts in "%s" carry the deployment\'s values and the medical figures',
  (language) => {
    const all = Object.values(textsOf(language)).join();
    for (const value of [deployment.supportEmail, ...Object.values(medicalFigures)])
      expect(all).toContain(value);
    expect(all).not.toContain('{{');
    expect(/[\u0600-\u06FF]/.test(textsOf(language).close ?? '')).toBe(language === 'ar');
  },
);

test('the pregnancy edition has its own texts over the main ones, but for those that it shows under another key', () => {
  const main = textsOf('ar');
  const texts = textsOf('ar', 'pregnancy');
  const own: Record<string, string> = pregnancyTexts;
  const aliases = aliasTable();
  // The order of precedence: the edition's own text, then nothing for an aliased key, then the
  // main text.
  const expected = (key: string) => own[key] ?? (key in aliases ? undefined : main[key]);
  // The raw file still has its {{ marks where the table has values, so those texts can't be
  // compared.
  const keys = Object.keys({ ...main, ...own }).filter((key) => !own[key]?.includes('{{'));
  expect(keys.filter((key) => texts[key] !== expected(key))).toEqual([]);
  // Without such a key the rule for aliases would pass untested.
  expect(keys.some((key) => key in aliases && key in main)).toBe(true);
});

test('the pregnancy edition has no English', () => {
  expect(textsOf('en', 'pregnancy')).toEqual({});
});
