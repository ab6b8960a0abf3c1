import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { saysAsTold } from '#/consultation/pre_questions/missingAnswers';
import { consultationInfo } from '#/core/endpoints';
import type { ConsultationRequest, SymptomAnswer, SymptomAnswers } from '#/core/records/consultations';
import { personOf } from '#/core/session/family';
import { serverNow } from '#/core/session/serverClock';
import { localMoment } from '#/core/utils/moments';
import { personName } from '#/phr/shared/shortName';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { questionOf, repeatedQuestion } from './consultationRecord';
import { Next } from './Next';

type RecallOptions = {
  consultationId: number | string;
  /** Without it, the medium of the earlier consultation. */
  medium?: string;
};

/** Nobody waits for the way to the waiting room, so a second press can come during it. */
let isUnderWay = false;

/** For so long, what the patient has confirmed for the earlier doctor holds for the next one. */
const HOLDS_MS = 3 * 3_600_000;

/** Asks an earlier consultation's question again, for the same patient. */
export async function recall({ consultationId, medium }: RecallOptions): Promise<void> {
  const response = await consultationInfo({ id: consultationId, expand: 'symptoms,info' });
  if (response.code !== 200 || !response.data) return showAllResponseMessage(response);

  const { info, phr_id, medium: before, accepted_date, scheduled_to, language_id } = response.data;
  // Before a doctor had it, nobody may have been asked anything about the patient, nor on the day of a booked one.
  const isRecent = !scheduled_to && serverNow() - localMoment(accepted_date).valueOf() < HOLDS_MS;
  const request: ConsultationRequest = {
    recall: true,
    reached: isRecent && saysAsTold(personOf(phr_id) ?? {}) ? 'confirmed' : 'checked',
    parentConsultationId: Number(consultationId),
    medium: medium ?? before,
    questionBody: repeatedQuestion(response.data, questionOf(response.data)),
    languageId: language_id,
    attachmentList: idsOf(info?.attachments ?? []),
    // They stay with the earlier consultation, whatever becomes of this one.
    attachments: info?.attachments?.map((file) => ({ ...file, isFromMedicalFiles: true })),
    symptom: answersOf(info?.symptoms ?? []),
    // Many leave a question where it asks for whom it is.
    patient: phr_id ? { phrId: phr_id, name: personName({ phr_id, name: info?.patient?.name }) } : undefined,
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
