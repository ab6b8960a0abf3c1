/** What the server sends as a yes or no. */
export type Flag = boolean | 0 | 1;

/** A record whose fields belong to the feature that shows it. */
export type FreeRecord = Record<string, unknown>;

/** The body of a reply of which only the code counts. */
export type Unread = unknown;
