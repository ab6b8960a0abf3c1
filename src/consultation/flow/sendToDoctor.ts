import { look } from '#/consultation/tracking/look';
import { consultationInfo, donePreQuestions, linkConsultationWithPHR } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { hasAnswered, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const ALREADY_LINKED = 'Consultation already has phr_id';

/** Empty when the consultation is this patient's now. `ofAnother` is its record when it stays somebody else's. */
type Link = { failure?: ApiResponse; ofAnother?: Consultation };

type Progress = {
  linked: boolean;
  isSent?: boolean;
  /** It has ended meanwhile: the member has left it on another phone. */
  isOver?: boolean;
};

/** Names the patient and then reports the pre-questions done, as far as that is still owed. A failure is shown. */
export async function sendToDoctor(request: ConsultationRequest, tried?: Link): Promise<Progress> {
  const { id, patient, linked } = request;
  const { failure }: Link = tried ?? (linked ? {} : await linkPHR(id, patient?.phrId));
  if (failure) {
    // Reported done, it would reach a doctor with the patient who was chosen before.
    return { linked: false, isOver: await explain(failure, id) };
  }
  const response = await donePreQuestions({ consultation_id: id });
  if (response.data?.success) return { linked: true, isSent: true };
  return { linked: true, isOver: await explain(response, id) };
}

/** Says why it could not be sent, unless it is over: then the question is asked anew. */
async function explain(failure: ApiResponse, id: number | undefined): Promise<boolean> {
  // It may be with the doctors for all that.
  if (!hasAnswered(failure)) look();
  const read = isRefusal(failure.code) ? await consultationInfo({ id }) : undefined;
  const isOver = read?.data?.status === 'closed' || read?.code === 404;
  if (!isOver) showAllResponseMessage(failure);
  return isOver;
}

export async function linkPHR(consultation_id?: number, phr_id?: number): Promise<Link> {
  const response = await linkConsultationWithPHR({ consultation_id, phr_id });
  const { code, data } = response;
  if (code === 200) return {};
  if (code !== 403 || data?.message !== ALREADY_LINKED) return { failure: response };

  // The refusal does not say whose it is, and the member may have gone back and chosen again.
  const read = await consultationInfo({ id: consultation_id });
  if (read.code !== 200 || !read.data) return { failure: read };
  const isAnother = read.data.phr_id && !isSameId(read.data.phr_id, phr_id);
  return isAnother ? { failure: response, ofAnother: read.data } : {};
}
