import type { DrugReminder } from '#/core/records/reminders';
import { localName } from '#/core/text/localName';

/** In the app's language, as the health record has it. What somebody typed stays as it is. */
export const medicineName = ({ drugCommercial: brand, name }: DrugReminder): string =>
  localName(brand) || name || brand?.name_ar || brand?.name_en || '';
