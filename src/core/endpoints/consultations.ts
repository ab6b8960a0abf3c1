/*
 * Declares the requests around a consultation: asking, booking, cancelling, chat, reasons,
 * ratings, recommendations and attachments. Writes that must not be made twice are given a read of
 * the server's present state and a test that recognises their own result in it. Most of those
 * tests lean on `getCurrentConsultation` or `consultationInfo`. Rows made with `about` tie reads
 * and writes to the same subjects, so a write makes the matching reads old.
 */
import type { Attachment } from '#/core/records/attachments';
import type {
  ChatInfoEntry,
  ChatLogRow,
  Consultation,
  PredictedCategory,
  Reason,
  SymptomTag,
} from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { about, api, type PathValue, type PayloadWith } from './endpoint';
import { once } from './once';

const ofConsultations = about('consultations');
const ofFiles = about('files');

/**
 * The sent fields by which a consultation is recognised when it is read back.
 */
type Asked = { consultation?: string; medium?: string; attachments_ids?: unknown[] };

/**
 * Makes lists of ids comparable whatever their order or type: [3, 12] and ['12', '3'] both become
 * '12,3'. The sort is by text, which is enough since both sides go through it. A missing list
 * equals an empty one.
 */
const idList = (ids: unknown[] = []) => ids.map(String).sort().join();

/**
 * The current consultation counts as the one just sent if it is still in `pre_question` and has
 * the same question, medium and files. `getCurrentConsultation` is declared further down, which
 * works because it is first used when the read runs.
 */
export const createConsultation = once(
  ofConsultations.post('consultations')<Consultation>,
  (_: Asked) => getCurrentConsultation({ expand: 'info,pusherConnection' }),
  (current, sent) => {
    // The question and the files may sit on the record or in its `info`; where both have them,
    // `info` wins. A missing `info` spreads to nothing.
    const { questionBody, attachments } = { ...current, ...current.info };
    const files = attachments?.map((file) => file.attachment_file_id);
    return (
      current.status === 'pre_question' &&
      questionBody === sent.consultation &&
      current.medium === sent.medium &&
      idList(files) === idList(sent.attachments_ids) &&
      current
    );
  },
  { name: 'createConsultation', apartBy: ['consultation', 'medium', 'attachments_ids'] },
);

/** With its patient as they are now. */
const oneConsultation = about('consultations', 'member').get('consultations/{id}', {
  args: 'payload, id',
})<Consultation>;

export function consultationInfo(payload: PayloadWith<{ id?: PathValue; consultation_id?: PathValue }>) {
  // `id` goes before `consultation_id`. With neither, the empty string counts as a missing value:
  // nothing is sent and the caller gets a 404.
  return oneConsultation(payload, payload.id || payload.consultation_id || '');
}

export const getConsultationInbox = ofConsultations.list('consultations', { forceAuth: true })<Consultation>;
export const getCurrentConsultation = ofConsultations.get('consultations/current', {
  forceAuth: true,
  skipEvent: true,
})<Consultation>;
export const getLatestConsultation = ofConsultations.get('consultations/last', {
  forceAuth: true,
  skipEvent: true,
})<Consultation>;
export const followUpConsultations = ofConsultations.list(
  'consultations/follow-up-consultations',
)<Consultation>;
/** Nobody has two booked at a time. */
export const bookFollowUp = once(
  ofConsultations.post('consultations')<Consultation>,
  () => getCurrentConsultation({ expand: 'scheduledInfo' }),
  (current, sent: { scheduled_to?: Moment; medium?: string; follow_up_consultation_id?: number | null }) =>
    current.status === 'scheduled' &&
    current.scheduled_to === sent.scheduled_to &&
    current.medium === sent.medium &&
    current.parent_consultation_id === sent.follow_up_consultation_id &&
    current,
  { name: 'bookFollowUp' },
);
/**
 * Cancelling leaves the consultation in place with the status `closed`, so it is read back by its
 * id. The record itself is handed on, in the shape that the PUT answers with.
 */
export const cancelConference = once(
  ofConsultations.put('consultations/{consultation_id}/cancel')<Consultation>,
  ({ consultation_id }: { consultation_id: PathValue }) => consultationInfo({ id: consultation_id }),
  (record) => record.status === 'closed' && record,
  { name: 'cancelConference', mayBeDone: true, apartBy: ['consultation_id'] },
);
/**
 * A 404 comes back as a 204, since the path ends in the id and a missing consultation is a deleted
 * one.
 */
