import { isRTL } from '#/platform/language';

type Named = { name_ar?: string | null; name_en?: string | null };

/** A record's name in the app's language, and in the other rather than none. */
export function localName(record?: Named | null): string {
  const { name_ar, name_en } = record ?? {};
  return (isRTL() ? name_ar || name_en : name_en || name_ar) ?? '';
}
