import type { Named } from '#/core/records/consultations';
import { isRTL } from '#/platform/language';

/** In the app's language, and in the other rather than not at all. */
export function nameOf({ name_ar, name_en }: Named): string {
  return (isRTL() ? name_ar || name_en : name_en || name_ar) ?? '';
}
