import { isRecent, storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

const KEY = 'voipCallAccepted';
/** A phone that was off for longer may lie in another room, while another one has taken the call. */
const AWAY_MS = 2 * 60_000;

/** The call that was answered last, in the app or on the phone's own call screen, until the phone has left it. */
export const acceptedCall = {
  async id(): Promise<string | undefined> {
    const accepted = await storedValue<{ consultationId?: number | string; startTime?: number }>(KEY);
    return isRecent(accepted?.startTime, AWAY_MS) ? accepted?.consultationId?.toString() : undefined;
  },
  note: (consultationId: string) =>
    keyValue.set(KEY, JSON.stringify({ consultationId, startTime: Date.now() })),
  /** For a phone that is still in it. */
  async noteAgain(consultationId: string): Promise<void> {
    if ((await acceptedCall.id()) === consultationId) await acceptedCall.note(consultationId);
  },
  forget: () => keyValue.remove(KEY),
};
