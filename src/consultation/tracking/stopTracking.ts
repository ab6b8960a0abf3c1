import { Constants } from '#/core/settings/constants';

/** What runs for the consultation that is followed, beside its poll. */
export const tracking = {
  consultationId: undefined as number | undefined,
  leaveChannel: undefined as (() => void) | undefined,
  /** The member is giving it up, so its end is no news to them. */
  isGivenUp: false,
  /** Set while the app waits for the room or the call of a consultation that has begun. */
  handOver: undefined as { retry?: ReturnType<typeof setTimeout> } | undefined,
};

export function removeInterval(): void {
  clearInterval(Constants.ConsultationFlowInterval ?? undefined);
  Constants.ConsultationFlowInterval = null;
}

export function stopTracking(): void {
  removeInterval();
  clearTimeout(tracking.handOver?.retry);
  tracking.leaveChannel?.();
  Object.assign(tracking, {
    consultationId: undefined,
    leaveChannel: undefined,
    isGivenUp: false,
    handOver: undefined,
  });
}
