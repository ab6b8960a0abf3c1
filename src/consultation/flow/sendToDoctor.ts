import { isRunning } from '#/consultation/shared/consultationRecord';
import { askBeforeCall } from '#/consultation/start/handleMicPermission';
import { takeBack } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { consultationInfo, donePreQuestions, linkConsultationWithPHR } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { hasAnswered, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { removeKeptQuestion } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { Pass, StageAnswer } from './goOn';
import { initConsultation } from './initConsultation';
import { oneAtATime, otherRunning, showRunning } from './oneAtATime';
import { consultationScreen, step, withoutConsultation } from './steps';

const ALREADY_LINKED = 'Consultation already has phr_id';

/** Empty when the consultation is this patient's now. `ofAnother` is its record when it stays somebody else's. */
type Link = { failure?: ApiResponse; ofAnother?: Consultation };

/** `isOver`: it has ended meanwhile, since the member has left it on another phone. */
type Progress = { isSent?: boolean; isOver?: boolean; ofAnother?: Consultation };

/** Names the patient and then reports the pre-questions done, as far as that is still owed. A failure is shown. */
async function sendToDoctor(request: ConsultationRequest): Promise<Progress> {
  const { id, patient } = request;
  if (!request.linked) {
    const { failure, ofAnother } = await linkPHR(id, patient?.phrId);
    if (ofAnother) return { ofAnother };
    // Reported done, it would reach a doctor with the patient who was chosen before.
    if (failure) return { isOver: await explain(failure, id) };
    request.linked = true;
  }
  const response = await donePreQuestions({ consultation_id: id });
  return response.data?.success ? { isSent: true } : { isOver: await explain(response, id) };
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

/** Behind the last gate: the consultation gets its patient and goes to a doctor. */
export async function sending(pass: Pass): Promise<StageAnswer> {
  const { request } = pass;
  const { isSent, isOver, ofAnother } = await sendToDoctor(request);
  if (ofAnother) return replacement(pass, ofAnother);
  if (isOver) return askAnew(pass);
  if (isSent) return waitingRoom(pass);
  // Asked again by one press, nothing else is open from which to try once more.
  if (request.recall)
    return step({ ...request, recall: false, reached: 'answered' }, consultationScreen.inConsultationPreview);
  return { ...request, failed: request.linked ? 'main-flow-donePreQ-failed' : 'main-flow-phr-not-linked' };
}

/** A consultation keeps its first patient. For a second one it is given up, and the same question is asked anew. */
async function replacement(pass: Pass, taken: Consultation): Promise<StageAnswer> {
  const { request, next } = pass;
  if (isRunning(taken)) {
    // On another phone it has gone to a doctor meanwhile, for the person who was chosen there.
    await look();
    const running = otherRunning();
    if (running) showRunning(running, () => next(withoutConsultation(request)));
    return 'noAction';
  }
  const cancelled = await takeBack({ consultation_id: request.id });
  if (cancelled.code !== 200) {
    showAllResponseMessage(cancelled);
    return { ...request, failed: 'main-flow-phr-not-linked' };
  }
  Constants.PredefinedCategory = taken.qvo_consultation_category_id;
  return askAnew(pass);
}

async function askAnew(pass: Pass): Promise<StageAnswer> {
  const { request } = pass;
  const created = await initConsultation(request, pass.next, pass.isWanted);
  if (!created)
    return oneAtATime(pass) ?? step(withoutConsultation(request), consultationScreen.inConsultationForm);

  // What was done for the one before does not count.
  Object.assign(request, created, { linked: false });
  const { isSent } = await sendToDoctor(request);
  if (isSent) return waitingRoom(pass);
  // Opened again, the preview has the new consultation for its next try.
  return step({ ...request, reached: 'answered' }, consultationScreen.inConsultationPreview);
}

function waitingRoom({ request }: Pass): ConsultationRequest {
  const { recall, ...sent } = request;
  // On this road nobody has asked for the microphone.
  if (recall) askBeforeCall(sent.medium);
  Constants.store?.dispatch(removeKeptQuestion(request.questionBody));
  return step({ ...sent, reached: 'sent' }, consultationScreen.inWaitingRoom);
}
