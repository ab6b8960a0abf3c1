import { t } from '#/core/text/translate';
import type { FieldRule } from '#/ui/fields/fieldRules';

/** Blanks alone don't fill a required field. */
export const notBlank = (): FieldRule => ({ regex: /\S/, msg: t('requiredField') });

/** A field that takes no more would cut off the end of what was dictated or pasted. */
export const notLonger = (most: number): FieldRule => ({
  regex: new RegExp(`^[^]{0,${most}}$`),
  msg: t('questionTooLong'),
});

/** What is longer was pasted by mistake. */
export const MOST_KEPT = 5000;
