import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { endPregnancy } from '../outcome/endPregnancy';
import { isBornOf } from './isPregnant';

export const waysOfBirth = (): [label: string, way: string][] => [
  [t('delivery_method_normal'), 'normal'],
  [t('delivery_method_caesarean'), 'caesarean'],
];

/**
 * Asks whether a child was the one expected, and answers how it was born. Only its mother knows: a nephew of the same age
 * may be in her record too.
 */
export async function askWhetherBorn(child: PhrPerson): Promise<string | undefined> {
  const title = t('wasThisTheBirth', child.name || child.first_name);
  const { delivery_method: known } = child;
  if (known) return (await askWhether({ title })) ? known : undefined;
  return askWhich<string | undefined>(title, [...waysOfBirth(), [t('no'), undefined]]);
}

/** For a child who was just added in any other way than by telling the birth: the weeks would count on. */
export async function askAboutBirth(child: PhrPerson): Promise<void> {
  if (!isBornOf(Constants.store?.getState().pregnancy, child)) return;
  const way = await askWhetherBorn(child);
  if (way) await endPregnancy('Birth', way, child.date_of_birth);
}
