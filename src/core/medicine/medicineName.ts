import type { DrugReminder } from '#/core/records/reminders';
import { localName } from '#/core/text/localName';
import { isRTL } from '#/platform/language';

/** In the app's language, as the health record has it. What somebody typed stays as it is. */
export const medicineName = ({ drugCommercial: brand, name }: DrugReminder): string =>
  (isRTL() ? brand?.name_ar : brand?.name_en) || name || localName(brand);
