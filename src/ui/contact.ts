import { deployment } from '#/core/settings/deployment';
import { links } from '#/platform/links';

/** Opens WhatsApp with a text to send, on the web where the app is missing. */
export async function sendWhatsAppMessage(text?: string | null): Promise<void> {
  if (text === undefined || text === null) return;
  const query = `?text=${encodeURIComponent(text)}`;
  const appLink = `whatsapp://send${query}`;
  const installed = await links.canOpen(appLink);
  await links.open(installed ? appLink : `https://api.whatsapp.com/send${query}`);
}

export function openWhatsAppChat(phone: string): Promise<void> {
  return links.open(`https://${deployment.whatsAppHost}/send?phone=${encodeURIComponent(phone)}`);
}
