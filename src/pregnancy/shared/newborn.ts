import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { endPregnancy } from '../outcome/endPregnancy';
import { isBornOf } from './isPregnant';

export const waysOfBirth = (): [label: string, way: string][] => [
  [t('delivery_method_normal'), 'normal'],
  [t('delivery_method_caesarean'), 'caesarean'],
];

/** Whether the mother has said that a child is not the one expected. Nobody asks her again by itself. */
export const isKnownAsOther = ({ phr_id }: PhrPerson): boolean =>
  storage.getBoolean(`otherChild_${phr_id}`) === true;

/**
 * Asks whether a child was the one expected, and answers how it was born; false when it was not, and nothing when the
 * question is put away. Only its mother knows: a nephew of the same age may be in her record too.
 */
export async function askWhetherBorn(child: PhrPerson): Promise<string | false | undefined> {
  const { delivery_method: known, phr_id } = child;
  const way = await askWhich<string | false>(t('wasThisTheBirth', child.name || child.first_name), [
    ...(known ? [[t('yes'), known] satisfies [string, string]] : waysOfBirth()),
    [t('no'), false],
  ]);
  if (way === false) storage.set(`otherChild_${phr_id}`, true);
  return way;
}

/** For a child who was just added in any other way than by telling the birth: the weeks would count on. */
export async function askAboutBirth(child: PhrPerson): Promise<undefined> {
  if (!isBornOf(Constants.store?.getState().pregnancy, child)) return;
  const way = await askWhetherBorn(child);
  if (way) await endPregnancy('Birth', way, child.date_of_birth);
}
