import type { PhrPerson, PhrRelationType } from '#/core/records/health';
import type { CategoryQuestion, PatientCategory } from '#/core/records/programmes';
import { t } from '#/core/text/translate';
import { measureQuestion } from '#/phr/shared/measures';
import { isOwnPerson } from '#/phr/shared/relations';
import { preQuestionsTypes as types } from '#/questionnaires/shared/preQuestions';
import { isEnrolled } from '../parts/membership';
import { asSent, createQuestion, inBothLanguages } from './programmeQuestions';
import { type Enrolment, INSURANCE, INSURANCE_COMPANY, type Step } from './progress';

const step = (kind: string, fields: Step = {}): Step => ({
  predefined_question: kind,
  type: kind,
  extraRelations: [],
  ...fields,
});

/** Who is in the `category` already is not offered. */
export function personStep(persons: PhrPerson[], category?: number): Step {
  const offered = persons.filter((person) => !isEnrolled(person, category));
  const choices = [
    ...offered
      .filter(isOwnPerson)
      .map(({ phr_id }) => ({ answer: t('phr_me'), phr_id, predefined_answer_id: 1 })),
    ...offered
      .filter((person) => person.name && !isOwnPerson(person))
      .map(({ name, phr_id }) => ({ answer: name, phr_id, predefined_answer_id: 2 })),
    { answer: t('phr_other'), predefined_answer_id: 2 },
  ];
  return step(types.SELECT_PATIENT, {
    question_id: types.SELECT_PATIENT,
    question: t('pre_question_select_patient_question_cdm'),
    predefinedAnswers: choices.map((choice) => ({ ...choice, predefined_question: types.SELECT_PATIENT })),
  });
}

export function newPersonStep(relations: PhrRelationType[]): Step {
  return step(types.DEFINE_PATIENT, {
    predefinedAnswers: relations.map(({ phr_relation_type_id, name }) => ({
      predefined_answer_id: phr_relation_type_id,
      answer: name,
      answer_en: name,
    })),
  });
}

export const personInfoStep = (): Step => step(types.PATIENT_INFO);

/** Asks for the name, height and weight, as far as the record lacks them. */
export function generateNHWQuestions(person: PhrPerson = {}): Step[] {
  const { name, height, weight } = person;
  const lacks = (measure: PhrPerson['height']) => !Number.parseInt(String(measure), 10);
  const asked = [
    !name && step(types.NAME, { type: types.TEXT, question: 'pre_question_name_question', unit: '' }),
    lacks(height) &&
      step(types.HEIGHT, {
        type: types.NUMARIC,
        question: 'pre_question_height_question',
        unit: 'CM',
        questionItem: measureQuestion('height'),
      }),
    lacks(weight) &&
      step(types.WEIGHT, {
        type: types.NUMARIC,
        question: 'pre_question_weight_question',
        unit: 'KG',
        questionItem: measureQuestion('weight'),
      }),
  ];
  return asked.flatMap((one) => (one ? { ...one, is_mandatory: true } : []));
}

const insuranceSteps = (): Step[] => [
  step(types.RADIO, {
    question_id: INSURANCE,
    question: t('healthPlanQuestionDoYouHaveHealthInsurance'),
    predefinedAnswers: [
      { answer: 'نعم', answer_en: 'Yes' },
      { answer: 'لا', answer_en: 'No' },
    ],
    is_mandatory: true,
  }),
  step(types.INSURANCE, { question_id: INSURANCE_COMPANY, is_mandatory: true }),
];

/** None for a question that the app can't ask. */
export function stepsFor(question: CategoryQuestion | undefined, parent_id?: Step['parent_id']): Step[] {
  const labels = question?.answer_type === 'multiple choice' ? inBothLanguages : asSent;
  const made = question && createQuestion(question, labels);
  return made ? [{ ...made, parent_id }] : [];
}

/** Appends the insurance and the programme's own questions. Those that an option brings are kept aside. */
export function withProgramme(enrolment: Enrolment, { patientSections }: PatientCategory): Enrolment {
  const all = (patientSections ?? []).flatMap((section) => section.twPatientCategoryQuestions ?? []);
  const own = all.filter((one) => !one.parent_option_id).flatMap((one) => stepsFor(one));
  const children = all.filter((one) => one.parent_option_id).map((one) => [one.parent_option_id, one]);
  return {
    ...enrolment,
    questions: [...enrolment.questions, ...insuranceSteps(), ...own],
    childQuestions: Object.fromEntries(children),
  };
}
