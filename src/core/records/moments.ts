declare const inUtc: unique symbol;
declare const onTheWall: unique symbol;

/**
 * A moment as the servers write it: "2024-05-13 22:30:00", in UTC without saying so. To the compiler it is no text,
 * so nobody shows it or takes it for the phone's time: `localMoment` of `core/time/moments.ts` reads it.
 */
export type Moment = { readonly [inUtc]: true };

/**
 * "2024-05-13 10:30:00" by the clock on the wall where an appointment is, wherever the phone is. `dayAndHour` of
 * `core/time/moments.ts` tells what to show.
 */
export type PlaceTime = { readonly [onTheWall]: true };
