import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

export function QVRecommendationFollowUpCTA(_props: { consultationDetails: Consultation }) {
  pending('QVRecommendationFollowUpCTA');
  return null;
}
