/*
 * Fetches the reasons that fit a star rating, sends the rating, and does the follow-up for a
 * consultation. Four stars divide the paths: below that a consultation's reasons travel with its
 * rating, from there on afterRating sends them in a call of their own. A chat after a consultation
 * uses another endpoint and service type. afterRating must run after the server has taken the
 * rating, since it reports it as submitted and writes it to the store.
 */
import { trackEvent } from '#/core/analytics';
import { getReasons, rate, rateOfflineChatConsultation, setReasons } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { updateLastConsultation } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import type { ReasonOption } from '../reasons/reasonOptions';

const CONSULTATIONS = 20;
const OFFLINE_CHATS = 25;
/** How often the app may ask a member who is content to rate the app itself. */
const APP_RATING_PROMPTS = '3';

/** What is rated. */
export type Rated = {
  /**
   * Each picked field may be missing; the id alone is required.
   */
  consultation: Pick<
    Partial<Consultation>,
    'medium' | 'info' | 'location' | 'scheduled_to' | 'date_added'
  > & {
    consultation_id: number | string;
  };
  /** Then it is the chat that went on after the consultation. */
  offlineChat?: { serviceId?: number };
};

type Rating = { stars: number; reasonIds: number[]; feedback: string };

export const isHigh = (stars: number): boolean => stars >= 4;

/**
 * Below four stars the medium picks the action: 'Chat' becomes 'chat_user_rating', while a missing
 * or other medium gives 'low rating'. Four and five ask for 'high rating' whatever the medium.
 */
export function fetchReasons({ consultation, offlineChat }: Rated, stars: number) {
  const kind = consultation.medium?.toLowerCase();
  const low = kind === 'chat' || kind === 'video' ? `${kind}_user_rating` : 'low rating';
  return getReasons({
    action: isHigh(stars) ? 'high rating' : low,
    service_type_id: offlineChat ? OFFLINE_CHATS : CONSULTATIONS,
    screen_resolution: '2X',
  });
}

export async function sendRate(
  { consultation: { consultation_id }, offlineChat }: Rated,
  { stars, reasonIds, feedback }: Rating,
): Promise<ApiResponse> {
  // Three stars or more start the count, but a value already stored is left alone, so a later
  // rating doesn't refill it.
  if (stars >= 3 && !(await keyValue.get('rateShow'))) await keyValue.set('rateShow', APP_RATING_PROMPTS);

  const score = String(stars);
  // Spread last, so in rate it replaces the empty reason_ids: 2 stars with [7] send [7] under both
  // names, 5 stars send [].
  const reasons = isHigh(stars) ? undefined : { reason_id: reasonIds, reason_ids: reasonIds };
  if (!offlineChat) return rate({ consultation_id, reason_ids: [], score, feedback, ...reasons });
  return rateOfflineChatConsultation({
    offline_chat_service_id: offlineChat.serviceId ?? '',
    rating_score: score,
    rating_feedback: feedback,
    service_id: consultation_id,
    ...reasons,
  });
}

/** What follows once the server has taken a consultation's rating. */
export function afterRating(
  { consultation: { consultation_id } }: Rated,
  { stars, reasonIds, feedback }: Rating,
  reasons: ReasonOption[],
): void {
  // The labels follow the order of the list, not that of ticking.
  const labels = reasons.filter(({ reasonId }) => reasonIds.includes(reasonId)).map((one) => one.reasonText);
  trackEvent('Consultation Rating Submitted', {
    // Reports know the property by this spelling.
    Platfrom: device.os,
    Score: String(stars),
    Reason: labels.length > 0 ? JSON.stringify(labels) : '',
  });
  if (isHigh(stars)) {
    // Nothing waits for this call, so the steps below don't depend on its answer.
    setReasons({
      action: 'high rating',
      service_type_id: String(CONSULTATIONS),
      reason_ids: reasonIds,
      service_id: consultation_id,
      other_reason_text: feedback,
    });
  }

  updateSubscriptionStatus();
  const { store } = Constants;
  const last = store?.getState().consultationInfo.lastConsultationInfo;
  // Another may have taken its place since.
  if (isSameId(last?.consultation_id, consultation_id))
    store?.dispatch(updateLastConsultation({ memberServiceRating: { rating_score: stars } }));
}
