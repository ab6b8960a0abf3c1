/** A browser follows the time zone by itself. */
export const missedZone = (): string | undefined => undefined;
