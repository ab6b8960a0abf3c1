import { expect, type Locator, type Page } from '@playwright/test';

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

/**
 * A double tap, the second of which comes as soon as the first has led to this text: in the same place, or on the
 * button of that name, as if it had come under the finger.
 */
export async function tapTwice(control: Locator, next: string, { onButton = false } = {}): Promise<void> {
  const box = await control.boundingBox();
  if (!box) throw new Error('There is nothing to tap.');
  const finger = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  // Within the page, since a busy machine would take longer than a finger.
  const second = control.page().evaluate(
    async ({ finger, next, onButton }) => {
      const inSight = () =>
        [...document.querySelectorAll('*')].find((view) => {
          if (view.childElementCount > 0 || view.textContent !== next) return false;
          if (onButton && !view.closest('[role=button]')) return false;
          const { x, y, width, height } = view.getBoundingClientRect();
          return view.contains(document.elementFromPoint(x + width / 2, y + height / 2));
        });
      let text = inSight();
      for (; !text; text = inSight()) await new Promise(requestAnimationFrame);
      const touched = onButton ? text : document.elementFromPoint(finger.x, finger.y);
      touched?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 2 }));
    },
    { finger, next, onButton },
  );
  await control.click();
  await second;
}
