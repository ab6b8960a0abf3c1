import { cancelConference } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';

const AGAIN = 10_000;

/** What the member has left while the server has yet to hear of it, each with its latest try. */
const givenUp = new Map<string, { answer?: Promise<unknown> }>();

/** The app doesn't lead the member back into it. */
export const isGivenUp = (consultationId: number | string): boolean => givenUp.has(String(consultationId));

/** The doctor calls once more, so it is again the member who decides. */
export function stopGivingUp(consultationId: number | string): void {
  givenUp.delete(String(consultationId));
}

/** Settles with the tries that are under way: until then the server takes no other consultation. */
export async function triesAnswered(): Promise<void> {
  await Promise.all([...givenUp.values()].map(({ answer }) => answer));
}

/** Cancels a consultation that the member has left, until the server has answered. Settles with that answer. */
export async function giveUp(
  consultationId: number | string,
): Promise<ApiResponse<Consultation> | undefined> {
  const key = String(consultationId);
  const session = sessionNumber();
  const turn: { answer?: Promise<unknown> } = {};
  givenUp.set(key, turn);
  while (givenUp.get(key) === turn && session === sessionNumber()) {
    const answer = cancelConference({ consultation_id: consultationId });
    turn.answer = answer;
    const response = await answer;
    if (response.code === 200 || isRefusal(response.code)) {
      if (givenUp.get(key) === turn) givenUp.delete(key);
      return response;
    }
    await new Promise((resolve) => setTimeout(resolve, AGAIN));
  }
  return undefined;
}
