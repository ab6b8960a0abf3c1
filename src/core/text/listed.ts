import { isRTL } from '#/platform/language';

/** Several names in one line. */
export const listed = (names: string[]): string => names.join(isRTL() ? '، ' : ', ');
