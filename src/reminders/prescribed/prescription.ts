import { consultationInfo, getAllDrugReminders, getDrugInfo } from '#/core/endpoints';
import { areComparable, prescribedQuantity } from '#/core/medicine/course';
import { areApart, isInItsPart } from '#/core/medicine/doses';
import { daysBetween, isForNeed, scheduleOf } from '#/core/medicine/frequency';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { DAYS_OF_A_BOX } from '#/core/settings/medicalFigures';
import { isSameName } from '#/core/text/matchesTyped';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { html2Plain } from '#/core/utils/html';
import { ringing } from '../readReminders';
import { findBrand, findSubstance } from '../shared/findBrand';
import { isAlike, isSameMedicine, partsOf } from '../shared/sameMedicine';

/** A reminder of a running course, with what is known of its medicine in English, as doctors prescribe it. */
type KnownReminder = { reminder: DrugReminder; brand?: string; substance?: string };

/** What a doctor prescribed, and for whom, beside the reminders that this patient has already. */
export async function readPrescription(consultationId: number | string, patient?: PhrId) {
  const [consultation, reminders] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getAllDrugReminders(),
  ]);
  // Without the reminders a drug could get a second one, and be taken twice.
  if (consultation.code !== 200 || !consultation.data) return asFailure(consultation);
  if (reminders.code !== 200) return asFailure(reminders);
  const patientId = patient || consultation.data.phr_id || undefined;
  const data = {
    consultation: consultation.data,
    entries: consultation.data.recommendationInfo?.fda_drugs?.tags ?? [],
    patientId,
    reminders: await Promise.all(ringing(reminders.data, patientId).map(withDrug)),
  };
  return { code: 200, data };
}

/** Most reminders are named in Arabic, and none says which substance the brand contains. */
async function withDrug(reminder: DrugReminder): Promise<KnownReminder> {
  const name = reminder.drugCommercial?.name_en || reminder.name;
  if (!name) return { reminder };
  const brand = await findBrand(name);
  const drug = brand?.drug ? (await getDrugInfo({ id: brand.drug.id })).data : await findSubstance(name);
  return { reminder, brand: plain(brand?.name_en), substance: plain(drug?.name_en) };
}

const plain = (name?: string | null): string => html2Plain(name).toLowerCase();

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

/** The entries of one medicine that an alarm is for: it may ring for the dose of the morning and for another in the evening. */
export const heldTogether = (
  entry: PrescribedDrug,
  entries: PrescribedDrug[],
  { drugReminderTimes }: DrugReminder,
): PrescribedDrug[] =>
  entries.filter(
    (one) =>
      one === entry ||
      (isOfSame(one, entry) &&
        one.duration === entry.duration &&
        areApart(one.frequency, entry.frequency) &&
        drugReminderTimes?.some((dose) => isInItsPart(one.frequency, dose))),
  );

/** What the patient's reminders have to do with a prescribed drug. */
type Standing = {
  /** Some medicines have an alarm for each weekday. */
  reminders: [DrugReminder, ...DrugReminder[]];
  /** It is for this drug, and as prescribed; for this drug, and otherwise; or for another with the same substance. */
  is: 'same' | 'changed' | 'alike';
  /** One tablet rings, and 10 mg are prescribed: nobody knows whether that is the same. */
  isInOtherUnit?: boolean;
};

