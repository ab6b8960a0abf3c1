import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { withInfo } from '#/consultation/shared/consultationRecord';
import { giveUp, isGivenUp, triesAnswered } from '#/consultation/tracking/giveUp';
import { cancelConference, createConsultation, getCurrentConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { hasPlanEnded } from '#/subscriptions/shared/hasPlanEnded';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { idsOf } from './uploadPendingFile';

export type Created = Pick<ConsultationRequest, 'id' | 'pusherConnection'>;

type Creating = { asked: string; created: Promise<Created | false>; isWanted: (() => boolean)[] };

let underWay: Creating | undefined;
atLogout(() => {
  underWay = undefined;
});

/**
 * Creates the consultation, or says why not, unless the plan has ended: that is the caller's. Whoever asks the same
 * while it is being created gets that one, and another question comes after it. What nobody waits for any more is given
 * up.
 */
export function initConsultation(
  request: ConsultationRequest,
  isWanted = () => true,
): Promise<Created | false> {
  const { questionBody, medium, parentConsultationId } = request;
  const asked = JSON.stringify([questionBody, medium, fileIdsOf(request), parentConsultationId]);
  if (underWay?.asked === asked) {
    underWay.isWanted.push(isWanted);
    return underWay.created;
  }

  const before = underWay?.created;
  const wishes = [isWanted];
  const session = sessionNumber();
  const begin = async () => {
    await before;
    if (session !== sessionNumber()) return false;
    const made = await create(request).finally(() => {
      if (underWay?.created === created) underWay = undefined;
    });
    if (!made || wishes.some((isStillWanted) => isStillWanted())) return made;
    if (made.id) giveUp(made.id);
    return false;
  };
  const created = begin();
  underWay = { asked, created, isWanted: wishes };
  return created;
}

async function create(request: ConsultationRequest): Promise<Created | false> {
  const body = bodyOf(request);
  const session = sessionNumber();
  let isOldGone = request.hasGivenUp;
  request.hasGivenUp = undefined;
  // After each wait, what follows would read, cancel and ask in the name of whoever has signed in since.
  await triesAnswered();
  if (session !== sessionNumber()) return false;
  let response = await createConsultation(body);
  if (session !== sessionNumber()) return false;

  const unsent = isCreated(response) ? undefined : await readUnsent();
  // On a bad connection the server may have created it, and only its answer was lost.
  const isOwn = unsent && isAskedBy(unsent, body) && !isGivenUp(unsent.consultation_id);
  if (isOwn && unsent.pusherConnection) return createdOf(unsent);
  // Or the cancel of an earlier try was lost, and that one stands in the way of every other question.
  if (unsent && (await cancelConference({ consultation_id: unsent.consultation_id })).code === 200) {
    response = await createConsultation(body);
  }

  const hasEnded = !isCreated(response) && (await hasPlanEnded(response));
  if (session !== sessionNumber()) return false;
  // A server may let nobody ask while a call is booked.
  if (request.replaces && !hasEnded && isRefusal(response.code)) {
    const cancelled = await cancelBooked(request.replaces);
    if (cancelled?.code === 200) {
      request.replaces = undefined;
      isOldGone = true;
      response = await createConsultation(body);
    }
  }

  if (isCreated(response) && response.data) return createdOf(response.data);
  if (isOldGone) QVAlert.show({ title: t('oldAppointmentIsGone'), body: getErrorMsg(response) });
  else if (!hasEnded) showAllResponseMessage(response);
  return false;
}

const isCreated = ({ code, data }: ApiResponse<Consultation>) => code === 200 && data?.pusherConnection;

const createdOf = ({ consultation_id, pusherConnection }: Consultation): Created => ({
  id: consultation_id,
  pusherConnection,
});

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

/** The member's consultation that exists, and that no doctor has heard of. */
async function readUnsent(): Promise<Consultation | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: 'info,pusherConnection' });
  return code === 200 && data?.status === 'pre_question' ? withInfo(data) : undefined;
}

function isAskedBy(record: Consultation, body: ReturnType<typeof bodyOf>): boolean {
  const files = (ids: unknown[] = []) => ids.map(String).sort().join();
  return (
    record.questionBody === body.consultation &&
    record.medium === body.medium &&
    files(idsOf(record.attachments ?? [])) === files(body.attachments_ids)
  );
}
