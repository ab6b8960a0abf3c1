/*
 * Builds the questions of the patient questionnaire in the order in which they are asked. The
 * account step, if needed, and the choice of the patient come from the member's persons; somebody
 * new gets a question with the relations as answers; the medical questions follow from the chosen
 * person's record. One small builder makes them all, and the medical ones then get an id that ties
 * them to the person and the rows on record.
 */
import type { PhrPerson, PhrRelationType } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { isPregnancyApp } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { type MeasureName, measureQuestion } from '#/phr/shared/measures';
import { type RecordList, rowIdOf, rowsOf } from '#/phr/shared/recordLists';
import { isChild, isOwnPerson } from '#/phr/shared/relations';
import { type PreQuestion, preQuestionsTypes as types } from '../shared/preQuestions';

const BLOOD_TYPES = ['A+', 'B+', 'O+', 'AB+', 'A-', 'B-', 'O-', 'AB-'];

/** The lists that the questionnaire asks for, by their steps. */
export const askedLists = {
  allergies_autocomplete: 'allergy',
  diseases_autocomplete: 'disease',
  drug_autocomplete: 'drug',
} as const satisfies Record<string, RecordList>;

type Chip = [term_id: string, name: TextKey];

/**
 * An entry whose term is on record already isn't offered again: a peanut allergy stored with 45552
 * hides the last one here.
 */
const commonAllergies: Chip[] = [
  ['23862', 'حساسية الانف'],
  ['9623', 'ربو آرجي'],
  ['2719', 'اكزيمة حساسية'],
  ['45558', 'حساسية المحار'],
  ['45552', 'حساسية الفول السوداني'],
];

const commonDiseases: Chip[] = [
  ['9622', 'أمراض الجهاز التنفسي المزمنة'],
  ['34026', 'أمراض الكلى'],
  ['13889', 'أمراض القلب والأوردة'],
  ['20699', 'داء السكري'],
];

/**
 * The given fields come last and may replace a default: the height question keeps its name but
 * takes the numeric type.
 */
const question = (name: string, fields: PreQuestion = {}): PreQuestion => ({
  question_id: name,
  predefined_question: name,
  type: name,
  extraRelations: [],
  ...fields,
});

/** Up to and including the choice of the patient. */
export function leadingQuestions(member: Member | null, skipInfo: boolean): PreQuestion[] {
  const persons = member?.phrs ?? [];
  const ownId = (persons.find(isOwnPerson) ?? member?.myPhr)?.phr_id;
  // Persons without a name are left out. The pregnancy edition offers children only, the others
  // everybody but the member, who has the separate first answer.
  const others = persons.filter((one) => one.name && (isPregnancyApp() ? isChild(one) : !isOwnPerson(one)));
  // The last answer carries no phr_id, which tells it from the persons on record.
  const choice = question(types.SELECT_PATIENT, {
    question: 'pre_question_select_patient_qa',
    predefinedAnswers: [
      ...(ownId ? [{ answer: t('phr_me'), phr_id: ownId, predefined_answer_id: 1 }] : []),
      ...others.map(({ name, phr_id }) => ({ answer: name, phr_id, predefined_answer_id: 2 })),
      { answer: t('phr_other'), predefined_answer_id: 2 },
    ],
  });
  return skipInfo ? [choice] : [question(types.BASIC_INFO), choice];
}

export function newPersonQuestion(relations: PhrRelationType[]): PreQuestion {
  return question(types.DEFINE_PATIENT, {
    source: 'free Q&A',
    predefinedAnswers: relations.map(({ phr_relation_type_id, name }) => ({
      predefined_answer_id: phr_relation_type_id,
      answer: name,
      answer_en: name,
    })),
  });
}

/** The measures that the record lacks, and always the three lists. */
export function medicalQuestions(person: PhrPerson): PreQuestion[] {
  // '0', '', null and undefined parse to 0 or NaN and count as lacking; '164.5' parses to 164 and
  // doesn't.
  const lacks = (measure: PhrPerson['height']) => !Number.parseInt(String(measure), 10);
  const chips = (rows: Chip[]) => rows.map(([term_id, name]) => ({ term_id, name: t(name) }));
  const measure = (name: MeasureName) => ({
    type: types.NUMARIC,
    questionItem: measureQuestion(name),
  });
  const asked = [
    lacks(person.height) &&
      question(types.HEIGHT, { ...measure('height'), question: 'pre_question_height_question', unit: 'CM' }),
    lacks(person.weight) &&
      question(types.WEIGHT, { ...measure('weight'), question: 'pre_question_weight_question', unit: 'KG' }),
    !person.blood_type &&
      question(types.BLOOD_TYPES, {
        type: types.RADIO,
        question: `${t('pre_question_blood_type_title')} ${t('optional')}`,
        // Whoever doesn't know it would have to guess, and doctors would read the guess.
        is_mandatory: false,
        predefinedAnswers: BLOOD_TYPES.map((answer) => ({ answer, answer_en: answer })),
      }),
    question(types.ALLERGY, {
      question: 'pre_question_allergies_question',
      extraRelations: chips(commonAllergies),
    }),
    question(types.DISEASE, {
      question:
        isOwnPerson(person) || !person.name
          ? 'pre_question_diseases_question'
          : t('pre_question_diseases_question_female', person.name),
      extraRelations: chips(commonDiseases),
    }),
    question(types.DRUG, { question: 'pre_question_drugs_question' }),
  ];
  // Another patient, and a list that has changed, get steps of their own, which begin as the record stands.
  const stepOf = ({ question_id, type }: PreQuestion) => {
    const list = askedLists[type as keyof typeof askedLists];
    // For person 1 with the rows 1 and 2 the id ends in "1 1,2", so adding or deleting a row makes
    // it another step. Measures have no rows, and their id changes with the person alone.
    const rows = list && rowsOf(person, list)?.map((row) => rowIdOf(row, list));
    return [question_id, person.phr_id, rows].join(' ');
  };
  // The order of the spread matters: a question's own is_mandatory wins over true, which keeps the
  // blood type optional, and the new id replaces the plain name. Measures that aren't lacking are
  // false here and drop out.
  return asked.flatMap((one) =>
    one ? { is_mandatory: true, person, ...one, question_id: stepOf(one) } : [],
  );
}
