import {
  consultationInfo,
  getAllDrugReminders,
  getDrugInfo,
  getDrugsCommericalSearch,
} from '#/core/endpoints';
import { hasEnded, isPiece, prescribedQuantity } from '#/core/medicine/course';
import { scheduleOf } from '#/core/medicine/frequency';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { html2Plain } from '#/core/utils/html';
import { isSameId } from '#/core/utils/ids';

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
  const running = (reminders.data ?? []).filter(
    ({ phr_id, end_date }) => isSameId(phr_id, patientId) && !hasEnded(end_date),
  );
  const data = {
    consultation: consultation.data,
    entries: consultation.data.recommendationInfo?.fda_drugs?.tags ?? [],
    patientId,
    reminders: await Promise.all(running.map(withDrug)),
  };
  return { code: 200, data };
}

/** Most reminders are named in Arabic, and none says which substance the brand contains. */
async function withDrug(reminder: DrugReminder): Promise<KnownReminder> {
  const name = reminder.drugCommercial?.name_en || reminder.name;
  if (!name) return { reminder };
  const { data } = await getDrugsCommericalSearch({ q: name, page: 1, 'per-page': 10, elastic: true });
  const brand = data?.find(({ name_ar, name_en }) =>
    [name_ar, name_en].some((one) => plain(one) === plain(name)),
  );
  const drug = brand?.drug && (await getDrugInfo({ id: brand.drug.id })).data;
  return { reminder, brand: plain(brand?.name_en), substance: plain(drug?.name_en) };
}

const plain = (name?: string | null): string => html2Plain(name).toLowerCase();

/** "Paracetamol" of "Paracetamol 500 mg". */
const substanceOf = ({ fdaDrug }: PrescribedDrug) => plain(fdaDrug?.generic_name).replace(/\s\d.*/, '');

/** By what stands on the box, and what it contains: "Glucorid XR (Metformin)". */
export function prescribedName({ fdaDrug }: PrescribedDrug): string {
  const { trade_name: brand, generic_name: substance } = fdaDrug ?? {};
  return brand && substance ? `${brand} (${substance})` : brand || substance || '';
}

/** What the patient's reminders have to do with a prescribed drug. */
type Standing = {
  reminder: DrugReminder;
  /** It is for this drug, and as prescribed; for this drug, and otherwise; or for another with the same substance. */
  is: 'same' | 'changed' | 'alike';
};

export function standingOf(
  entry: PrescribedDrug,
  entries: PrescribedDrug[],
  reminders: KnownReminder[],
): Standing | undefined {
  const isFor = ({ reminder, brand }: KnownReminder, drug: PrescribedDrug) => {
    const { trade_name, generic_name } = drug.fdaDrug ?? {};
    // A reminder that is named after the substance can be of any brand of it.
    const isOnlyOne = entries.filter((one) => substanceOf(one) === substanceOf(drug)).length === 1;
    const names = [prescribedName(drug), trade_name, isOnlyOne && generic_name].map((name) =>
      plain(name || ''),
    );
    return [plain(reminder.name), brand].some((name) => name && names.includes(name));
  };
  const fitting = reminders.find((one) => isFor(one, entry) && fits(one.reminder, entry));
  if (fitting) return { reminder: fitting.reminder, is: 'same' };

  // The doctor may have prescribed two brands or strengths of one substance on purpose.
  const others = entries.filter((one) => one !== entry);
  const free = reminders.filter(
    (one) => !others.some((drug) => isFor(one, drug) && fits(one.reminder, drug)),
  );
  const changed = free.find((one) => isFor(one, entry));
  if (changed) return { reminder: changed.reminder, is: 'changed' };

  const substance = substanceOf(entry);
  const alike = free.find(
    ({ reminder, substance: known }) =>
      substance && (plain(reminder.name).includes(substance) || (known && substance.includes(known))),
  );
  return alike && { reminder: alike.reminder, is: 'alike' };
}

/** The doses of a day are as many and as large as the doctor has said, as far as they can be compared. */
function fits({ frequency, drugReminderTimes: doses = [] }: DrugReminder, entry: PrescribedDrug): boolean {
  const schedule = scheduleOf(entry.frequency);
  const isAsOften = !schedule || (schedule.frequency === frequency && schedule.doses === doses.length);
  const prescribed = prescribedQuantity(entry);
  return isAsOften && doses.every(({ quantity }) => !isOtherQuantity(String(quantity), prescribed));
}

function isOtherQuantity(one: string, other: string): boolean {
  const [[amount, unit], [otherAmount, otherUnit]] = [one.split(' '), other.split(' ')];
  const isComparable = unit === otherUnit || (isPiece(unit) && isPiece(otherUnit));
  return isComparable && Number(amount) !== Number(otherAmount) && amount !== otherAmount;
}
