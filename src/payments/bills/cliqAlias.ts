import { arabicNum } from '#/core/utils/numbers';

/** Whose account pays: each type is also the key of its name. */
export const ALIAS_TYPES = ['cliqNickName', 'typePhone'] as const;
export type AliasType = (typeof ALIAS_TYPES)[number];

const JORDANIAN_MOBILE = /^009627[789]/;
const SHORTEST = 4;

/** People write their number as they dial it, and a phone's keyboard adds a blank to a word. */
export function aliasOf(type: AliasType, typed: string): string {
  const text = arabicNum(typed);
  if (type !== 'typePhone') return text.trim();
  return text.replace(/\D/g, '').replace(/^(962|0)?(?=7\d{8}$)/, '00962');
}

export type AliasFault = 'noJordanianMobile' | 'tooShort';

export function faultOfAlias(type: AliasType, alias: string): AliasFault | undefined {
  if (type === 'typePhone' && !JORDANIAN_MOBILE.test(alias)) return 'noJordanianMobile';
  return alias.length < SHORTEST ? 'tooShort' : undefined;
}
