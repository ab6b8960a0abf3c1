import { type CallEvent, lineAfter } from '#/platform/media/callSessionProps';

/** Whose line has dropped: the member's own, or the doctor's. */
export type LostLine = 'own' | 'doctor';

/** Follows a session by its events: who can't be heard, and who else talks there. */
export function watchLines() {
  /** Until the session is joined, too. */
  let isOwnLost = true;
  // A doctor who comes back may be there twice for a while.
  let voices = 0;

  const lostAfter = (event: CallEvent): LostLine | undefined => {
    const line = lineAfter(event);
    if (line) isOwnLost = line === 'lost';
    if (event === 'sessionConnected') voices = 0;
    if (event === 'streamCreated') voices += 1;
    if (event === 'streamDestroyed') voices -= 1;
    return isOwnLost ? 'own' : voices > 0 ? undefined : 'doctor';
  };
  /** The doctor is the first. */
  return { lostAfter, isShared: () => voices > 1 };
}
