import { consultationInfo, getDrugsCommericalSearch, getDrugsReminder } from '#/core/endpoints';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { html2Plain } from '#/core/utils/html';
import { isSameId } from '#/core/utils/ids';

/** What a doctor prescribed, and for whom, beside the reminders that this patient has already. */
export async function readPrescription(consultationId: number | string, patient?: PhrId) {
  const [consultation, reminders] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getDrugsReminder({ expand: 'drugCommercial,drugReminderTimes', 'per-page': 50 }),
  ]);
  // Without the reminders a drug could get a second one, and be taken twice.
  if (consultation.code !== 200) return asFailure(consultation);
  if (reminders.code !== 200) return asFailure(reminders);
  const { recommendationInfo, phr_id } = consultation.data ?? {};
  const patientId = patient || phr_id || undefined;
  const own = (reminders.data ?? []).filter((reminder) => isSameId(reminder.phr_id, patientId));
  const data = {
    entries: recommendationInfo?.fda_drugs?.tags ?? [],
    patientId,
    reminders: await Promise.all(own.map(withBrand)),
  };
  return { code: 200, data };
}

/** Doctors prescribe brands by their English names, and most reminders are named in Arabic. */
async function withBrand(reminder: DrugReminder): Promise<DrugReminder> {
  const { name, drugCommercial } = reminder;
  if (!name || drugCommercial || /[a-z]/i.test(name)) return reminder;
  const { code, data } = await getDrugsCommericalSearch({ q: name, page: 1, 'per-page': 10, elastic: true });
  const brand = code === 200 && data?.find(({ name_ar }) => plain(html2Plain(name_ar)) === plain(name));
  return brand ? { ...reminder, drugCommercial: brand } : reminder;
}

const plain = (name?: string | null): string => (name ?? '').trim().toLowerCase();

/**
 * The reminder of a prescribed drug that has not ended. Whoever added it by hand may have named the substance or one of
 * its brands.
 */
export function standingReminder(reminders: DrugReminder[], brands: PrescribedDrug[]) {
  const names = brands.flatMap(({ fdaDrug }) => [fdaDrug?.generic_name, fdaDrug?.trade_name]);
  const known = names.map(plain).filter(Boolean);
  return reminders.find(
    ({ name, drugCommercial, end_date }) =>
      [name, drugCommercial?.name_en].some((one) => known.includes(plain(one))) &&
      (!end_date || end_date >= isoDay(today())),
  );
}
