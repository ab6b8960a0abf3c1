import { cleverTapProfileSet } from '#/core/analytics';
import { changePerson } from '#/phr/shared/changePerson';
import type { PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import type { Answered, Answers } from '#/questionnaires/shared/stepContract';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { recordedValue, withEntry } from './programmeQuestions';
import { type Enrolment, INSURANCE_COMPANY, type Step } from './progress';
import { stepsFor } from './steps';

export function withFullItem(enrolment: Enrolment, question_id: Step['question_id'], answerItem: unknown) {
  return { ...enrolment, fullItems: withEntry(enrolment.fullItems, { question_id, answerItem }) };
}

export async function saveInsurance(enrolment: Enrolment, answer: Answers['Insurance']) {
  const { insuranceId, insuranceName } = answer.answerItem;
  cleverTapProfileSet({ InsuranceCompany: insuranceName || 'Yes' });
  const response = await changePerson(enrolment.phrId, { insurance_location_id: insuranceId });
  if (response.code === 200) return withFullItem(enrolment, INSURANCE_COMPANY, answer);
  showAllResponseMessage(response);
  return undefined;
}

/** Records the answer to one of the programme's questions, and puts the questions that it brings right after it. */
export function addAnswer(enrolment: Enrolment, answered: Answered, { question_id }: Step): Enrolment {
  const entry = { question_id: question_id as number, answers: recordedValue(answered) };
  // An answer that was emptied again takes the earlier one with it.
  const answers = withEntry(enrolment.answers, entry).filter((one) => one.answers.length > 0);

  const children = chosenOptions(answered).flatMap(({ predefined_answer_id }) =>
    stepsFor(enrolment.childQuestions[String(predefined_answer_id)], question_id),
  );
  const questions = enrolment.questions.filter(({ parent_id }) => parent_id !== question_id);
  questions.splice(enrolment.index + 1, 0, ...children);

  const next = { ...enrolment, answers, questions };
  return answered.answer === '' ? next : withFullItem(next, question_id, fullItemOf(answered));
}

function chosenOptions({ type, answer }: Answered): PredefinedAnswer[] {
  if (type === 'checkbox') return answer;
  return type === 'radio' && answer ? [answer] : [];
}

function fullItemOf({ answer }: Answered): unknown {
  const { autoCompleteSelected, fullItem } = Object(answer);
  return autoCompleteSelected ?? fullItem ?? answer;
}
