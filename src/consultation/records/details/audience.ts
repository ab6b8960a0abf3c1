import { wasHeldInSaudiArabia } from '#/consultation/records/saudi';
import type { Consultation } from '#/core/records/consultations';
import { isPregnancyApp } from '#/core/settings/edition';

const DIABETES = 20699;

const ageOf = ({ phr }: Consultation) => Number.parseInt(String(phr?.age), 10) || 0;

/** The ad that goes with a recommendation. None while the service could not tell what the question is about. */
export function adOf(record: Consultation) {
  const { info, qvo_consultation_category_id } = record;
  const [specialty] = info?.predictedSpecialties ?? [];
  const [code] = info?.predictedIcd10s ?? [];
  if (!specialty || !code) return undefined;
  return {
    zone_name: zoneOf(record),
    params: { specialty_id: specialty.specialty_id, icd_10_id: code.icd_10_id, qvo_consultation_category_id },
  };
}

function zoneOf(record: Consultation): string {
  const { info, phr } = record;
  if (ageOf(record) > 50) return 'App_age_50_recommendation';
  if (Number(info?.phr?.pregnant)) return 'App_pregnancy_recommendation';
  if (phr?.phrDiseases?.some(({ term_id }) => Number(term_id) === DIABETES))
    return 'App_diabetic_recommendation';
  return info?.phr?.smoker === 'yes' ? 'App_smoker_recommendation' : 'web_sponsored_recommendation';
}

/** Whether to invite the patient to that edition. */
export function suitsPregnancyEdition(record: Consultation): boolean {
  const isWoman = record.info?.patient?.phr?.gender === 'female' && ageOf(record) >= 16;
  return isWoman && !wasHeldInSaudiArabia(record) && !isPregnancyApp();
}
