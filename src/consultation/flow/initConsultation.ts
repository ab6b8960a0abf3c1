import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { isRunning, stageOf } from '#/consultation/shared/consultationRecord';
import { giveUp, lastGivenUp, triesAnswered } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { cancelConference, createConsultation, getCurrentConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { begunHere } from '#/core/session/begunHere';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { hasPlanEnded } from '#/subscriptions/shared/hasPlanEnded';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { giveBackQuestion } from './steps';

type Created = Pick<ConsultationRequest, 'id' | 'pusherConnection'>;

/** What was sent last, until somebody goes on with its consultation. */
let sent: ConsultationRequest | undefined;
atLogout(() => {
  sent = undefined;
});

/** Whether this is of a question that the member has left while it was on its way, and may now write anew. */
export const wasLeft = (record: ConsultationRequest): boolean =>
  sent?.questionBody === record.questionBody && sent?.medium === record.medium;

/** Creates the consultation, or says why not, unless the plan has ended or another one runs: that is the caller's. */
export async function initConsultation(
  request: ConsultationRequest,
  isWanted = () => true,
): Promise<Created | false> {
  sent = request;
  const created = await create(request);
  if (!created) return false;
  if (created.id) begunHere.add(created.id);
  if (!isWanted()) {
    // Whoever has asked the same again goes on with it.
    setTimeout(() => {
      const isTakenUp = Constants.store?.getState().consultation?.id === created.id;
      if (created.id && !isTakenUp) giveUp(created.id);
    });
    return false;
  }
  sent = undefined;
  return created;
}

async function create(request: ConsultationRequest): Promise<Created | false> {
  const body = bodyOf(request);
  const session = sessionNumber();
  let isOldGone = false;
  // After each wait, what follows would read, cancel and ask in the name of whoever has signed in since.
  await triesAnswered();
  if (session !== sessionNumber()) return false;
  const leftBefore = lastGivenUp();
  let response = await createConsultation(body);
  // One that the member had left on a slow line has arrived just before this, and is given up only now.
  if (isRefusal(response.code) && lastGivenUp() !== leftBefore) {
    await triesAnswered();
    if (session === sessionNumber()) response = await createConsultation(body);
  }
  if (session !== sessionNumber()) return false;

  const current = isCreated(response) ? undefined : await readCurrent();
  // Asked on another phone. From here on the app follows it, and the caller says that there is one.
  if (current && isRunning(current)) {
    await look();
    return false;
  }
  const isUnsent = current && stageOf(current) === 'asking';
  // It stands in the way of every other question. Another phone that writes it sends it anew.
  if (isUnsent && (await cancelConference({ consultation_id: current.consultation_id })).code === 200) {
    response = await createConsultation(body);
  }

  const hasEnded = !isCreated(response) && (await hasPlanEnded(response));
  if (session !== sessionNumber()) return false;
  // A server may let nobody ask while a call is booked.
  if (request.replaces && !hasEnded && isRefusal(response.code)) {
    // Should the app be closed before the next answer, the question at least is still there.
    giveBackQuestion(request);
    const cancelled = await cancelBooked(request.replaces);
    if (cancelled?.code === 200) {
      request.replaces = undefined;
      isOldGone = true;
      response = await createConsultation(body);
    }
  }

  if (isCreated(response)) return createdOf(response.data);
  if (isOldGone) QVAlert.show({ title: t('oldAppointmentIsGone'), body: getErrorMsg(response) });
  else if (!hasEnded) showAllResponseMessage(response);
  return false;
}

const isCreated = (response: ApiResponse): response is ApiResponse<Consultation> & { data: Consultation } =>
  response.code === 200 && Boolean(Object(response.data).pusherConnection);

const createdOf = ({ consultation_id, pusherConnection }: Consultation): Created => ({
  id: consultation_id,
  pusherConnection,
});

async function readCurrent(): Promise<Consultation | undefined> {
  const { code, data } = await getCurrentConsultation();
  return code === 200 ? data : undefined;
}

const fileIdsOf = ({ attachmentList }: ConsultationRequest) =>
  attachmentList?.map((file) => (typeof file === 'object' ? file.attachment_file_id : file));

function bodyOf(request: ConsultationRequest) {
  const { predefinedQuestionsExists, PredefinedCategory } = Constants;
  Constants.predefinedQuestionsExists = null;
  Constants.PredefinedCategory = null;
  return {
    consultation: request.questionBody,
    language_id: request.languageId,
    attachments_ids: fileIdsOf(request),
    medium: request.medium,
    is_pre_question: true,
    support_voip: Constants.supportVOIP,
    predicted_category: Boolean(predefinedQuestionsExists),
    qvo_consultation_category_id: PredefinedCategory ?? undefined,
    parent_consultation_id: request.parentConsultationId ?? undefined,
    symptom_data: request.symptom,
  };
}
