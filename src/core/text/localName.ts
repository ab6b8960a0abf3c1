import { isRTL } from '#/platform/language';

/** A record's name in the app's language. */
export const localName = (record?: { name_ar?: string | null; name_en?: string | null } | null): string =>
  (isRTL() ? record?.name_ar : record?.name_en) ?? '';
