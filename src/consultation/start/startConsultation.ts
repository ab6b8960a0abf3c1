/*
 * Starts a consultation with the chosen medium, one start at a time. While `startingMedium` holds
 * a value, further calls return without effect.
 */
import type { GoOn } from '#/consultation/flow/goOn';
import { Constants } from '#/core/settings/constants';
import { keptQuestion } from '#/core/store/actions';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { registerPresentEvent } from './formPresented';
import { handleMicPermission } from './handleMicPermission';

type Start = { medium: string; questionBody?: string };

/** The medium that was just chosen, until its first screen opens. On a slow network that takes a while. */
export const startingMedium = tinyStore<string | null>(null);

export async function startConsultation(next: GoOn, start: Start): Promise<void> {
  if (startingMedium.get() !== null) return;
  startingMedium.set(start.medium);
  // Set before the first await, the medium stops even a second tap that follows at once. `finally`
  // clears it after a failure too; otherwise no later start would get through.
  await begin(next, start).finally(() => startingMedium.set(null));
}

async function begin(next: GoOn, { medium, questionBody }: Start): Promise<void> {
  // A refusal ends the start before the event, so a form that doesn't open isn't counted as
  // presented.
  if (medium === 'GSM' && Constants.supportVOIP && !(await handleMicPermission())) return;
  registerPresentEvent(medium);
  const state = Constants.store?.getState();
  // A kept question counts as well, but its text isn't copied: `preQuestionBody` stays as it was
  // passed in, and `haveFollowUp: false` goes along.
  const hasQuestion = questionBody || (state && keptQuestion(state));
  const question = hasQuestion && { preQuestionBody: questionBody, haveFollowUp: false };
  await next({ medium, ...question });
}
