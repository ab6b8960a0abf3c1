/**
 * What a full or damaged store won't change: it holds in memory until the app ends. So nothing stops that only leaves a
 * note, and who logs out has left. Null is an entry that was to go.
 */
export const refusedChanges = <Value>() => new Map<string, Value | null>();
