import { consultationInfo, getAllDrugReminders } from '#/core/endpoints';
import { mayTellAmount } from '#/core/medicine/byDay';
import { type Course, courseOfPrescription, isSurelyOver } from '#/core/medicine/course';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { ringing } from '../readReminders';
import { withBrand } from '../shared/findBrand';
import { isSameMedicine, remindedMedicine } from '../shared/sameMedicine';
import { isOfSubstance, prescribedName } from './prescribedDrug';
import { prescribedAnew, readRecommended, sayPrescription } from './recommended';

/** A prescription can name a drug twice, so that each goes by its place. */
export type PrescribedEntry = {
  place: number;
  drug: PrescribedDrug;
  course: Course;
  /** Those that have its name. Others may be for it, too: only the patient knows. */
  reminders: DrugReminder[];
  /** Why nobody should go by it any more. */
  past?: { title: string; body: string };
};

/** What a doctor prescribed, and for whom, beside the reminders that this patient has already. */
export async function readPrescription(consultationId: number | string, patient?: PhrId) {
  const [consultation, all] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getAllDrugReminders(),
  ]);
  // Without the reminders a drug could get a second one, and be taken twice.
  if (consultation.code !== 200 || !consultation.data) return asFailure(consultation);
  if (all.code !== 200) return asFailure(all);
  const { data } = consultation;
  const patientId = patient || data.phr_id || undefined;
  const reminders = ringing(all.data, patientId);
  const { data: recommended = [] } = await readRecommended(patientId);
  const medicines = await Promise.all(reminders.map((one) => withBrand(remindedMedicine(one))));
  const drugs = data.recommendationInfo?.fda_drugs?.tags ?? [];
  const entries = drugs.map((drug, place): PrescribedEntry => {
    // No step is over before all may be.
    const courses = drugs
      .filter((one) => isOfSubstance(one, drug))
      .map((one) => courseOfPrescription(one, data));
    const medicine = { names: [prescribedName(drug)] };
    return {
      ...{ place, drug, course: courseOfPrescription(drug, data), past: pastOf(drug, courses, recommended) },
      reminders: reminders.filter((_, index) => isSameMedicine(medicines[index] ?? { names: [] }, medicine)),
    };
  });
  return { code: 200, data: { patientId, entries, reminders } };
}

function pastOf(drug: PrescribedDrug, courses: Course[], recommended: Consultation[]) {
  const newer = prescribedAnew(drug, courses[0]?.prescribedAt, recommended);
  if (newer[0]) {
    const title = t('newerPrescription', formatDate(newer[0].course.prescribedAt, 'D MMMM YYYY'));
    return { title, body: sayPrescription(newer).join('\n') };
  }
  // "Then one tablet" goes on after those days.
  const goesOn = courses.some(({ instructions }) => mayTellAmount(instructions));
  return isSurelyOver(courses) && !goesOn
    ? { title: t('courseIsOver'), body: t('askBeforeTakingAgain') }
    : undefined;
}
