/*
 * Turns a consultation's record into a banner zone and its parameters, without any state. A
 * missing record part falls back to the general zone and fewer parameters.
 */
import type { Consultation, ConsultationPatient } from '#/core/records/consultations';

const DIABETES = 20699;

/** Which banners suit the patient and the question. */
export function adZoneOf({ info = {}, qvo_consultation_category_id }: Partial<Consultation>) {
  const params = {
    specialty_id: info.predictedSpecialties?.[0]?.specialty_id,
    icd_10_id: info.predictedIcd10s?.[0]?.icd_10_id,
    qvo_consultation_category_id,
  };
  // Drops null and undefined but keeps 0.
  return {
    zoneName: zoneNameOf(info.patient ?? {}),
    params: Object.fromEntries(Object.entries(params).filter(([, value]) => value != null)),
  };
}

/**
 * The first match wins: a pregnant smoker aged '50' gets the age zone. An unknown age parses to
 * NaN, which fails the comparison.
 */
function zoneNameOf({ age, pregnant, phrDiseases, smoker }: ConsultationPatient): string {
  if (Number.parseInt(String(age), 10) >= 50) return 'App_sponsored_waiting_room_age_50';
  if (pregnant) return 'App_sponsored_waiting_room_pregnant';
  if (phrDiseases?.some(({ term_id }) => term_id === DIABETES)) return 'App_sponsored_waiting_room_diabetic';
  return smoker === 'yes' ? 'App_sponsored_waiting_room_smoker' : 'web_sponsored_waiting_room';
}
