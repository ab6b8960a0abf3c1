import { donePreQuestions, linkConsultationWithPHR } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const ALREADY_LINKED = 'Consultation already has phr_id';

type Progress = { linked: boolean; donePreQ: boolean };

/** Names the patient and reports the pre-questions done, as far as that is still owed. A failure is shown. */
export async function sendToDoctor({
  id,
  patient,
  linked,
  donePreQ,
}: ConsultationRequest): Promise<Progress> {
  const linkFailure = linked ? undefined : await linkPHR(id, patient?.phrId);
  const doneFailure = donePreQ ? undefined : await reportDone(id);
  const failure = linkFailure ?? doneFailure;
  if (failure) showAllResponseMessage(failure);
  return { linked: !linkFailure, donePreQ: !doneFailure };
}

/** Settles with the server's answer when it failed. */
export async function linkPHR(consultation_id?: number, phr_id?: number): Promise<ApiResponse | undefined> {
  const response = await linkConsultationWithPHR({ consultation_id, phr_id });
  const { code, data } = response as ApiResponse<{ message?: string }>;
  return code === 200 || (code === 403 && data?.message === ALREADY_LINKED) ? undefined : response;
}

async function reportDone(consultation_id?: number): Promise<ApiResponse | undefined> {
  const response = await donePreQuestions({ consultation_id });
  return response.data?.success ? undefined : response;
}
