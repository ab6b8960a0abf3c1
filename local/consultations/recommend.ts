import { now } from '../clock';
import { prescriptions } from '../data/prescriptions';
import { type Recommendation, recommendations } from '../data/recommendations';
import { momentText } from '../dates';
import type { Row } from '../query';
import type { DoctorOnDuty } from './doctor';

const CHILD_BELOW = 13;

/** What he prescribes to children and to adults, by a word of their question. */
const COMPLAINTS: Record<'child' | 'adult', [complaint: RegExp, Recommendation][]> = {
  child: [
    [/ربو|صفير|asthma|wheez/i, prescriptions.asthma],
    [/حلق|[أا]ذن|لوز|throat|\bear(s|ache)?\b|tonsil/i, prescriptions.throat],
  ],
  adult: [
    [/ربو|صفير|asthma|wheez/i, prescriptions.asthma],
    [/ظهر[يه]|أسفل الظهر|back ?(ache|pain)|(my|lower) back/i, prescriptions.back],
    [/مفاصل|روماتيزم|joint|arthritis/i, prescriptions.joints],
    [/[إا]نسولين|insulin/i, prescriptions.insulin],
    [/عين|\beye/i, prescriptions.eyes],
    [/حك[ةه]|فطريات|itch|fung/i, prescriptions.skin],
    [/فيتامين|vitamin/i, prescriptions.deficiency],
  ],
};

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
        consultation.recommendationInfo ??
        recommendationFor(consultation.info.questionBody, consultation.info.patient as Row),
    });
  });
}

function recommendationFor(question: unknown, { age, pregnant }: Row = {}): Recommendation {
  if (pregnant) return recommendations.pregnancy;
  const group = typeof age === 'number' && age < CHILD_BELOW ? 'child' : 'adult';
  const known = COMPLAINTS[group].find(([complaint]) => complaint.test(String(question)));
  return known?.[1] ?? recommendations[group];
}
