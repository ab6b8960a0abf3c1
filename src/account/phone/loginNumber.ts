import { countryCode, countryInfo } from '#/core/countries/countries';
import { arabicNum } from '#/core/utils/numbers';

/** A shorter number has no dialling code yet. */
const SHORTEST_WITH_CODE = 10;

/**
 * The number by which the service knows an account, out of what the phone field holds: "962 0790000001" gives
 * "962790000001". Every digit counts, so it stays a text throughout.
 */
export async function loginNumber(fieldValue: string): Promise<string> {
  const number = arabicNum(fieldValue.replace('+', '').replace(' ', '')).replace(/^0+/, '');
  const code = countryInfo(await countryCode().catch(() => null))?.country_code;
  if (!code) return number;
  if (number.startsWith(code)) return code + number.slice(code.length).replace(/^0+/, '');
  return number.length < SHORTEST_WITH_CODE ? code + number : number;
}
