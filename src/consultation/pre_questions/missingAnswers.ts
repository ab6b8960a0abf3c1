import { isCall } from '#/consultation/shared/consultationRecord';
import { getPhrData } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { isGrowing } from '#/phr/shared/age';
import { isWeightOld } from '#/phr/shared/measures';
import { isIncomplete } from '#/phr/shared/recordLists';
import { isOwnPerson } from '#/phr/shared/relations';
import { isPregnant } from '#/pregnancy/shared/isPregnant';
import { type HistoryKind, historyKinds } from '#/questionnaires/shared/commonEntries';
import { unlisted, withMedicinesNow } from '#/reminders/shared/medicinesNow';

export type PatientQuestion = 'vitals' | 'pregnancy' | 'phone' | 'checklist' | HistoryKind;

type Asking = Pick<ConsultationRequest, 'medium' | 'newPhr'>;
type Aged = Pick<PhrPerson, 'age' | 'gender'>;

const expand = 'phrDrugs.drug,phrDrugs.drugCommercial,phrAllergies.term,phrDiseases.term,phrPregnancy';

/** A person with all that a doctor is told about them. */
export const readPatient = (id: number | undefined) => getPhrData({ id, expand });

/** The same, with the medicines that the record may lack. */
export const readForQuestions = (id: number | undefined) => withMedicinesNow(id, readPatient(id));

export const maySmoke = ({ age }: Aged): boolean => Number(age) > 15;

/** Who doesn't know that of a child or a parent would invent one, and no dose goes by it. */
export const needsHeight = (person: PhrPerson): boolean => isOwnPerson(person) && !isGrowing(person);

/** The server counts 0 years for a baby, and for somebody whose birth date it lacks. */
const isAgeKnown = ({ age, date_of_birth }: PhrPerson): boolean =>
  Boolean(age) || (age === 0 && Boolean(date_of_birth));

/** Whoever is known to be pregnant is so at any age. */
export const mayBePregnant = (person: PhrPerson): boolean =>
  person.gender?.toLowerCase() === 'female' &&
  (isPregnant(person) || !isAgeKnown(person) || (Number(person.age) > 16 && Number(person.age) <= 45));

/**
 * Whether the record still says what its doctor was told a while ago. A "maybe pregnant" has left it with him, and an old
 * weight has come back.
 */
export const saysAsTold = (person: PhrPerson): boolean =>
  !isWeightOld(person) && !(mayBePregnant(person) && isPregnant(person) === undefined);

const mayHavePhone = ({ age }: Aged): boolean => Number(age) >= 13;

/**
 * What the doctor needs and the record lacks, in the order in which it is asked. Without the checklist, each list that
 * has no answer yet, or only a bare "yes", is asked for, though it may hold what was told on another occasion.
 */
export function preQuestionsOf(person: PhrPerson, { medium, newPhr }: Asking): PatientQuestion[] {
  const isMember = isOwnPerson(person);
  const wasNeverAsked = historyKinds.every((kind) => person[`having_${kind}`] == null);
  const asked: [PatientQuestion, boolean | undefined][] = [
    [
      'vitals',
      (!person.height && needsHeight(person)) ||
        !person.weight ||
        isWeightOld(person) ||
        (maySmoke(person) && !person.smoker),
    ],
    ['pregnancy', !person.gender || mayBePregnant(person)],
    ['phone', !isMember && isCall(medium) && mayHavePhone(person)],
    ['checklist', newPhr || (isMember && wasNeverAsked)],
  ];
  const questions = asked.filter(([, isAsked]) => isAsked).map(([question]) => question);
  if (questions.includes('checklist')) return questions;
  const isOpen = (kind: HistoryKind) => isIncomplete(person, kind) || unlisted(person, kind).length > 0;
  return [...questions, ...historyKinds.filter(isOpen)];
}

/**
 * What a booked doctor would read wrongly, or not at all: an old weight, medicines that were prescribed since. A "maybe
 * pregnant" can't wait for him in the record, and whom he calls is said where he is booked.
 */
export const bookedQuestionsOf = (person: PhrPerson): PatientQuestion[] =>
  preQuestionsOf(person, {}).filter((question) => question !== 'pregnancy');
