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

/** Tablets and injections, such as a mother's after a caesarean. */
const OF_GROWN =
  /حب(ة|ه|ات|وب|تان|تين)|قرص|[أا]قراص|كبسول|[أإا]بر[ةه]|حقن|وحد(ة|ه|ات)|tablet|\btabs?\b|pill|capsule|inject|\bunits?\b/i;

/**
 * Who takes a medicine that somebody has typed on the page of this person. A mother may set the alarm of her own where her
 * newborn was chosen beforehand, and its father would give it. Nothing when nobody said.
 */
export async function askTaker({ times }: DrugEntry, phrId?: PhrId): Promise<PhrId | undefined> {
  const child = personOf(phrId);
  const isOfGrown = times.some(({ quantity }) => OF_GROWN.test(quantity));
  if (!child || !isOfGrown || !isTooYoungForTablets(phrId)) return phrId;
  const parents = [ownPerson() ?? [], wholeFamily().filter(isWife)].flat();
  return askWhich(
    t('whoTakesMedicine'),
    [...parents, child].map((one) => [shortName(one) ?? '', one.phr_id]),
    [shortName(child), ageOfChild(child)].filter(Boolean).join('\n'),
  );
}
