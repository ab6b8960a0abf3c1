import { areComparable, prescribedQuantity } from '#/core/medicine/course';
import { isInItsPart } from '#/core/medicine/doses';
import { isForNeed, scheduleOf } from '#/core/medicine/frequency';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { html2Plain } from '#/core/utils/html';

export const plain = (name?: string | null): string => html2Plain(name).toLowerCase();

/** "Paracetamol" of "Paracetamol 500 mg". */
export const substanceOf = ({ fdaDrug }: PrescribedDrug) =>
  plain(fdaDrug?.generic_name).replace(/\s\d.*/, '');

/** By what stands on the box, and what it contains: "Glucorid XR (Metformin)". */
export function prescribedName({ fdaDrug }: PrescribedDrug): string {
  const { trade_name: brand, generic_name: substance } = fdaDrug ?? {};
  return brand && substance ? `${brand} (${substance})` : brand || substance || '';
}

/** Two entries: of a dose that is lessened step by step, or of one that differs in the evening. */
export const isOfSame = (one: PrescribedDrug, other: PrescribedDrug): boolean =>
  prescribedName(one) === prescribedName(other);

/** The doses of a day are as many and as large as the doctor has said, and at such hours, as far as they can be compared. */
export function fits({ frequency, drugReminderTimes }: DrugReminder, drug: PrescribedDrug): boolean {
  const doses = drugReminderTimes ?? [];
  const schedule = scheduleOf(drug.frequency);
  // "Three times weekly" is no pace that an alarm can have, and so another one.
  const isAsOften = schedule
    ? schedule.frequency === frequency && schedule.doses === doses.length
    : !drug.frequency || isForNeed(drug);
  const prescribed = prescribedQuantity(drug);
  // An alarm for half a tablet in the evening is not what "850 mg twice daily" means, however much a tablet holds.
  const expected = prescribed ? [prescribed, String(doses[0]?.quantity)] : [];
  return (
    isAsOften &&
    doses.every((dose) => isInItsPart(drug.frequency, dose)) &&
    doses.every(({ quantity }) => !expected.some((one) => isOtherQuantity(String(quantity), one)))
  );
}

function isOtherQuantity(one: string, other: string): boolean {
  const [[amount], [otherAmount]] = [one.split(' '), other.split(' ')];
  return areComparable(one, other) && Number(amount) !== Number(otherAmount) && amount !== otherAmount;
}
