import type { PhrId, PhrPerson } from '#/core/records/health';
import type { CategoryQuestion, EntryAnswer } from '#/core/records/programmes';
import type { PreQuestion } from '#/questionnaires/shared/preQuestions';

export const INSURANCE = 'haveInsurance';
export const INSURANCE_COMPANY = 'Insurances';

/** `parent_id` names the question whose answer brought this one. */
export type Step = PreQuestion & { parent_id?: PreQuestion['question_id'] };

/** A choice as it was made, of the person and the insurance too. */
type AnswerFullItem = { question_id?: number | string; answerItem: unknown };

/** A questionnaire on its way. */
export type Enrolment = {
  questions: Step[];
  index: number;
  /** The positions visited. */
  stack: number[];
  /** The question that an option brings, by the option's id. */
  childQuestions: Record<string, CategoryQuestion | undefined>;
  phrId?: PhrId;
  phrInfo?: PhrPerson;
  /** The answers that the server has taken, should it have refused the enrolment after them. */
  accepted?: EntryAnswer[];
  /** The person's name, as it stands above the steps. */
  name?: string;
  answers: EntryAnswer[];
  fullItems: AnswerFullItem[];
  /** The member's persons, once they have been read. */
  persons?: PhrPerson[];
  /** The person whom the new-person step has added, and changes from then on. */
  createdId?: number;
};

/** Keeps the steps up to the current one, and nothing of what was answered about an earlier person. */
export function cutBack(enrolment: Enrolment): Enrolment {
  const questions = enrolment.questions.slice(0, enrolment.index + 1);
  return { ...enrolment, questions, childQuestions: {}, answers: [], fullItems: [], accepted: undefined };
}

/** Appends those steps about the person that are not in the list yet. */
export function withSteps(enrolment: Enrolment, steps: Step[]): Enrolment {
  const isNew = (step: Step) =>
    !enrolment.questions.some((one) => one.predefined_question === step.predefined_question);
  return { ...enrolment, questions: [...enrolment.questions, ...steps.filter(isNew)] };
}

/** Nothing when no step is left. */
export function forward(enrolment: Enrolment, steps = 1): Enrolment | undefined {
  const index = enrolment.index + steps;
  if (index >= enrolment.questions.length) return undefined;
  return { ...enrolment, index, stack: [...enrolment.stack, index] };
}

/** The questions that an answer has brought go, and come back when it is given again. */
export function back(enrolment: Enrolment): Enrolment {
  const index = enrolment.index - 1;
  const id = enrolment.questions[index]?.question_id;
  if (id === INSURANCE || id === INSURANCE_COMPANY) return { ...enrolment, index: 1, stack: [1] };
  const questions = enrolment.questions.filter(({ parent_id }) => !parent_id || parent_id !== id);
  return { ...enrolment, questions, index, stack: enrolment.stack.slice(0, -1) };
}

/** Only of the questions that are still in the list. */
export function answersToSend({ answers, questions }: Enrolment): EntryAnswer[] {
  return answers.filter(({ question_id }) => questions.some((step) => step.question_id === question_id));
}
