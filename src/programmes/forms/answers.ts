import type { CategoryQuestion, EntryAnswer } from '#/core/records/programmes';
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

/** Every answer, edited or not, in the order of the form: the server keeps an update as a whole new form. */
export function answersToSave(grouped: GroupedAnswer[], edits: EditedAnswer[]): EditedAnswer[] {
  return editListOf(grouped)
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
