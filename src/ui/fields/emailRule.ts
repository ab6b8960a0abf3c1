/** An e-mail address somewhere in the text. */
export const EMAIL = '[A-Z0-9a-z._%+-]+@([A-Za-z0-9-]+\\.)+[A-Za-z]{2,20}';
