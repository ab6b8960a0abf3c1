import type { PhrPerson } from '#/core/records/health';
import { atLogout } from '#/core/session/atLogout';
import { wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { changePerson } from '#/phr/shared/changePerson';
import { isWife } from '#/phr/shared/relations';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { tellAfterEnd } from '../outcome/afterEnd';
import { endPregnancy, type OutcomeCallback } from '../outcome/endPregnancy';
import { isBornOf, isPregnant, ownPregnancy, pregnancyOf } from './isPregnant';

export const waysOfBirth = (): [label: string, way: string][] => [
  [t('delivery_method_normal'), 'normal'],
  [t('delivery_method_caesarean'), 'caesarean'],
];

/** In this run. Who has put the question away is asked again after a later start. */
const asked = new Set<unknown>();
atLogout(() => asked.clear());

/** Whether the mother is to be asked about a child by itself: not while she answers, nor once she has said that it is another. */
export const isBirthOpen = ({ phr_id }: PhrPerson): boolean =>
  !asked.has(phr_id) && !storage.getBoolean(`otherChild_${phr_id}`);

/**
 * Asks whether a child was the one expected, and how it was born, and ends the pregnancy with that. Answers false when it was
 * another, and nothing when the question is put away. Only its parents know: a nephew of the same age may be in the record
 * too. `mother` is named where she isn't the member.
 */
export async function askWhetherBorn(
  child: PhrPerson,
  end: OutcomeCallback,
  mother?: PhrPerson,
): Promise<boolean | undefined> {
  const { delivery_method: known, phr_id } = child;
  asked.add(phr_id);
  // Whoever only read how a child was born would tell it of an older one, and end the pregnancy that runs.
  const ways = waysOfBirth().map(([label, one]): [string, string] => [`${t('yes')}: ${label}`, one]);
  const way = await askWhich<string | false>(
    t('wasThisTheBirth', child.name || child.first_name),
    [...(known ? [[t('yes'), known] satisfies [string, string]] : ways), [t('no'), false]],
    mother?.name,
  );
  if (way === false) storage.set(`otherChild_${phr_id}`, true);
  // Without a line the pregnancy runs on, and she is asked again.
  if (way && !(await end('Birth', way, child.date_of_birth))) asked.delete(phr_id);
  // Where she can correct it.
  else if (way && !known && phr_id) await changePerson(phr_id, { delivery_method: way });
  return way === undefined ? way : way !== false;
}

/**
 * For a child who was just added in any other way than by telling the birth: the weeks would count on, and the doctors would
 * still read of a pregnancy. In a husband's account it stands in his wife's record.
 */
export async function askAboutBirth(child: PhrPerson): Promise<undefined> {
  for (const wife of [undefined, ...wholeFamily().filter(isWife)]) {
    const pregnancy = wife ? pregnancyOf(wife) : ownPregnancy();
    const isExpecting = pregnancy || isPregnant(wife ?? ownPerson());
    let isEnded = false;
    const end: OutcomeCallback = async (...told) => {
      isEnded = await endPregnancy(...told, wife);
      return isEnded;
    };
    if (!isExpecting || !isBornOf(pregnancy, child) || !(await askWhetherBorn(child, end, wife))) continue;
    if (isEnded) tellAfterEnd('Birth', child.date_of_birth, wife?.phr_id);
    return;
  }
}
