import { Constants } from '#/core/settings/constants';
import type { TextKey } from '#/core/text/translate';
import { arabicNum } from './numbers';

const LENGTH = 10;

/**
 * The key of the text that says what is wrong with a Saudi identity or residence number, or nothing. It may be left
 * out, and without a nationality only its length can be told.
 */
export function saudiIdProblem(id: string, nationality?: { iso2: string } | null): TextKey | undefined {
  // People type it with the digits of their keyboard. Send it with `arabicNum` too.
  const number = arabicNum(id);
  if (number === '' || Constants.COUNTRY_CODE !== 'SA') return undefined;
  if (number.length !== LENGTH) return 'edit_profile_error_nationality_id_length';
  if (!nationality) return undefined;
  if (nationality.iso2 === 'SA') {
    return number.startsWith('1') ? undefined : 'edit_profile_error_nationality_id_sa';
  }
  return /^[234]/.test(number) ? undefined : 'edit_profile_error_nationality_id_non_sa';
}
