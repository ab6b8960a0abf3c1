import { t } from '#/core/text/translate';
import type { FieldRule } from '#/ui/fields/fieldRules';

/** Blanks alone don't fill a required field. */
export const notBlank = (): FieldRule => ({ regex: /\S/, msg: t('requiredField') });
