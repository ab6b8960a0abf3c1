import { expect, type Page } from '@playwright/test';

import { samplePassword } from '../../local/data/members';
import type { RouteName } from '../../src/core/routes';
import type { JourneyHandle } from '../../src/shell/start/journeyHandle';

declare global {
  var journeyHandle: JourneyHandle;
}

/** Stands for a function among parameters on their way into the page. */
const CALLBACK = '<callback>';

/** Runs in the page before the app: the splash video is over as soon as it is there. */
export function endSplashVideo(): void {
  const watcher = new MutationObserver(() => {
    const video = document.querySelector('[data-testid=splash] video');
    if (!video) return;
    watcher.disconnect();
    video.dispatchEvent(new Event('ended'));
  });
  watcher.observe(document, { childList: true, subtree: true });
}

/** Waits until the app that is starting can be used. */
export async function started(page: Page): Promise<void> {
  const isUncovered = () =>
    Boolean(document.getElementById('root')?.firstChild) &&
    !document.querySelector('#splash, [data-testid=splash]');
  await page.waitForFunction(isUncovered, undefined, { timeout: 30_000 });
}

/** Closes all that stands above the tabs and opens a screen there. A function among its parameters does nothing. */
export async function openScreen(page: Page, name: RouteName, params?: object): Promise<void> {
  expect(await page.evaluate(() => journeyHandle.routeNames()), 'the routes').toContain(name);
  const text = JSON.stringify({ params }, (_, value) => (typeof value === 'function' ? CALLBACK : value));
  await page.evaluate(
    ({ name, text, CALLBACK }) => {
      const { params } = JSON.parse(text, (_, value) => (value === CALLBACK ? () => {} : value));
      journeyHandle.openScreen(name, params);
    },
    { name, text, CALLBACK },
  );
}

/**
 * Signs in as the sign-in screen does, and looks until the member is in. Nobody but the test would hold the sign-in's
 * promise, and now and then the browser drops such a one.
 */
export async function signIn(page: Page, email: string): Promise<void> {
  const account = { email, password: samplePassword };
  await page.evaluate(({ email, password }) => journeyHandle.signIn(email, password), account);
  await page.waitForFunction(() => journeyHandle.isSignedIn());
}

/** Waits until the app has started itself again, as it does after a magic link's sign-in. */
export async function restartedItself(page: Page): Promise<void> {
  await page.waitForFunction(
    () => (performance.getEntriesByType('navigation')[0] as PerformanceNavigationTiming).type === 'reload',
  );
  await started(page);
}

/** The addresses that the app hands to the phone from now on. */
export async function watchLeaving(page: Page): Promise<string[]> {
  const addresses: string[] = [];
  await page.exposeFunction('leaveTo', (address: string) => addresses.push(address));
  await page.evaluate('window.open = (address) => leaveTo(address)');
  return addresses;
}

/** As the phone does when it offers a code that has come. Until one is asked for, a check covers the boxes. */
export async function fillCode(page: Page, code: string): Promise<void> {
  await expect(page.getByTestId('container_digit_0')).toBeFocused();
  await page.getByTestId('container_digit_0').fill(code);
}

/** A browser without a window keeps every page visible. */
export const moveTo = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);
