/*
 * Fetches one consultation with its related records and merges into it the chosen offer and the
 * usefulness score kept on the phone. The other functions report what the member does with the
 * recommendation: opening, seeing and rating it. Loading calls none of them, so the caller decides
 * when each applies. Loading and rating meet in the key-value storage, where saveUsefulness writes
 * the entry that a later loadDetails reads.
 */
import { chooseOffer, type Offer, referralsOf } from '#/consultation/records/offers/chooseOffer';
import { countRecommendations } from '#/consultation/shared/updateCounters';
import { trackEvent } from '#/core/analytics';
import { countryCode } from '#/core/countries/countries';
import { consultationInfo, setRecommendationRating, setRecommendationSeen } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { keyValue } from '#/platform/storage/keyValue';

export type ConsultationDetails = Consultation &
  Offer & {
    /** 1 or 0, as the member has answered on this phone. Not a number before that. */
    recommendationUsefulLocalScore: number;
  };

/**
 * Without an argument join() puts commas between the names, so the request carries one string that
 * starts with 'offlineChatService,info,location.nextShift'.
 */
const expand = [
  'offlineChatService',
  'info',
  'location.nextShift',
  'consultationFdaDrugs.fdaDrug',
  'recommendationInfo',
  'phr',
  'phr.phrDiseases',
  'twPatientCategoryPublicAnswer',
  'twPatientCategoryPublicAnswer.twPatientCategoryQuestion',
  'isDiabetes',
  'allowExport',
  'predictedSpecialties',
  'doctorServiceRating',
  'memberServiceRating',
  'doctorConference',
  'serviceQuestion',
].join();

/**
 * Reader and writer both build the key here, so they cannot drift apart. Consultation 7 gives
 * 'consultation_useful_score_7'.
 */
const scoreKey = (id: number) => `consultation_useful_score_${id}` as const;

/**
 * Number() comes before Boolean() because the text '0' is truthy by itself: '0' gives 0 and then
 * false, '1' gives true, and a missing value gives NaN and then false.
 */
export const hasRecommendation = (record: Consultation): boolean => Boolean(Number(record.recommended));

export async function loadDetails(id: number | string): Promise<ApiResponse<ConsultationDetails>> {
  const response = await consultationInfo({ seen_recommendation: true, expand, id });
  // A refusal's data is its message.
  if (response.code !== 200) return asFailure(response);
  // A success without an id is turned into a failure, because processConsultation needs the id for
  // the storage key.
  if (!response.data?.consultation_id) return { code: 604 };
  return { code: 200, data: await processConsultation(response.data) };
}

async function processConsultation(record: Consultation): Promise<ConsultationDetails> {
  // The result is dropped; the await makes sure that the call has finished before the offer is
  // chosen.
  await countryCode();
  const offer = await chooseOffer(record, currentMember()?.country_id);
  // A failed read counts as no answer, so the details still load without the score.
  const score = await keyValue.get(scoreKey(record.consultation_id)).catch(() => null);
  // Fields of the offer win over fields of the same name in the record. With no stored score
  // parseInt('') gives NaN, so compare with 1 or 0: a plain truth test would confuse a 0 with no
  // answer.
  return { ...record, ...offer, recommendationUsefulLocalScore: Number.parseInt(score ?? '', 10) };
}

export function trackOpened(record: Consultation): void {
  const consultationId = record.consultation_id;
  // Without a referral this is undefined, and spreading it below adds no property to the event.
  const referralSpecialty = referralsOf(record)[0]?.name_en;
  trackEvent('Consultation Recommendation Opened', {
    consultationId,
    addEventForStreamEngine: true,
    ...(referralSpecialty && { referralSpecialty }),
  });
}

/**
 * The count waits for the request, and a rejected request skips it.
 */
export async function noteSeen(consultationId: number | string): Promise<void> {
  await setRecommendationSeen(consultationId);
  countRecommendations();
}

/**
 * The score is stored as text, which parseInt in processConsultation turns back into a number: 1
 * becomes '1' and then 1 again.
 */
export function saveUsefulness(consultation_id: number, score: number): void {
  setRecommendationRating({ consultation_id, score });
  keyValue.set(scoreKey(consultation_id), String(score));
}
