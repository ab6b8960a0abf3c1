import type { GoOn } from '#/consultation/flow/goOn';
import { isReadersOwn } from '#/consultation/flow/guestsQuestion';
import { Constants } from '#/core/settings/constants';
import { carryFreeQuestion, keptQuestion } from '#/core/store/actions';
import type { PickedFile } from '#/platform/network/http';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { registerPresentEvent } from './formPresented';
import { handleMicPermission } from './handleMicPermission';

type Start = { medium: string; questionBody?: string; files?: PickedFile[] };

/** The medium that was just chosen, until its first screen opens. On a slow network that takes a while. */
export const startingMedium = tinyStore<string | null>(null);

export async function startConsultation(next: GoOn, start: Start): Promise<void> {
  if (startingMedium.get() !== null) return;
  startingMedium.set(start.medium);
  await begin(next, start).finally(() => startingMedium.set(null));
}

/** A call asks for the microphone first. */
export const mayTalkBy = async (medium: string): Promise<boolean> =>
  medium !== 'GSM' || !Constants.supportVOIP || (await handleMicPermission());

async function begin(next: GoOn, { medium, questionBody, files }: Start): Promise<void> {
  if (!questionBody && (await isReadersOwn()) === undefined) return;
  if (!(await mayTalkBy(medium))) return;
  registerPresentEvent(medium);
  if (!questionBody) Constants.store?.dispatch(carryFreeQuestion());
  const state = Constants.store?.getState();
  const hasQuestion = questionBody || (state && keptQuestion(state));
  const question = hasQuestion && {
    preQuestionBody: questionBody,
    pendingUpload: files,
    haveFollowUp: false,
  };
  await next({ medium, ...question });
}
