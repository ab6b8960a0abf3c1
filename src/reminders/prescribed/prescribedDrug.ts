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

/** A spray for the nose takes the place of no inhaler, though both hold one substance. */
export function isTakenOtherwise(one: PrescribedDrug, other: PrescribedDrug): boolean {
  const [way, its] = [one, other].map((drug) => drug.route_of_administration?.toLowerCase());
  return Boolean(way && its && way !== its);
}

/** Whether the amount itself says how it changes, in the doctor's words. */
export const tellsChange = (quantity: string, { special_instructions: words }: PrescribedDrug): boolean =>
  Boolean(words) && quantity.endsWith(words ?? '');

/**
 * The amounts of an alarm. Before the doctor's words on how it changes there may be the first one, as the app said it when the
 * alarm was set: "2 tablets, then one". Arabic has words for one and two.
 */
export const quantitiesOf = ({ drugReminderTimes }: DrugReminder, drug: PrescribedDrug): string[] =>
  (drugReminderTimes ?? []).map(({ quantity }) => {
    if (!tellsChange(quantity, drug)) return quantity;
    const first = quantity.slice(0, -Number(drug.special_instructions?.length));
    const [count = first && (first.includes('واحد') ? '1' : '2')] = /^\S*\d\S*/.exec(first) ?? [];
    return prescribedQuantity(drug).replace(/^\S+/, (dosage) => count || dosage);
  });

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
