import { amountByDay, areComparable, prescribedQuantity } from '#/core/medicine/course';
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

/** The amounts of an alarm, in the doctor's words where it tells how they change. */
export const quantitiesOf = ({ drugReminderTimes }: DrugReminder, drug: PrescribedDrug): string[] => {
  const prescribed = prescribedQuantity(drug);
  const steps = amountByDay(prescribed, drug.special_instructions);
  return (drugReminderTimes ?? []).map(({ quantity }) =>
    quantity === steps ? prescribed : String(quantity),
  );
};

/** The doses of a day are as many and as large as the doctor has said, and at such hours, as far as they can be compared. */
export function fits(reminder: DrugReminder, drug: PrescribedDrug): boolean {
  const { frequency, drugReminderTimes: doses } = reminder;
  const quantities = quantitiesOf(reminder, drug);
  const schedule = scheduleOf(drug.frequency);
  // "Three times weekly" is no pace that an alarm can have, and so another one.
  const isAsOften = schedule
    ? schedule.frequency === frequency && schedule.doses === quantities.length
    : !drug.frequency || isForNeed(drug);
  const prescribed = prescribedQuantity(drug);
  // An alarm for half a tablet in the evening is not what "850 mg twice daily" means, however much a tablet holds.
  const expected = prescribed ? [prescribed, String(quantities[0])] : [];
  return (
    isAsOften &&
    (doses ?? []).every((dose) => isInItsPart(drug.frequency, dose)) &&
    quantities.every((quantity) => !expected.some((one) => isOtherQuantity(quantity, one)))
  );
}

function isOtherQuantity(one: string, other: string): boolean {
  const [[amount], [otherAmount]] = [one.split(' '), other.split(' ')];
  return areComparable(one, other) && Number(amount) !== Number(otherAmount) && amount !== otherAmount;
}
