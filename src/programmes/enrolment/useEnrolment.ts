import { Keyboard } from 'react-native';

import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { createCdmUser, setAnswers } from '#/core/endpoints';
import { goBack, goOnFromHere, popToTop } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import type { Answered } from '#/questionnaires/shared/stepContract';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { openDashboard, readPersons } from '../parts/membership';
import { forgetEnrolment, keepEnrolment, unfinishedOf } from '../shared/enrolments';
import { askAboutPerson, choosePerson, definePerson, type Keep, saveMeasure } from './personAnswers';
import { addAnswer, saveInsurance, withFullItem } from './programmeAnswers';
import { answersToSend, back, type Enrolment, forward, INSURANCE, type Step } from './progress';
import { personStep } from './steps';

export type EnrolmentParams = {
  /** Whose questionnaire goes on, if it was begun. */
  phr_id?: PhrId;
  isDiabetes?: 1;
  /** Who is in this programme already is not offered. */
  patientCategory?: number;
};

const MEASURES = ['name', 'height', 'weight'] as const;

/** The questionnaire of one visit, with its two ways: on by an answer, and back. */
export function useEnrolment(params: EnrolmentParams) {
  const reply = useReply(() => open(params), '', { fillsForm: true });
  const enrolment = reply.data;
  const keep: Keep = (next) => reply.update(() => next);

  const [answer, isBusy] = useAction(async (answered: Answered, step: Step) => {
    const fromHere = goOnFromHere();
    const taken = enrolment && (await take(enrolment, answered, step, keep));
    if (!taken) return;
    trackEvent('CDM question presented', {
      Platfrom: device.os,
      'Question Id': step.question_id ?? '',
      phrId: taken.phrId ?? '',
    });
    const next = forward(taken, isUninsured(answered, step) ? 2 : 1);
    const { questions, index } = next ?? taken;
    keep(next ?? taken);
    // Until they are in the record, there is nobody whose questionnaire it could be.
    if (!isAboutNewPerson(questions[index])) keepEnrolment(next ?? taken);
    const enrolledId = next ? undefined : await enrol(taken, params, keep);
    if (!enrolledId) return;
    fromHere(() => {
      popToTop();
      openDashboard(enrolledId, { firstTime: true });
    });
  });

  const backAction = () => {
    Keyboard.dismiss();
    if (!enrolment?.stack.length) goBack();
    else if (!isBusy) keep(back(enrolment));
  };

  return { reply, answer, isBusy, backAction };
}

export const isAboutNewPerson = (step?: Step): boolean =>
  step?.type === 'definePatient' || step?.type === 'patientInfo';

const isUninsured = ({ type, answer }: Answered, step: Step): boolean =>
  step.question_id === INSURANCE && type === 'radio' && answer !== '' && answer.answer_en === 'No';

async function open({ phr_id, patientCategory }: EnrolmentParams): Promise<ApiResponse<Enrolment>> {
  const begun = unfinishedOf(phr_id);
  if (begun) return { code: 200, data: begun };

  const { data: persons, ...response } = await readPersons();
  if (response.code !== 200 || !persons) return response;
  const questions = [personStep(persons, patientCategory)];
  const start = { index: 0, stack: [], childQuestions: {}, answers: [], fullItems: [] };
  return { code: 200, data: { ...start, questions, persons, phrId: phr_id } };
}

/** What is said of the person is saved at once. The programme's own answers wait for the end. */
async function take(enrolment: Enrolment, answered: Answered, step: Step, keep: Keep) {
  const { type, answer } = answered;
  const kind = String(step.predefined_question);
  if (type === 'selectPatient') return choosePerson(enrolment, answer, keep);
  if (type === 'definePatient') return definePerson(enrolment, answer, keep);
  if (type === 'patientInfo') return askAboutPerson(enrolment);
  if (type === 'Insurance') return saveInsurance(enrolment, answer);
  const measure = MEASURES.find((one) => one === kind);
  if (measure) return saveMeasure(enrolment, measure, String(answer));
  if (step.question_id !== INSURANCE) return addAnswer(enrolment, answered, step);
  if (isUninsured(answered, step)) cleverTapProfileSet({ InsuranceCompany: 'No' });
  return withFullItem(enrolment, INSURANCE, answer);
}

/** Nobody is enrolled without their answers, and answers that the server has are not sent a second time. */
async function enrol(enrolment: Enrolment, { isDiabetes }: EnrolmentParams, keep: Keep) {
  const { phrId, accepted = [] } = enrolment;
  if (!phrId) return undefined;

  const answersQuestions = answersToSend(enrolment);
  if (JSON.stringify(answersQuestions) !== JSON.stringify(accepted)) {
    const saved = await setAnswers({ phrId, answersQuestions });
    if (saved.code !== 200) return fail(saved);
    trackEvent('CDM Questions Answerd', { Platform: device.os, phrId });
    const sent = { ...enrolment, accepted: answersQuestions };
    keep(sent);
    keepEnrolment(sent);
  }

  const tw_patient_category_id = Constants.DIABETES_CATEGORY_ID();
  const enrolled = await createCdmUser({ phr_id: phrId, tw_patient_category_id });
  if (enrolled.code !== 200) return fail(enrolled);
  trackEvent('CDM Program Subscribed', { Platform: device.os, phrId });
  cleverTapProfileSet({ CDMEnrolled: 'Yes', ...(isDiabetes && { CDMName: 'Diabetes' }) });
  forgetEnrolment(phrId);
  keyValue.set('skipVideo', 'true');
  return phrId;
}

function fail(response: ApiResponse): undefined {
  showAllResponseMessage(response);
}
