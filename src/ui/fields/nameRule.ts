const LETTER = '\u0600-\u065F\u066A-\u06EF\u06FA-\u06FFa-zA-Z';

/** Arabic and Latin letters, and blanks after the first of them. */
export const NAME = `^[${LETTER}][${LETTER} ]*$`;
