import { convertToEnglishNum } from '#/core/utils/numbers';

const [NAME, SERVER, ENDING] = ['[A-Z0-9a-z._%+-]+', '([A-Za-z0-9-]+\\.)+', '[A-Za-z]{2,20}'];

/**
 * A typed address as it is sent. On small keys a comma comes for the dot, and keyboards put a blank or a full stop after an
 * address that they complete.
 */
export const typedEmail = (text = ''): string => convertToEnglishNum(text).replace(/^\s+|[\s.]+$/g, '');

/** The address of an account that there is, somewhere in the text. It may have been mistyped when it was made. */
export const KNOWN_EMAIL = `${NAME}@${SERVER}${ENDING}`;

/** Usual slips. A code that resets the password would go to whoever owns that address. Oman's ".om" is none. */
const SLIPS = [
  'gmial|gamil|gmal|gmil|gmai|gmali|gmaill|gnail|gimail|hotmial|hotmal|hotmil|hotmai|hotamil|hotmaill|hormail|homail',
  'yaho|yahooo|yhaoo|yhoo|outlok|oulook|outloo|iclod|icoud',
].join('|');

/** An e-mail address somewhere in the text. */
export const EMAIL = `${NAME}@(?!(${SLIPS})\\.)${SERVER}(?!(con|comm|coom|cim|vom|xom)\\b)${ENDING}`;