export function standingOf(
  entry: PrescribedDrug,
  entries: PrescribedDrug[],
  reminders: KnownReminder[],
  prescribedAt?: number,
): Standing | undefined {
  /** A renewed prescription goes on after the alarm of the last one, and a shortened course ends before it. */
  const lastsFor = ({ end_date, frequency }: DrugReminder, { duration }: PrescribedDrug) => {
    const days = Number(duration);
    if (!days) return true;
    // Set for this very course, it was so today at the latest.
    const latest = today().add(days + (daysBetween(frequency) ?? days), 'day');
    const isLonger = !end_date || isoDay(end_date) > isoDay(latest);
    if (isLonger) return days >= DAYS_OF_A_BOX;
    return isoDay(end_date) >= isoDay(dayOf(prescribedAt).add(days - 1, 'day'));
  };
  const isFor = ({ reminder, brand }: KnownReminder, drug: PrescribedDrug) => {
    const { trade_name, generic_name } = drug.fdaDrug ?? {};
    const name = prescribedName(drug);
    const [its, prescribed] = [reminder.name ?? '', name].map((each) => partsOf(each).strength);
    if (its && prescribed && its !== prescribed) return false;
    const hasOtherStrength = entries.some(
      (one) => one.fdaDrug?.trade_name === trade_name && prescribedName(one) !== name,
    );
    // The brand alone doesn't tell for which of them the alarm rings.
    if (trade_name && hasOtherStrength) return isSameName(reminder.name, name);
    // A reminder that is named after the substance can be of any brand of it.
    const isOnlyOne = entries.filter((one) => substanceOf(one) === substanceOf(drug)).length === 1;
    const names = [name, trade_name, isOnlyOne ? generic_name : undefined];
    return isSameMedicine({ names: [reminder.name, brand] }, { names });
  };
  const parts = entries.filter((one) => isOfSame(one, entry));
  /** One alarm may hold the doses of several entries, each at its hour. */
  const ofItsPart = (reminder: DrugReminder): DrugReminder => {
    const doses = reminder.drugReminderTimes ?? [];
    const own = doses.filter((dose) => isInItsPart(entry.frequency, dose));
    const isWhole = doses.every((dose) => parts.some(({ frequency }) => isInItsPart(frequency, dose)));
    return isWhole && own.length > 0 ? { ...reminder, drugReminderTimes: own } : reminder;
  };
  const fitting = reminders.filter(
    (one) => isFor(one, entry) && fits(ofItsPart(one.reminder), entry) && lastsFor(one.reminder, entry),
  );
  // The same can be prescribed for the morning and once more for the evening: each has an alarm of its own.
  const former = entries
    .slice(0, entries.indexOf(entry))
    .filter((one) => isOfSame(one, entry) && fitting.some(({ reminder }) => fits(reminder, one)));
  const own = fitting[former.length];
  const isInOtherUnit = own && hasOtherUnit(own.reminder, entry);
  if (own) return { reminders: [own.reminder], is: isInOtherUnit ? 'changed' : 'same', isInOtherUnit };

  // The doctor may have prescribed two brands or strengths of one substance on purpose.
  const others = entries.filter((one) => one !== entry);
  const free = reminders.filter(
    (one) => !others.some((drug) => isFor(one, drug) && fits(one.reminder, drug)),
  );
  /** Of an alarm for the morning and one for the evening, each entry means its own. */
  const nearest = (alarms: KnownReminder[]) => {
    const own = alarms.filter(({ reminder }) =>
      reminder.drugReminderTimes?.some((dose) => isInItsPart(entry.frequency, dose)),
    );
    return (own.length > 0 ? own : alarms).map(({ reminder }) => reminder);
  };
  const [changed, ...more] = nearest(free.filter((one) => isFor(one, entry)));
  if (changed) return { reminders: [changed, ...more], is: 'changed' };

  const substance = substanceOf(entry);
  const [alike] = nearest(
    free.filter(
      ({ reminder, brand, substance: known }) =>
        isAlike({ names: [reminder.name, brand] }, { names: [entry.fdaDrug?.trade_name] }) ||
        (substance && (plain(reminder.name).includes(substance) || (known && substance.includes(known)))),
    ),
  );
  return alike && { reminders: [alike], is: 'alike' };
}

/** The doses of a day are as many and as large as the doctor has said, and at such hours, as far as they can be compared. */
export function fits({ frequency, drugReminderTimes }: DrugReminder, entry: PrescribedDrug): boolean {
  const doses = drugReminderTimes ?? [];
  const schedule = scheduleOf(entry.frequency);
  // "Three times weekly" is no pace that an alarm can have, and so another one.
  const isAsOften = schedule
    ? schedule.frequency === frequency && schedule.doses === doses.length
    : !entry.frequency || isForNeed(entry);
  const prescribed = prescribedQuantity(entry);
  // An alarm for half a tablet in the evening is not what "850 mg twice daily" means, however much a tablet holds.
  const expected = prescribed ? [prescribed, String(doses[0]?.quantity)] : [];
  return (
    isAsOften &&
    doses.every((dose) => isInItsPart(entry.frequency, dose)) &&
    doses.every(({ quantity }) => !expected.some((one) => isOtherQuantity(String(quantity), one)))
  );
}

function hasOtherUnit({ drugReminderTimes }: DrugReminder, entry: PrescribedDrug): boolean {
  const prescribed = prescribedQuantity(entry);
  return Boolean(
    prescribed && drugReminderTimes?.some(({ quantity }) => !areComparable(String(quantity), prescribed)),
  );
}

function isOtherQuantity(one: string, other: string): boolean {
  const [[amount], [otherAmount]] = [one.split(' '), other.split(' ')];
  return areComparable(one, other) && Number(amount) !== Number(otherAmount) && amount !== otherAmount;
}
