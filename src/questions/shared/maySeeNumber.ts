import { t } from '#/core/text/translate';
import { arabicNum } from '#/core/utils/numbers';
import { askWhether } from '#/ui/overlays/askFirst';

/** With blanks or hyphens inside only one that begins like a phone number: dates and readings have them too. */
const PHONE_NUMBER = /\d{8}|(\+|(?<!\d)0)([ -]?\d){8}/;

/** Asks whoever writes a phone number where everybody reads it: many expect a doctor to call. */
export async function maySeeNumber(...texts: string[]): Promise<boolean> {
  if (!texts.some((text) => PHONE_NUMBER.test(arabicNum(text)))) return true;
  const changes = await askWhether({
    title: t('numberSeenByAll'),
    body: t('noDoctorCallsIt'),
    yes: t('change'),
    no: t('send'),
  });
  return changes === false;
}
