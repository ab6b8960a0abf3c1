import { consultationInfo, getDrugsReminder } from '#/core/endpoints';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';

/** What a doctor prescribed, and for whom, beside the reminders that the family has already. */
export async function readPrescription(consultationId: number | string) {
  const [consultation, reminders] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getDrugsReminder({ expand: 'drugCommercial,drugReminderTimes', 'per-page': 50 }),
  ]);
  // Without the reminders a drug could get a second one, and be taken twice.
  if (consultation.code !== 200) return asFailure(consultation);
  if (reminders.code !== 200) return asFailure(reminders);
  const { recommendationInfo, phr_id } = consultation.data ?? {};
  const data = {
    entries: recommendationInfo?.fda_drugs?.tags ?? [],
    patientId: phr_id,
    reminders: reminders.data ?? [],
  };
  return { code: 200, data };
}

/**
 * The reminder that a patient has of a prescribed drug and that has not ended. Whoever added it by hand may have named
 * the substance or one of its brands.
 */
export function standingReminder(reminders: DrugReminder[], brands: PrescribedDrug[], patientId?: PhrId) {
  const names = brands.flatMap(({ fdaDrug }) => [fdaDrug?.generic_name, fdaDrug?.trade_name]).filter(Boolean);
  return reminders.find(
    ({ phr_id, name, drugCommercial, end_date }) =>
      isSameId(phr_id, patientId) &&
      [name, drugCommercial?.name_en].some((one) => names.includes(one ?? '')) &&
      (!end_date || end_date >= isoDay(today())),
  );
}
