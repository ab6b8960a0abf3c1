import { isTooYoungForTablets } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { ageOfChild, isGrowing } from '#/phr/shared/age';
import { isWife } from '#/phr/shared/relations';
import { shortName } from '#/phr/shared/shortName';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { askWhich } from '#/ui/overlays/askFirst';
import { kindsIn } from '../shared/sameMedicine';
import type { DrugEntry } from './drugEntry';

const OF_SMALL = /مل(?!\p{L})|ملي|ملعق|ملاعق|قطر|نقط|\bml\b|spoon|drop/iu;

/**
 * Who takes a medicine that somebody has typed on the page of this person. A mother may set the alarm of her own where her
 * newborn was chosen beforehand, and that of his syrup on her own page: its father would go by it, and doctors. Nothing when
 * nobody said.
 */
export async function askTaker({ times }: DrugEntry, phrId?: PhrId): Promise<PhrId | undefined> {
  const person = personOf(phrId);
  const isSmall = isTooYoungForTablets(phrId);
  const others = isSmall
    ? [ownPerson() ?? [], wholeFamily().filter(isWife)].flat()
    : wholeFamily().filter((one) => isTooYoungForTablets(one.phr_id));
  const amounts = times.map(({ quantity }) => quantity);
  const isOfOthers = isSmall
    ? // Such as a mother's after a caesarean.
      kindsIn(amounts).some((kind) => kind === 'tablet' || kind === 'injection')
    : amounts.some((amount) => OF_SMALL.test(amount));
  // An older child takes both.
  const isEither = !isSmall && person && isGrowing(person);
  if (!person || !isOfOthers || isEither || others.length === 0) return phrId;
  return askWhich(
    t('whoTakesMedicine'),
    (isSmall ? [...others, person] : [person, ...others]).map((one) => [shortName(one) ?? '', one.phr_id]),
    isSmall ? [shortName(person), ageOfChild(person)].join('\n') : undefined,
  );
}
