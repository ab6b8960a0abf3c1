/** Letters of any language, then also what stands between them: "Al-Masri", "O'Neil", "J. Haddad", "Chloé". */
export const NAME = /^\p{L}[\p{L}\p{M} .'’-]*$/u;
