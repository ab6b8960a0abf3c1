import { t } from '#/core/text/translate';
import { convertToEnglishNum } from '#/core/utils/numbers';

/** A pattern that the text has to match somewhere, and what the user reads when it does not. */
export type FieldRule = { regex: string | RegExp; msg: string };

/** What is wrong with a field's text, or nothing. Arabic digits count as the digits that the rules name. */
export function problemOf(text: string, mandatory: boolean, rules: readonly FieldRule[]): string | null {
  const tested = convertToEnglishNum(text);
  if (mandatory && tested === '') return t('requiredField');
  return rules.find(({ regex }) => tested.search(regex) < 0)?.msg ?? null;
}
