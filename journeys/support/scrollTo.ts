import { expect, type Locator, type Page } from '@playwright/test';

/** Turns the wheel over one row of a list until the list has drawn another. */
export async function scrollTo(page: Page, from: Locator, wanted: Locator): Promise<void> {
  await from.hover();
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(wanted).toHaveCount(1, { timeout: 50 });
  }).toPass({ intervals: [0], timeout: 15_000 });
}
