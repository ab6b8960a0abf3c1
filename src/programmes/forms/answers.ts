import type { CategoryQuestion, CategoryQuestionOption, EntryAnswer } from '#/core/records/programmes';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import { NO_DRUGS } from '#/questionnaires/shared/stepContract';
import { choicesOf } from '../enrolment/programmeQuestions';
import type { EditedAnswer } from '../shared/storedAnswers';
import type { GroupedAnswer } from './groupAnswers';

export function editListOf(grouped: GroupedAnswer[]): EditedAnswer[] {
  return grouped.map(({ tw_patient_category_question_id, answer }) => ({
    question_id: tw_patient_category_question_id,
    answers: answer,
    updated: false,
  }));
}

/** The answers that still stand. What an option has brought goes with it: no tablets, no names of tablets. */
export function standing(grouped: GroupedAnswer[], edits: EditedAnswer[], all = grouped): GroupedAnswer[] {
  const optionsOf = ({ twPatientCategoryQuestion: question }: GroupedAnswer) =>
    question?.patientCategoryQuestionOptions ?? [];
  const idOf = (option: CategoryQuestionOption) => option.tw_patient_category_question_options_id;
  const offered = new Set(all.flatMap(optionsOf).map(idOf));
  const chosen = grouped.flatMap((one) => {
    const edit = edits.find(({ question_id }) => question_id === one.tw_patient_category_question_id);
    const values = [edit?.answers ?? one.answer].flat();
    return optionsOf(one)
      .filter(({ option_value = '' }) => values.includes(option_value))
      .map(idOf);
  });
  const left = grouped.filter(({ twPatientCategoryQuestion: question }) => {
    const parent = question?.parent_option_id;
    return !parent || !offered.has(parent) || chosen.includes(parent);
  });
  return left.length < grouped.length ? standing(left, edits, all) : left;
}

/** Every answer, edited or not, in the order of the form: the server keeps an update as a whole new form. */
export function answersToSave(grouped: GroupedAnswer[], edits: EditedAnswer[]): EditedAnswer[] {
  return editListOf(standing(grouped, edits))
    .map((loaded) => edits.find((edit) => edit.question_id === loaded.question_id) ?? loaded)
    .filter(({ answers }) => answers.length > 0);
}

/** An answer in the member's words: a choice by its label, where the server keeps only its value. */
export function answerText(answers: EntryAnswer['answers'], question: CategoryQuestion): string {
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
