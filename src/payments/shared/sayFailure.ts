import { type TextKey, t, textFor } from '#/core/text/translate';

/** The card processor's words as the key of our text for them. */
export const textKeyOf = (words: string): string => words.replace(/[ -]/g, '_').toLowerCase();

/** Why a payment has failed: our text for it, or the server's sentence. The processor learns new words, which are neither. */
export function sayFailure(reason = '', otherwise: TextKey): string {
  const sentence = /\s/.test(reason) ? reason : t(otherwise);
  return textFor(reason, textFor(textKeyOf(reason), sentence));
}
