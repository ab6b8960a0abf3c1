import { isRTL } from '#/platform/language';

/** Several names in one line, without those that are missing. */
export const listed = (names: (string | null | undefined)[]): string =>
  names.filter(Boolean).join(isRTL() ? '، ' : ', ');
