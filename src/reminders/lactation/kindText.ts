import type { KindOfMilk } from '#/core/records/reminders';
import { t } from '#/core/text/translate';

export const kindText = (kind?: KindOfMilk): string =>
  t(kind === 'bottle feeding' ? 'bottle_feeding' : 'normal_lactation');
