import { isTooYoungForTablets } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { ageOfChild } from '#/phr/shared/age';
import { isWife } from '#/phr/shared/relations';
import { shortName } from '#/phr/shared/shortName';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { askWhich } from '#/ui/overlays/askFirst';
import type { DrugEntry } from './drugEntry';

const TABLETS = /حب(ة|ه|ات|وب|تان|تين)|قرص|[أا]قراص|كبسول|tablet|\btabs?\b|pill|capsule/i;

/**
 * Who takes a medicine that somebody has typed on the page of this person. A mother may set the alarm of her own tablets where
 * her newborn was chosen beforehand, and its father would give them. Nothing when nobody said.
 */
export async function askTaker({ times }: DrugEntry, phrId?: PhrId): Promise<PhrId | undefined> {
  const child = personOf(phrId);
  const isOfTablets = times.some(({ quantity }) => TABLETS.test(quantity));
  if (!child || !isOfTablets || !isTooYoungForTablets(phrId)) return phrId;
  const parents = [ownPerson() ?? [], wholeFamily().filter(isWife)].flat();
  return askWhich(
    t('whoTakesTablets'),
    [...parents, child].map((one) => [shortName(one) ?? '', one.phr_id]),
    [shortName(child), ageOfChild(child)].filter(Boolean).join('\n'),
  );
}
