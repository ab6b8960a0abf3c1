/**
 * Marks of direction come along with what is copied out of an Arabic text, and nobody could see what is wrong with an
 * address or a number that holds one.
 */
export const visibleText = (text: string): string =>
  text.replace(/[\u00AD\u061C\u200B-\u200F\u202A-\u202E\u2060-\u2069\uFEFF]/g, '');
