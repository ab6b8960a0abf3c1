import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

const KEY = 'voipCallAccepted';

/** The call that was answered last, in the app or on the phone's own call screen. */
export const acceptedCall = {
  async id(): Promise<string | undefined> {
    const accepted = await storedValue<{ consultationId?: number | string }>(KEY);
    return accepted?.consultationId?.toString();
  },
  note: (consultationId: string) => keyValue.set(KEY, JSON.stringify({ consultationId })),
  forget: () => keyValue.remove(KEY),
};
