import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { shortName } from '#/phr/shared/shortName';
import { askWhich } from '#/ui/overlays/askFirst';

/**
 * Who takes a medicine that somebody has typed on the page of this person, who was mostly chosen beforehand: its alarm rings
 * by that name, and doctors go by it. Nothing when nobody said.
 */
export async function askTaker(phrId?: PhrId): Promise<PhrId | undefined> {
  const person = personOf(phrId);
  const others = wholeFamily().filter((one) => one.phr_id !== person?.phr_id);
  if (!person || others.length === 0) return phrId;
  return askWhich(
    t('whoTakesMedicine'),
    [person, ...others].map((one) => [shortName(one) ?? '', one.phr_id]),
  );
}
