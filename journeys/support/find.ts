import { expect, type Page } from '@playwright/test';

type Name = string | RegExp;

export const button = (page: Page, name: Name) => page.getByRole('button', { name, exact: true });

/** Of several buttons of one name, that of the screen or the sheet that opened last. */
export const lastButton = (page: Page, name: Name) => button(page, name).last();

/** Leaves out what the screens below the top one hold. */
export const shown = (page: Page, testID: Name) => page.getByTestId(testID).filter({ visible: true });

export const words = (page: Page, text: Name) => page.getByText(text).filter({ visible: true });

export const alert = (page: Page) => page.getByTestId('alertTtile');

export const openRoutes = (page: Page) => page.evaluate(() => journeyHandle.openRoutes());

export const topRoute = (page: Page) => page.evaluate(() => journeyHandle.openRoutes().at(-1));

export const reaches = (page: Page, route: string) => expect.poll(() => topRoute(page)).toBe(route);

/** The second tap of a double one, which comes when the first has already led on. */
export async function tapAgain(page: Page): Promise<void> {
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
}