export const deleteConsultation = ofConsultations.delete('consultations/{consultation_id}');
export const switchToLongWait = api.put('consultations/switch-to-long-wait', { skipEvent: true });
export const linkConsultationWithPHR = api.put('consultations/{consultation_id}/link-with-phr')<{
  message?: string;
}>;
export const donePreQuestions = api.put('consultations/{consultation_id}/done-predefined-question')<{
  success?: boolean;
}>;
export const getPreQuestions = api.get('predefined-questions');
export const answerPreQuestions = api.post('consultation-predefined-questions');
export const getPredefinedQuestions = api.get('consultations/predict-category', {
  skipEvent: true,
})<PredictedCategory>;
export const getSymptoms = api.list('isi/symptoms')<SymptomTag>;
export const setSymptoms = api.post('consultations/set-predicted-tags');
export const getChatLog = api.list('consultations/{consultation_id}/chat-history')<ChatLogRow>;
export const getChatUserInfo = api.list('consultations/{consultation_id}/chat-history-info')<ChatInfoEntry>;
export const updateChatUserInfo = api.put('consultations/{consultation_id}/chat-history-info');
export const rate = ofConsultations.post('consultations/rate');

/**
 * The argument called `id` fills `{service}` here: 'subscriptions' gives `subscriptions/reasons`.
 */
const reasonsOf = api.list('{service}/reasons', { args: 'payload, id' });
const addReasonsTo = api.post('{service}/add-reasons', { args: 'payload, id', forceAuth: true });
/**
 * Keyed by `service_type_id`. Types that are not listed are served by `consultations`.
 */
const reasonServices: Record<number, string> = { 21: 'subscriptions', 24: 'cdm-users', 25: 'offline-chats' };

export function getReasons<Item = Reason>(payload: PayloadWith<{ service_type_id?: number }>) {
  // A type of 24 asks `cdm-users/reasons`. A missing type becomes 0, which is not in the table,
  // and so asks `consultations/reasons`.
  return reasonsOf<Item>(payload, reasonServices[payload.service_type_id ?? 0] ?? 'consultations');
}

export function setReasons(payload: PayloadWith<{ action?: string }>) {
  // Chosen by the action, not by `service_type_id` as in `getReasons`. The payload is sent on with
  // its `action` still in it.
  const service = payload.action === 'patient_offline_chat' ? 'offline-chats' : 'consultations';
  return addReasonsTo(payload, service);
}

/**
 * The chat is closed once `is_active` is 0, '0' or `false`. If the consultation comes without its
 * `offlineChatService`, `Number` gives NaN, which is not taken for closed; hence the `expand` in
 * the read.
 */
export const closeOfflineChat = once(
  ofConsultations.put('offline-chats/{consultation_id}/close')<unknown>,
  ({ consultation_id }: { consultation_id: PathValue }) =>
    consultationInfo({ id: consultation_id, expand: 'offlineChatService' }),
  ({ offlineChatService }) => Number(offlineChatService?.is_active) === 0,
  { name: 'closeOfflineChat', apartBy: ['consultation_id'] },
);
export const rateOfflineChatConsultation = ofConsultations.post('offline-chat-service-rates');

export const setRecommendationRating = ofConsultations.post('recommendations/rate');

const recommendationSeen = ofConsultations.put('recommendations/{consultationId}/seen', {
  args: 'payload, id',
  skipEvent: true,
  // Whoever reads a recommendation marks it, and would be told to read it again.
  quiet: true,
});

export function setRecommendationSeen<Data = unknown>(consultationId: PathValue) {
  // The row takes the payload first, so `null` holds its place and the id fills the path.
  return recommendationSeen<Data>(null, consultationId);
}

export const getDynamicRecommendationQuestions = api.get('dynamic-recommendations/questions');
/**
 * Filed under the member, so answering makes reads of the member old and not those of
 * consultations.
 */
export const dynamicRecommendationAnswer = about('member').post('phrs/{phrId}/answer-dynamic-questions', {
  args: 'id, payload',
});
export const getActionTimeline = api.get('action-timelines');
/**
 * The payload has to hold the id: `{ action_timeline_id: 9 }` goes to `action-timelines/answer/9`.
 */
export const setActionFollowup = api.post('action-timelines/answer/{action_timeline_id}');

export const getAttachments = ofFiles.list('attachments', { forceAuth: true })<Attachment>;
export const getAttachmentsById = api.get('attachments/{attachments_ids}', { forceAuth: true });
export const uploadAttachment = ofFiles.post('attachments', { args: 'payload, file' })<Attachment>;
/**
 * The payload comes first even when there is none to send, so a caller passes `undefined` before
 * the id. A file that is already gone counts as deleted.
 */
export const deleteAttachment = ofFiles.delete('attachments/{id}', { args: 'payload, id' });
