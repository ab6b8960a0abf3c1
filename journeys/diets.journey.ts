/*
 * Walks from the content tab down a long list of diets to one of them, and on to a recipe and its
 * ingredients.
 */
import { expect, test } from './fixture';
import { scrollTo } from './support/scrollTo';

test('from the content tab to a diet of the second page, and to one of its recipes', async ({
  page,
  open,
}) => {
  // Screens that were left may stay in the page, so the last match is the one on top.
  const button = (name: RegExp) => page.getByRole('button', { name }).last();
  await open(page);
  await page.getByRole('tab').nth(1).click();
  await button(/الحميات/).click();
  await scrollTo(page, button(/^حمية السكري \W*Diabetes diet\)/), button(/Weight-loss diet on a budget/));
  await button(/Weight-loss diet on a budget/).click();

  await button(/^الهدف من/).click();
  await expect(page.getByText(/خسارة نصف كيلوغرام/)).toBeVisible();
  await button(/وصفات تناسب حميتك/).click();
  await button(/سلطة العدس/).click();
  await expect(page.getByText('16 غ')).toBeVisible();
  await button(/المكونات/).click();
  await expect(page.getByText('ملعقة كبيرة')).toBeVisible();
});
