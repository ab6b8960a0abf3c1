import { cancelConference } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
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
export function isGivenUp(consultationId: Id): boolean {
  const isLeft = storage.getBoolean(entryOf(consultationId)) === true;
  if (isLeft && !tries.has(String(consultationId))) giveUp(consultationId);
  return isLeft;
}

let lastLeft: { id: string; at: number } | undefined;

/** On this phone. The server hears of it by `giveUp` alone. */
export function noteLeft(consultationId: Id): void {
  lastLeft = { id: String(consultationId), at: steadyNow() };
}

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
export async function giveUp(consultationId: Id): Promise<ApiResponse<Consultation> | undefined> {
  const key = String(consultationId);
  noteLeft(consultationId);
  const session = sessionNumber();
  const turn: { answer?: Promise<unknown> } = {};
  tries.set(key, turn);
  storage.set(entryOf(consultationId), true);
  while (tries.get(key) === turn && session === sessionNumber()) {
    const answer = cancelConference({ consultation_id: consultationId });
    turn.answer = answer;
    const response = await answer;
    if (response.code === 200 || isRefusal(response.code)) {
      if (tries.get(key) === turn) stopGivingUp(consultationId);
      return response;
    }
    await new Promise((resolve) => setTimeout(resolve, AGAIN));
  }
  return undefined;
}
