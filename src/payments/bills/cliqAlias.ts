/** Whose account pays: each type is also the key of its name. */
export const ALIAS_TYPES = ['cliqNickName', 'typePhone'] as const;
export type AliasType = (typeof ALIAS_TYPES)[number];

const JORDANIAN_MOBILE = /^009627[789]/;
const SHORTEST = 4;

export type AliasFault = 'noJordanianMobile' | 'tooShort';

/** Apart from its digits, an alias counts exactly as it was typed. */
export function faultOfAlias(type: AliasType, alias: string): AliasFault | undefined {
  if (type === 'typePhone' && !JORDANIAN_MOBILE.test(alias)) return 'noJordanianMobile';
  return alias.length < SHORTEST ? 'tooShort' : undefined;
}
