import { patientIdOf } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { hideBanner } from './banners/hideBanner';

/** Leads to the reminders of what was prescribed. Who has been there needs no offer of them on the home. */
export function remindOfDrugs(record: Consultation): void {
  const { consultation_id } = record;
  navigate('QVPhrRecommendationDrug', { consultationId: consultation_id, phr_id: patientIdOf(record) });
  hideBanner(consultation_id, 'Drugs');
}
