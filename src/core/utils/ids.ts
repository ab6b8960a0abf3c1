/** The servers send an id as a number or as a text. */
export const isSameId = (one: number | string | undefined, other: number | string | undefined): boolean =>
  String(one) === String(other);
