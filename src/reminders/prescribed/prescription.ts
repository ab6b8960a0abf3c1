import { consultationInfo, getAllDrugReminders } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import { asFailure } from '#/core/service/responses';
import { isSameId } from '#/core/utils/ids';

/** What a doctor prescribed, and for whom, with the names of what this patient is reminded of already. */
export async function readPrescription(consultationId: number | string, patient?: PhrId) {
  const [consultation, reminders] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getAllDrugReminders(),
  ]);
  if (consultation.code !== 200 || !consultation.data) return asFailure(consultation);
  const patientId = patient || consultation.data.phr_id || undefined;
  const running = (reminders.data ?? []).filter(
    ({ phr_id, end_date }) => isSameId(phr_id, patientId) && !hasEnded(end_date),
  );
  const data = {
    consultation: consultation.data,
    entries: consultation.data.recommendationInfo?.fda_drugs?.tags ?? [],
    patientId,
    remindedOf: running.map(({ name }) => name),
  };
  return { code: 200, data };
}

/** By what stands on the box, and what it contains: "Glucorid XR (Metformin)". */
export function prescribedName({ fdaDrug }: PrescribedDrug): string {
  const { trade_name: brand, generic_name: substance } = fdaDrug ?? {};
  return brand && substance ? `${brand} (${substance})` : brand || substance || '';
}
