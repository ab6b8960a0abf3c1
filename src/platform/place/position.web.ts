import { LONGEST_WAIT_MS, OLDEST_POSITION_MS, type PositionAnswer } from './positionAnswer';

const ERRORS: Record<number, PositionAnswer> = { 1: 'refused', 3: 'late' };

export async function currentPosition(maxAge = OLDEST_POSITION_MS): Promise<PositionAnswer> {
  if (!navigator.geolocation) return 'unavailable';
  return new Promise((resolve) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      ({ code }) => resolve(ERRORS[code] ?? 'unavailable'),
      { timeout: LONGEST_WAIT_MS, maximumAge: maxAge },
    ),
  );
}

/** A browser asks by itself, when it comes to the deed. */
export async function askForLocation(): Promise<void> {}
