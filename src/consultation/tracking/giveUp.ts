import { putBack } from '#/consultation/pre_questions/putBack';
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { cancelConference, consultationInfo, deleteConsultation } from '#/core/endpoints';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { steadyNow } from '#/platform/steadyClock';
import { storage } from '#/platform/storage/fastStore';

const AGAIN = 10_000;
/** As long as a tapped message takes to open its screen. */
const JUST_NOW = 2000;

type Id = number | string;

/** The consultations that this run of the app tries to cancel, each with its latest try. */
const tries = new Map<string, { answer?: Promise<unknown> }>();

/** Outlasts a restart. */
const entryOf = (consultationId: Id) => `givenUp_${consultationId}` as const;

/**
 * The member has left it, and the server has yet to hear of that: the app doesn't lead them back into it. Asked of one
 * that still runs after a restart, this takes the tries up again.
 */
export function isGivenUp(consultationId: Id, cancel = cancelConference): boolean {
  const isLeft = storage.getBoolean(entryOf(consultationId)) === true;
  if (isLeft && !tries.has(String(consultationId))) giveUp(consultationId, cancel);
  return isLeft;
}

let lastLeft: { id: string; at: number } | undefined;

/** What leads there now was pressed before the member left it. */
export const hasJustLeft = (consultationId: unknown): boolean =>
  lastLeft?.id === String(consultationId) && steadyNow() - lastLeft.at < JUST_NOW;

/** The doctor calls once more, so it is again the member who decides. */
export function stopGivingUp(consultationId: Id): void {
  tries.delete(String(consultationId));
  storage.delete(entryOf(consultationId));
}

/** Tells, asked twice, whether the member has left one in between. */
export const lastGivenUp = (): string | undefined => lastLeft?.id;

/** Settles with the tries that are under way: until then the server takes no other consultation. */
export async function triesAnswered(): Promise<void> {
  await Promise.all([...tries.values()].map(({ answer }) => answer));
}

/** Cancels a consultation that the member has left, until the server has answered. Settles with that answer. */
export async function giveUp(consultationId: Id, cancel = cancelConference): Promise<ApiResponse> {
  const key = String(consultationId);
  lastLeft = { id: key, at: steadyNow() };
  const session = sessionNumber();
  const turn: { answer?: Promise<unknown> } = {};
  tries.set(key, turn);
  storage.set(entryOf(consultationId), true);
  while (tries.get(key) === turn && session === sessionNumber()) {
    const answer = cancel({ consultation_id: consultationId });
    turn.answer = answer;
    const response = await answer;
    if (response.code === 200 || isRefusal(response.code)) {
      if (tries.get(key) === turn) stopGivingUp(consultationId);
      return response;
    }
    await new Promise((resolve) => setTimeout(resolve, AGAIN));
  }
  return { code: 704 };
}

/**
 * Cancels a question that no doctor has heard of. It goes from the list of consultations as well, which the whole family
 * reads, unless another phone has sent it meanwhile and a doctor came.
 */
export const takeBack: typeof cancelConference = async (consultation) => {
  const response = await cancelConference(consultation);
  if (response.code === 200) deleteUnheard(consultation.consultation_id);
  return response;
};

/** The answer to a cancel may name no more than the consultation. */
async function deleteUnheard(consultation_id: Id | undefined): Promise<void> {
  const { code, data } = await consultationInfo({ id: consultation_id });
  if (code === 200 && data && !data.accepted_date) deleteConsultation({ consultation_id });
}

/** The same for who leaves it. Whoever still wants it finds it in its form. */
export function leaveUnsent(consultationId: Id): void {
  hideBanner(consultationId, 'Call Completion');
  giveUp(consultationId, takeBack);
  putBack();
}
