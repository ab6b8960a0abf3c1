import type { PhrRecord } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { isSameName } from '#/core/text/matchesTyped';
import { isSameId } from '#/core/utils/ids';

/** A medicine by its brand's id, and all that it is called. */
export type Medicine = { id?: number | string | null; names: (string | null | undefined)[] };

export const recordedMedicine = ({ drug_id, drug_name, drugCommercial: brand }: PhrRecord): Medicine => ({
  id: drug_id,
  names: [drug_name, brand?.name_ar, brand?.name_en],
});

export const remindedMedicine = ({
  drug_commercial_id,
  name,
  drugCommercial: brand,
}: DrugReminder): Medicine => ({
  id: drug_commercial_id,
  names: [name, brand?.name_ar, brand?.name_en],
});

export function isSameMedicine(one: Medicine, other: Medicine): boolean {
  // The substance may stand behind the brand, and a course behind both: "Glucorid (Metformin) · Until 5 March 2026".
  const brands = ({ names }: Medicine) =>
    names.flatMap((name) => name?.replace(/^\u200F| [(·].*/g, '') || []);
  return (
    Boolean(one.id && other.id && isSameId(one.id, other.id)) ||
    brands(one).some((name) => brands(other).some((known) => isSameName(name, known)))
  );
}
