import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { hideBanner } from './banners/hideBanner';

/** Leads to the reminders of what was prescribed. Who has been there needs no offer of them on the home. */
export function remindOfDrugs({ consultation_id, phr_id, info }: Consultation): void {
  navigate('QVPhrRecommendationDrug', {
    consultationId: consultation_id,
    phr_id: phr_id ?? info?.phr?.phr_id,
    consultationInfo: info,
  });
  hideBanner(consultation_id, 'Drugs');
}
