/**
 * A name that is written out must be one of `Names`. One that is put together, or comes from the server, may be any.
 * Only of those is an empty object a whole record.
 */
export type Known<Name extends string, Names> = Name extends Names
  ? Name
  : Record<never, never> extends Record<Name, true>
    ? Name
    : Names;
