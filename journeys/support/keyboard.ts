import type { Page } from '@playwright/test';

/** Covers the lower end of the page as a phone's keyboard does, and tells where that begins. */
export const coverByKeyboard = (page: Page, height = 336): Promise<number> =>
  page.evaluate((covered) => {
    const top = innerHeight - covered;
    Object.defineProperty(visualViewport, 'height', { value: top, configurable: true });
    visualViewport?.dispatchEvent(new Event('resize'));
    return top;
  }, height);
