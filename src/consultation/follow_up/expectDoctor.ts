import { newsOfBooked } from '#/consultation/shared/consultationRecord';
import { askBeforeCall } from '#/consultation/start/handleMicPermission';
import type { Consultation } from '#/core/records/consultations';
import { askToRingFor } from '#/ui/overlays/askToRing';

/** Names a booked doctor with what is said of him by now: that his day has come is another thing to be ready for. */
export const awaitedBy = (booked: Consultation): string =>
  `${booked.consultation_id} ${newsOfBooked(booked)}`;

/** The home's card comes back with each visit. */
let lastAsked: string | undefined;

/** Asks this phone to ring for a booked doctor, and for the microphone of his call. */
export async function expectDoctor(awaited: string, medium: string | undefined): Promise<void> {
  await askToRingFor('doctorIsNotHeard', awaited);
  if (lastAsked !== awaited) askBeforeCall(medium);
  lastAsked = awaited;
}
