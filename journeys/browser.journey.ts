/*
 * Checks what depends on the browser around the app: its Back button, a window wider than a phone,
 * and a second page that plays the phone. `back` is for steps that stay inside the app, because it
 * waits until the app's own history entry is current again. The wide-window tests measure where
 * things are drawn and not just whether they are visible.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test } from './fixture';

/** The browser's Back, and the moment in which the app returns to its own entry of the history. */
async function back(page: Page): Promise<void> {
  await page.goBack();
  await page.waitForFunction(() => history.state !== null, undefined, { polling: 20 });
}

const childAdded = (page: Page) => page.getByRole('dialog').getByRole('button', { name: 'متابعة' });

async function addChild(page: Page): Promise<void> {
  await page.getByTestId('add_person').click();
  await page.getByRole('textbox', { name: 'الاسم الكامل' }).fill('آدم علي');
  await page.getByRole('button', { name: /^تاريخ الميلاد/ }).click();
  await page.getByTestId('save_date').click();
  await page.getByTestId('gender_male').click();
  await page.getByRole('radio', { name: 'ولادة طبيعية' }).click();
  await page.getByTestId('btn_profile_save_btn').click();
  await expect(childAdded(page)).toBeVisible();
}

test('Back asks a form, closes its alert, leaves one screen at a time, and at last the app', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // A locator is looked up anew at every use, so this one serves for each alert that the form
  // opens.
  const question = page.getByRole('alertdialog');
  await signInAs(page, 'sara', { lang: 'en' });
  await service.phone.send('push-tap', { data: { redirect_to: 'personalInfo' } });
  await clock.pass(2000);
  // The changed weight gives the form something to ask about. The first Back opens the alert, the
  // second closes it and keeps the 61, and the third opens it again for the answer "No".
  await page.getByTestId('weight').fill('61');
  await back(page);
  await expect(question).toBeVisible();
  await back(page);
  await expect(question).toBeHidden();
  await expect(page.getByTestId('weight')).toHaveValue('61');
  await back(page);
  await question.getByRole('button', { name: 'No', exact: true }).click();
  await expect(question).toBeHidden();

  await page.getByRole('button', { name: 'Family members' }).click();
  await expect(page.getByTestId('add_person')).toBeVisible();
  await back(page);
  await expect(page.getByRole('tab', { name: 'More' })).toHaveAttribute('aria-selected', 'true');
  await back(page);
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  // Here the plain `goBack` is needed: the blank page has no history state, so `back` would wait
  // until it timed out.
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test.describe('in a wide window', () => {
  test.use({ viewport: { width: 1440, height: 900 }, isMobile: false });

  async function expectInColumn(view: Locator): Promise<void> {
    await expect(view).toBeVisible();
    // A view without a box counts as 0 and fails the first check. The limits are a column of 390
    // in the middle of 1440: (1440 - 390) / 2 = 525, and 525 + 390 = 915.
    const { x = 0, width = 0 } = (await view.boundingBox()) ?? {};
    expect(x).toBeGreaterThanOrEqual(525);
    expect(x + width).toBeLessThanOrEqual(915);
  }

  test('the app, its toast and its popup keep to a column, and Back closes the popup', async ({
    page,
    signInAs,
    service,
  }) => {
    await signInAs(page, 'huda', { edition: 'pregnancy', screen: 'QVPHRFamilyList' });
    await expectInColumn(page.getByTestId('add_person'));
    await service.phone.send('push', { title: 'ردّ طبيبك', data: {} });
    await expectInColumn(page.getByTestId('toast'));
    await addChild(page);
    await expectInColumn(childAdded(page));
    await back(page);
    await expect(childAdded(page)).toBeHidden();
  });

  test('a table, which is sized by the window, gets the width of the column', async ({ page, service }) => {
    await page.goto(`${service.url}/?gallery=QVHtmlView`);
    await expectInColumn(page.getByText('النتيجة'));
  });
});

test('the page that plays the phone sends a member to the family', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara');
  // The new page shares the browser context with the app's page but stays a page of its own; the
  // tap made here must show its effect in the other.
  const phone = await page.context().newPage();
  await phone.goto(`${service.url}/phone`);
  await phone.getByRole('combobox', { name: 'Opens' }).selectOption('The family');
  await phone.getByRole('button', { name: 'Is tapped' }).click();
  await expect(page.getByTestId('add_person')).toBeVisible();
});
