import { keepUnsent, typedIn } from '#/consultation/chat/outbox';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { isChat, isRunning, isToCome, stageOf } from '#/consultation/shared/consultationRecord';
import { lastGivenUp, leaveUnsent, takeBack, triesAnswered } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { createConsultation, getCurrentConsultation } from '#/core/endpoints';
import type { BookedCall, Consultation, ConsultationRequest } from '#/core/records/consultations';
import { getErrorMsg, hasAnswered, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { begunHere } from '#/core/session/begunHere';
import { rememberMember } from '#/core/session/rememberMember';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { localMoment } from '#/core/utils/moments';
import { hasPlanEnded } from '#/subscriptions/shared/hasPlanEnded';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { GoOn } from './goOn';
import { showUnsent } from './oneAtATime';
import { showScheduledAlert } from './showScheduledAlert';
import { giveBackQuestion } from './steps';

type Created = Pick<ConsultationRequest, 'id' | 'pusherConnection'>;

/** As long as somebody may take from a question's first page to its last. */
const STILL_WRITTEN_MS = 15 * 60_000;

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
  next: GoOn,
  isWanted = () => true,
): Promise<Created | false> {
  sent = request;
  const created = await create(request, next);
  if (!created) return false;
  if (created.id) {
    begunHere.add(created.id);
    // What the doctor before didn't wait for.
    const typed = isChat(request.medium) && typedIn(String(request.parentConsultationId));
    if (typed) keepUnsent(String(created.id), { typed });
  }
  if (!isWanted()) {
    // Whoever has asked the same again goes on with it.
    setTimeout(() => {
      const isTakenUp = Constants.store?.getState().consultation?.id === created.id;
      if (created.id && !isTakenUp) leaveUnsent(created.id);
    });
    return false;
  }
  sent = undefined;
  return created;
}

async function create(request: ConsultationRequest, next: GoOn): Promise<Created | false> {
  const isSameMember = rememberMember();
  const body = bodyOf(request);
  let response = await ask(body);
  // What follows would read, cancel and ask in the name of whoever has signed in since.
  if (!isSameMember()) return false;

  const current = createdBy(response) ? undefined : await readCurrent();
  // Asked on another phone. From here on the app follows it, and the caller says that there is one.
  if (current && isRunning(current)) {
    await look();
    return false;
  }
  const isAsking = current && stageOf(current) === 'asking';
  // It may be this one, whose answer was lost with the line.
  if (isAsking && !begunHere.has(current.consultation_id) && !hasAnswered(response))
    response = await ask(body);
  if (isAsking && isSameMember() && !createdBy(response)) {
    const { consultation_id } = current;
    const age = serverNow() - localMoment(current.date_added).valueOf();
    if (!begunHere.has(consultation_id) && !(age > STILL_WRITTEN_MS)) {
      showUnsent(current, () => next(request));
      return false;
    }
    // An earlier try stands in the way of every other question. That of another phone is still kept there.
    if ((await takeBack({ consultation_id })).code === 200) response = await createConsultation(body);
  }

  const created = createdBy(response);
  if (created || (await hasPlanEnded(response)) || !isSameMember()) return created;
  // A server may let nobody ask while a call is booked. Else both stand, and the member gives up nothing.
  const isInTheWay = isRefusal(response.code);
  if (isInTheWay && request.replaces) return createInstead(request, request.replaces, body, response);
  if (isInTheWay && current && isToCome(current)) showScheduledAlert(current, request, next);
  else showAllResponseMessage(response);
  return false;
}

type Body = ReturnType<typeof bodyOf>;
type Response = ApiResponse<Consultation>;

/** Until the cancel of one that the member has left is answered, the server takes no other. */
async function ask(body: Body): Promise<Response> {
  const isSameMember = rememberMember();
  await triesAnswered();
  if (!isSameMember()) return { code: 704 };
  const lastLeft = lastGivenUp();
  const response = await createConsultation(body);
  // Its answer was lost, and the question is worded anew.
  if ('earlier' in response) begunHere.add(response.earlier.consultation_id);
  // That one may have arrived on its slow line just before this, and be given up only now.
  return isRefusal(response.code) && lastGivenUp() !== lastLeft ? ask(body) : response;
}

/** For who has given a booked call up for this question. */
async function createInstead(
  request: ConsultationRequest,
  booked: BookedCall,
  body: Body,
  refusal: Response,
): Promise<Created | false> {
  // Should the app be closed before the next answer, the question at least is still there.
  giveBackQuestion(request);
  if ((await cancelBooked(booked)).code !== 200) {
    showAllResponseMessage(refusal);
    return false;
  }
  request.replaces = undefined;
  const response = await createConsultation(body);
  const created = createdBy(response);
  if (!created) QVAlert.show({ title: t('oldAppointmentIsGone'), body: getErrorMsg(response) });
  return created;
}

const createdBy = ({ code, data }: Response): Created | false =>
  code === 200 && data?.pusherConnection
    ? { id: data.consultation_id, pusherConnection: data.pusherConnection }
    : false;

async function readCurrent(): Promise<Consultation | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: 'info,phr,scheduledWithLocation' });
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
