import { deployment } from '#/core/settings/deployment';
import type { HtmlElement } from '#/core/utils/htmlTree';
import { links } from '#/platform/links/links';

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

/**
 * Where a link of a text leads, with what its author has left to a browser to add: "www.example.com", or a path of our
 * site. Nothing for one that the app can't follow, which is no link then.
 */
export function addressOf({ attributes }: HtmlElement): string | undefined {
  const link = attributes.href?.trim() ?? '';
  if (/^(https?|tel|mailto):/i.test(link)) return link;
  if (/^(www\.|\/\/)/i.test(link)) return `https://${link.replace(/^\/+/, '')}`;
  const isPath = /^[^#?]/.test(link) && !/^[\w+.-]+:/.test(link);
  return isPath ? `https://${deployment.webSiteHost}/${link.replace(/^[./]+/, '')}` : undefined;
}
