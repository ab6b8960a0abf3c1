import { isRTL } from '#/platform/language';
import { type TextKey, t } from './translate';

/**
 * The text of such a key holds the forms of a noun: in Arabic for one, for two, for 3 to 10, for 11 to 99 and for any
 * other number, in English for one and for any other.
 */
export type Noun = Extract<TextKey, `${string}Counted`>;

/** The place of the form that Arabic asks for beside a number. Its last two digits decide. */
export function arabicForm(count: number): 0 | 1 | 2 | 3 | 4 {
  if (count === 1) return 0;
  if (count === 2) return 1;
  const rest = count % 100;
  if (rest >= 3 && rest <= 10) return 2;
  return rest > 10 ? 3 : 4;
}

/** "5 products". One and two are words in Arabic, and two has an ending of its own after a preposition. */
export function counted(noun: Noun, count: number | string, isAfterPreposition = false): string {
  const forms = t(noun).split(' | ');
  const number = Number(count);
  if (!isRTL()) return `${count} ${forms[number === 1 ? 0 : 1]}`;
  const form = forms[arabicForm(number)] ?? '';
  if (number === 1) return form;
  if (number === 2) return isAfterPreposition ? form.replace(/ان$/, 'ين') : form;
  return `${count} ${form}`;
}
