import { isCall } from '#/consultation/shared/consultationRecord';
import { getPhrData } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/time/days';
import { isUnanswered } from '#/phr/shared/recordLists';
import { isOwnPerson } from '#/phr/shared/relations';
import { isPregnant } from '#/pregnancy/shared/isPregnant';

/** The lists of a medical history, in the order in which they are asked. */
export const historyKinds = ['disease', 'drug', 'allergy'] as const;

export type HistoryKind = (typeof historyKinds)[number];
export type PatientQuestion = 'vitals' | 'pregnancy' | 'phone' | 'checklist' | HistoryKind;

type Asking = Pick<ConsultationRequest, 'medium' | 'newPhr'>;
type Aged = Pick<PhrPerson, 'age' | 'gender'>;

const expand = 'phrDrugs.drug,phrDrugs.drugCommercial,phrAllergies.term,phrDiseases.term,phrPregnancy';

/** A person with all that a doctor is told about them. */
export const readPatient = (id: number | undefined) => getPhrData({ id, expand });

export const maySmoke = ({ age }: Aged): boolean => Number(age) > 15;

/** The server counts 0 years for a baby, and for somebody whose birth date it lacks. */
const isAgeKnown = ({ age, date_of_birth }: PhrPerson): boolean =>
  Boolean(age) || (age === 0 && Boolean(date_of_birth));

/** Whoever is known to be pregnant is so at any age. */
export const mayBePregnant = (person: PhrPerson): boolean =>
  person.gender?.toLowerCase() === 'female' &&
  (isPregnant(person) || !isAgeKnown(person) || (Number(person.age) > 16 && Number(person.age) <= 45));

const mayHavePhone = ({ age }: Aged): boolean => Number(age) >= 13;

/** At this age a weight of last month is wrong, and doses go by it. */
const outgrowsWeight = ({ date_of_birth }: PhrPerson): boolean => {
  const birth = dayOf(date_of_birth);
  return birth.isValid() && today().diff(birth, 'year') < 2;
};

/**
 * What the doctor needs and the record lacks, in the order in which it is asked. Open lists alone stop nobody on the way
 * to a doctor: without the checklist they are asked for beside something else.
 */
export function preQuestionsOf(person: PhrPerson, { medium, newPhr }: Asking): PatientQuestion[] {
  const isMember = isOwnPerson(person);
  const wasNeverAsked = historyKinds.every((kind) => person[`having_${kind}`] == null);
  const asked: [PatientQuestion, boolean | undefined][] = [
    [
      'vitals',
      !person.height || !person.weight || (maySmoke(person) && !person.smoker) || outgrowsWeight(person),
    ],
    ['pregnancy', !person.gender || mayBePregnant(person)],
    ['phone', !isMember && isCall(medium) && mayHavePhone(person) && !person.phone],
    ['checklist', newPhr || (isMember && wasNeverAsked)],
  ];
  const questions = asked.filter(([, isAsked]) => isAsked).map(([question]) => question);
  if (questions.length === 0 || questions.includes('checklist')) return questions;
  return [...questions, ...historyKinds.filter((kind) => isUnanswered(person, kind))];
}
