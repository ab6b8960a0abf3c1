import { isRTL } from '#/platform/language';

/** The name of a place, a specialty, a city or a country in the language of the app. */
export const nameOf = (record?: { name_ar?: string; name_en?: string } | null): string =>
  (isRTL() ? record?.name_ar : record?.name_en) ?? '';
