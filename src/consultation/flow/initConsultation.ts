import { withInfo } from '#/consultation/shared/consultationRecord';
import { createConsultation, getCurrentConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Created = Pick<ConsultationRequest, 'id' | 'pusherConnection'>;

let underWay: Promise<Created | false> | undefined;

/** Creates the consultation, or says why not. Whoever asks while one is being created gets that one. */
export function initConsultation(request: ConsultationRequest): Promise<Created | false> {
  underWay ??= create(request).finally(() => {
    underWay = undefined;
  });
  return underWay;
}

async function create(request: ConsultationRequest): Promise<Created | false> {
  const response = await createConsultation(bodyOf(request));
  const isCreated = response.code === 200 && response.data?.pusherConnection;
  const record = isCreated ? response.data : await createdUnheard(request);
  if (!record) {
    showAllResponseMessage(response);
    return false;
  }
  return { id: record.consultation_id, pusherConnection: record.pusherConnection };
}

function bodyOf(request: ConsultationRequest) {
  const { predefinedQuestionsExists, PredefinedCategory } = Constants;
  Constants.predefinedQuestionsExists = null;
  Constants.PredefinedCategory = null;
  return {
    consultation: request.questionBody,
    language_id: request.languageId,
    attachments_ids: request.attachmentList?.map((file) =>
      typeof file === 'object' ? file.attachment_file_id : file,
    ),
    medium: request.medium,
    is_pre_question: true,
    support_voip: Constants.supportVOIP,
    predicted_category: Boolean(predefinedQuestionsExists),
    qvo_consultation_category_id: PredefinedCategory ?? undefined,
    parent_consultation_id: request.parentConsultationId ?? undefined,
    symptom_data: request.symptom,
  };
}

/** On a bad connection the server may have created it, and only its answer was lost. */
async function createdUnheard({
  questionBody,
  medium,
}: ConsultationRequest): Promise<Consultation | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: 'info,pusherConnection' });
  const record = code === 200 && data ? withInfo(data) : undefined;
  const isSame =
    record?.status === 'pre_question' && record.questionBody === questionBody && record.medium === medium;
  return isSame && record.pusherConnection ? record : undefined;
}
