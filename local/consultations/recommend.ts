import { now } from '../clock';
import { recommendations } from '../data/recommendations';
import { momentText } from '../dates';
import type { Row } from '../query';
import type { DoctorOnDuty } from './doctor';

const CHILD_BELOW = 13;

/** The doctor writes his recommendation as he closes a consultation that took place in full. */
export function writeRecommendations(doctor: DoctorOnDuty): void {
  doctor.on('closed', (consultation) => {
    if (!consultation.call_completed) return;
    Object.assign(consultation, {
      recommended: 1,
      recommended_at: momentText(now()),
      allowExport: true,
      // A journey may have written one for him.
      recommendationInfo:
        consultation.recommendationInfo ?? recommendationFor(consultation.info.patient as Row),
    });
  });
}

function recommendationFor({ age, pregnant }: Row = {}) {
  if (pregnant) return recommendations.pregnancy;
  return typeof age === 'number' && age < CHILD_BELOW ? recommendations.child : recommendations.adult;
}
