import type { homeParts } from '#/home/bodies/homeParts';
import { tinyStore } from '#/ui/hooks/tinyStore';

/** What the first picture does without. It arrives together with the screens of the features. */
export const laterParts = tinyStore<typeof homeParts | undefined>(undefined);

/** True once the splash has gone. What lies beyond the first screen's edge is drawn only then. */
export const isUncovered = tinyStore(false);
