import type { Phone } from './phone';

/** Presses a button of the page in the web view, and has the app follow where the page goes. */
export async function pressOnPage(phone: Phone, label: string): Promise<void> {
  const { sent } = await phone.see('RNCWebView');
  const address: string = sent.newSource.uri;
  const page = await (await fetch(address)).text();
  const [, target] = new RegExp(`formaction="([^"]+)">${label}<`).exec(page) ?? [];
  if (!target) throw new Error(`The page has no button ${label}: ${page}`);
  const answer = await (await fetch(new URL(target, address), { method: 'POST' })).text();
  const [, url] = /location\.replace\("([^"]+)"\)/.exec(answer) ?? [];
  await phone.raise('RNCWebView', 'onShouldStartLoadWithRequest', { url, lockIdentifier: 1 });
}
