import { askBeforeCall } from '#/consultation/start/handleMicPermission';
import { askToRingFor } from '#/ui/overlays/askToRing';

/** The home's card comes back with each visit. */
let lastAsked: string | undefined;

/**
 * Asks this phone to ring for a booked doctor, and for the microphone of his call. `awaited` names him with what the app says of
 * him by now: that his day has come is another thing to be ready for.
 */
export async function expectDoctor(awaited: string, medium: string | undefined): Promise<void> {
  await askToRingFor('doctorIsNotHeard', awaited);
  if (lastAsked !== awaited) askBeforeCall(medium);
  lastAsked = awaited;
}
