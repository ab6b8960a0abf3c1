import type { PhrPerson } from '#/core/records/health';
import { wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { isWife } from '#/phr/shared/relations';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { endPregnancy } from '../outcome/endPregnancy';
import { isBornOf, isPregnant, ownPregnancy, pregnancyOf } from './isPregnant';

export const waysOfBirth = (): [label: string, way: string][] => [
  [t('delivery_method_normal'), 'normal'],
  [t('delivery_method_caesarean'), 'caesarean'],
];

/** Whether the mother has said that a child is not the one expected. Nobody asks her again by itself. */
export const isKnownAsOther = ({ phr_id }: PhrPerson): boolean =>
  storage.getBoolean(`otherChild_${phr_id}`) === true;

/**
 * Asks whether a child was the one expected, and answers how it was born; false when it was not, and nothing when the
 * question is put away. Only its parents know: a nephew of the same age may be in the record too. `mother` is named where she
 * isn't the member.
 */
export async function askWhetherBorn(
  child: PhrPerson,
  mother?: PhrPerson,
): Promise<string | false | undefined> {
  const { delivery_method: known, phr_id } = child;
  const way = await askWhich<string | false>(
    t('wasThisTheBirth', child.name || child.first_name),
    [...(known ? [[t('yes'), known] satisfies [string, string]] : waysOfBirth()), [t('no'), false]],
    mother?.name,
  );
  if (way === false) storage.set(`otherChild_${phr_id}`, true);
  return way;
}

/**
 * For a child who was just added in any other way than by telling the birth: the weeks would count on, and the doctors would
 * still read of a pregnancy. In a husband's account it stands in his wife's record.
 */
export async function askAboutBirth(child: PhrPerson): Promise<undefined> {
  for (const wife of [undefined, ...wholeFamily().filter(isWife)]) {
    const pregnancy = wife ? pregnancyOf(wife) : ownPregnancy();
    const isExpecting = pregnancy || isPregnant(wife ?? ownPerson());
    const way = isExpecting && isBornOf(pregnancy, child) && (await askWhetherBorn(child, wife));
    if (way) return void (await endPregnancy('Birth', way, child.date_of_birth, wife));
  }
}
