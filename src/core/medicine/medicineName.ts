import type { DrugReminder } from '#/core/records/reminders';
import { localName } from '#/core/text/localName';

/** A brand goes by the app's language. Who renames an alarm leaves its old brand on the server. */
export const medicineName = ({ drugCommercial: brand, name }: DrugReminder): string =>
  !name || name === brand?.name_ar || name === brand?.name_en ? localName(brand) : name;
