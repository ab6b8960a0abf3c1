import { getPatientCategories } from '#/core/endpoints';
import type { CategoryQuestion, CategoryQuestionOption, EntryAnswer } from '#/core/records/programmes';
import { Constants } from '#/core/settings/constants';
import { isStepType } from '#/questionnaires/shared/componentsMap';
import type { PredefinedAnswer, PreQuestion } from '#/questionnaires/shared/preQuestions';
import type { Answered } from '#/questionnaires/shared/stepContract';

/** The step for each of the server's answer types. Any other is the name of a step already. */
const stepTypes = new Map<unknown, string>([
  ['radio buttons', 'radio'],
  ['Yes - No', 'radio'],
  ['Free Text', 'free_text'],
  ['multiple choice', 'checkbox'],
  ['icd 10', 'drug_autocomplete'],
  ['drugs', 'drug_autocomplete'],
]);

const yesOrNo: PredefinedAnswer[] = [
  { answer: 'نعم', answer_en: 'Yes', value: 'Yes' },
  { answer: 'لا', answer_en: 'No', value: 'NO' },
];

const expand = [
  'patientSections.twPatientCategoryQuestions.patientCategoryQuestionOptions',
  'patientSections.twPatientCategoryQuestions.parentOption',
].join();

export const readQuestions = () =>
  getPatientCategories({ category_id: Constants.DIABETES_CATEGORY_ID(), expand });

type Labels = (option: CategoryQuestionOption) => Pick<PredefinedAnswer, 'answer' | 'answer_en'>;

export const asSent: Labels = ({ option }) => ({ answer: option, answer_en: option });
export const inBothLanguages: Labels = (one) => ({ answer: one.option_ar, answer_en: one.option_en });

export function choicesOf(question: CategoryQuestion, labels = asSent): PredefinedAnswer[] {
  if (question.answer_type === 'Yes - No') return yesOrNo;
  if (question.answer_type !== 'radio buttons' && question.answer_type !== 'multiple choice') return [];
  return (question.patientCategoryQuestionOptions ?? []).map((option) => ({
    predefined_answer_id: option.tw_patient_category_question_options_id,
    ...labels(option),
    value: option.option_value,
  }));
}

/** A programme's question as a step. Nothing when the app has no step for its kind of answer. */
export function createQuestion(question: CategoryQuestion, labels?: Labels): PreQuestion | undefined {
  const type = stepTypes.get(question.answer_type) ?? question.answer_type;
  if (!isStepType(type)) return undefined;
  return {
    question_id: question.tw_patient_category_question_id,
    question: question.question,
    type,
    predefined_question: type,
    predefinedAnswers: choicesOf(question, labels),
    extraRelations: [],
    questionItem: question,
    is_mandatory: question.is_mandatory,
  };
}

/** What the server keeps of a step's answer. It is empty when nothing was chosen or typed. */
export function recordedValue({ answer }: Answered): EntryAnswer['answers'] {
  if (typeof answer !== 'object') return typeof answer === 'string' ? answer : '';
  if (Array.isArray(answer)) return answer.flatMap((option) => (option as PredefinedAnswer).value ?? []);
  if ('autoCompleteSelected' in answer) return answer.autoCompleteSelected.map(({ title }) => title);
  if ('value' in answer && answer.value) return answer.value;
  return ('items' in answer && answer.items?.map(String)) || '';
}

/** The list with this entry, last, in place of an earlier one for its question. */
export function withEntry<Entry extends { question_id?: number | string }>(list: Entry[], entry: Entry) {
  return [...list.filter(({ question_id }) => question_id !== entry.question_id), entry];
}
