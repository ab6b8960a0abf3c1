import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { dayOf } from '#/core/utils/days';
import { isChild } from '#/phr/shared/relations';
import { askWhether } from '#/ui/overlays/askFirst';
import { endPregnancy } from '../outcome/endPregnancy';
import { EARLIEST_BIRTH_WEEKS } from './weeks';

/** Whether a child is the one that was expected. */
export function isBornOf(pregnancy: Pregnancy | null | undefined, child: PhrPerson): boolean {
  const lastPeriod = dayOf(pregnancy?.date_of_last_period_first_day);
  return isChild(child) && dayOf(child.date_of_birth).diff(lastPeriod, 'week') >= EARLIEST_BIRTH_WEEKS;
}

/** For a child who was just added in any other way than by telling the birth: the weeks would count on. */
export async function askAboutBirth(child: PhrPerson): Promise<void> {
  if (!isBornOf(Constants.store?.getState().pregnancy, child)) return;
  const title = t('wasThisTheBirth', child.name || child.first_name);
  if (await askWhether({ title })) await endPregnancy('Birth', child.delivery_method, child.date_of_birth);
}
