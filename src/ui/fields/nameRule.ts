const LETTER = '\u0600-\u065F\u066A-\u06EF\u06FA-\u06FFa-zA-Z';

/** Arabic and Latin letters, then also what stands between them: "Al-Masri", "O'Neil", "J. Haddad". */
export const NAME = `^[${LETTER}][${LETTER} .'’-]*$`;
