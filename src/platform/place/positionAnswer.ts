export const LONGEST_WAIT_MS = 20_000;
/** For finding one's city, a position of some hours ago is as good as a new one. */
export const OLDEST_POSITION_MS = 9_999_999;

export type Position = { latitude: number; longitude: number };

/** A position, or why there is none: no permission, location switched off, or no answer in time. */
export type PositionAnswer = Position | 'refused' | 'unavailable' | 'late';
