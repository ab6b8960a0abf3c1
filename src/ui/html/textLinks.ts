import { links } from '#/platform/links';

const PHONE = /^tel:\s*(\+?[\d\s().-]+)$/i;
const MAIL = /^mailto:\s*([^\s?]+@[^\s?]+)/i;

/**
 * Opens a number or a mail address that a text names, in the phone's own app, where the user goes on. Nothing but the
 * number and the address gets there, since a text may come from anybody.
 */
export function opensPhoneOrMail(address: string): boolean {
  const number = PHONE.exec(address)?.[1]?.replace(/[^+\d]/g, '');
  const receiver = MAIL.exec(address)?.[1];
  if (number) links.open(`tel:${number}`);
  else if (receiver) links.open(`mailto:${receiver}`);
  return Boolean(number || receiver);
}

/** Authors leave out what a browser adds: "www.example.com". */
export const wholeAddress = (address: string): string =>
  /^www\./i.test(address.trim()) ? `https://${address.trim()}` : address;
