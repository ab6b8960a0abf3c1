import type { KindOfMilk } from '#/core/records/reminders';
import { t } from '#/core/text/translate';

/** Who reads little would take a pill beside a feeding for a medicine. */
export const kindIcon = (kind?: KindOfMilk) =>
  kind === 'bottle feeding' ? 'ic_milk_bottleNewTwo' : 'ic_mom_milk';

export const kindText = (kind?: KindOfMilk): string =>
  t(kind === 'bottle feeding' ? 'bottle_feeding' : 'normal_lactation');
