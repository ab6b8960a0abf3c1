import { deployment } from '#/core/settings/deployment';
import { links } from '#/platform/links/links';

const MENTAL_HEALTH_GREETING = 'تحدث مع طبيب نفسي';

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

/** Opens a chat with the service's mental-health line, with its first message written. */
export function askMentalHealthDoctor(): void {
  const text = new URLSearchParams({ text: MENTAL_HEALTH_GREETING });
  links.open(`https://wa.me/${deployment.mentalHealthWhatsApp}?${text}`);
}
