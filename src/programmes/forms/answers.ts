import type {
  CategoryQuestion,
  CategoryQuestionOption,
  EntryAnswer,
  PatientCategory,
} from '#/core/records/programmes';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import { NO_DRUGS } from '#/questionnaires/shared/stepContract';
import { choicesOf, createQuestion } from '../enrolment/programmeQuestions';
import type { GroupedAnswer } from './groupAnswers';

type Answer = EntryAnswer['answers'];

const optionsOf = ({ twPatientCategoryQuestion: question }: GroupedAnswer) =>
  question?.patientCategoryQuestionOptions ?? [];
const idOf = (option: CategoryQuestionOption) => option.tw_patient_category_question_options_id;
const parentOf = ({ twPatientCategoryQuestion: question }: GroupedAnswer) => question?.parent_option_id ?? 0;

/** `edits` are the answers that were given since the form was filled. */
export const editOf = (edits: EntryAnswer[], { tw_patient_category_question_id: id }: GroupedAnswer) =>
  edits.find(({ question_id }) => question_id === id);

export const answerIn = (edits: EntryAnswer[], one: GroupedAnswer): Answer =>
  editOf(edits, one)?.answers ?? one.answer;

/** The form with what its options would ask besides, each question after the one that brings it. */
export function withBrought(
  form: GroupedAnswer[],
  { patientSections = [] }: PatientCategory,
): GroupedAnswer[] {
  const unasked = patientSections
    .flatMap(({ twPatientCategoryQuestions = [] }) => twPatientCategoryQuestions)
    .map((question) => ({ ...question, answer: '', twPatientCategoryQuestion: question }))
    .filter(
      (one) =>
        !form.some((asked) => asked.tw_patient_category_question_id === one.tw_patient_category_question_id),
    );
  const withOwn = (one: GroupedAnswer): GroupedAnswer[] => {
    const options = optionsOf(one).map(idOf);
    return [one, ...unasked.filter((other) => options.includes(parentOf(other))).flatMap(withOwn)];
  };
  return form.flatMap(withOwn);
}

/** The questions that still stand. What an option has brought goes with it: no tablets, no names of tablets. */
export function standing(form: GroupedAnswer[], edits: EntryAnswer[], all = form): GroupedAnswer[] {
  const offered = new Set(all.flatMap(optionsOf).map(idOf));
  const chosen = form.flatMap((one) => {
    const values = [answerIn(edits, one)].flat();
    return optionsOf(one)
      .filter(({ option_value = '' }) => values.includes(option_value))
      .map(idOf);
  });
  const left = form.filter((one) => !offered.has(parentOf(one)) || chosen.includes(parentOf(one)));
  return left.length < form.length ? standing(left, edits, all) : left;
}

/** What the answers to the questions that were `asked` have brought, and nobody has answered yet. */
export function nextBrought(form: GroupedAnswer[], edits: EntryAnswer[], asked: GroupedAnswer[]) {
  const options = asked.flatMap(optionsOf).map(idOf);
  return standing(form, edits).find(
    (one) =>
      options.includes(parentOf(one)) &&
      !asked.includes(one) &&
      answerIn(edits, one).length === 0 &&
      one.twPatientCategoryQuestion &&
      createQuestion(one.twPatientCategoryQuestion),
  );
}

/** Every answer, edited or not, in the order of the form: the server keeps an update as a whole new form. */
export function answersToSave(form: GroupedAnswer[], edits: EntryAnswer[]) {
  return standing(form, edits)
    .map((one) => ({
      question_id: one.tw_patient_category_question_id,
      answers: answerIn(edits, one),
      updated: editOf(edits, one) !== undefined,
    }))
    .filter(({ answers }) => answers.length > 0);
}

/** An answer in the member's words: a choice by its label, where the server keeps only its value. */
export function answerText(answers: Answer, question: CategoryQuestion): string {
  const choices = choicesOf(question);
  const labelOf = (value: string) => {
    if (value === NO_DRUGS) return t('pre_question_no_drug');
    const choice = choices.find((one) => one.value === value);
    return (isRTL() ? choice?.answer : choice?.answer_en) ?? value;
  };
  return [answers]
    .flat()
    .map(labelOf)
    .join(isRTL() ? '، ' : ', ');
}
