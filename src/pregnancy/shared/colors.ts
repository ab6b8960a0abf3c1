/** The pregnancy edition's colour, in both editions. */
export const MAGENTA = '#BE4C96';
