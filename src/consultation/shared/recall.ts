import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { consultationInfo } from '#/core/endpoints';
import type { SymptomAnswer, SymptomAnswers } from '#/core/records/consultations';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Next } from './Next';

type RecallOptions = {
  consultationId: number | string;
  /** Without it, the medium of the earlier consultation. */
  medium?: string;
};

/** Nobody waits for the way to the waiting room, so a second press can come during it. */
let isUnderWay = false;

/**
 * Asks an earlier consultation's question again, for the same patient, and goes straight to the waiting room. One that
 * was left before it had a patient opens in its form, as a new question.
 */
export async function recall({ consultationId, medium }: RecallOptions): Promise<void> {
  const response = await consultationInfo({ id: consultationId, expand: 'symptoms,info' });
  if (response.code !== 200 || !response.data) return showAllResponseMessage(response);

  const { info, phr_id, language_id, medium: before } = response.data;
  const request = {
    medium: medium ?? before,
    languageId: language_id,
    attachmentList: idsOf(info?.attachments ?? []),
    symptom: answersOf(info?.symptoms ?? []),
    ...(phr_id
      ? {
          recall: true,
          parentConsultationId: Number(consultationId),
          questionBody: info?.questionBody,
          patient: { phrId: phr_id, name: info?.patient?.name },
        }
      : { preQuestionBody: info?.questionBody, haveFollowUp: false }),
  };
  if (isUnderWay) return;
  isUnderWay = true;
  Next(request).finally(() => {
    isUnderWay = false;
  });
}

function answersOf(entries: SymptomAnswer[]): SymptomAnswers {
  const answers: SymptomAnswers = {};
  for (const { symptom_id, question_id, answer_id } of entries) {
    answers[symptom_id] = { ...answers[symptom_id], [question_id]: answer_id };
  }
  return answers;
}
