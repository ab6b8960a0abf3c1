let ahead = 0;

/** The service's time, in place of `Date.now()`: a journey that moves the app's clock moves this one with it. */
export const now = (): number => Date.now() + ahead;

export const clockAhead = (): number => ahead;

export function setClockAhead(milliseconds: number): void {
  ahead = milliseconds;
}
