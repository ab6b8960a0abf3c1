/*
 * Tries the app's controls one by one on a gallery page of the local service, apart from the
 * screens that use them. A test opens one part of the gallery, presses a named specimen and
 * watches what the control does with focus, scrolling, errors or files. Apart from the long list,
 * the tests run in Arabic and in English, because the order from left to right has to turn around
 * with the language. Opening a part loads the page anew, so nothing is carried over from the part
 * before.
 */
import type { Page } from '@playwright/test';

import type { LocalService } from '../local/service';
import { expect, test } from './fixture';

/** Opens a part of the page that shows the app's controls. */
async function openControls(page: Page, service: LocalService, part: string, lang: string): Promise<void> {
  await page.goto(`${service.url}/?gallery=${part}&lang=${lang}`);
}

/**
 * The exact name keeps a short one such as "rows" from matching a longer one that contains it.
 */
const specimen = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * The distance is measured from the left edge of the window in both languages, so the larger value
 * is the one further right.
 */
async function leftOf(page: Page, testID: string): Promise<number> {
  const box = await page.getByTestId(testID).boundingBox();
  return box?.x ?? Number.NaN;
}

/** Drags one finger down over the page. */
async function pullDown(page: Page, testID: string): Promise<void> {
  const box = await page.getByTestId(testID).boundingBox();
  if (!box) throw new Error(`${testID} is not shown`);
  const phone = await page.context().newCDPSession(page);
  // Without a height the list of touch points is empty, which is how the protocol describes a
  // finger that has been lifted.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: y === undefined ? [] : [{ x: box.x + box.width / 2, y: box.y + y }],
    });
  await touch('touchStart', 40);
  // Ten moves of 20 pixels, from 60 to 240. With the start at 40 the finger travels 200 pixels, in
  // steps as a real drag does.
  for (let y = 60; y <= 240; y += 20) await touch('touchMove', y);
  await touch('touchEnd');
}

test('a long list holds few rows, and those in sight keep their places while others come and go', async ({
  page,
  service,
}) => {
  await openControls(page, service, 'LongList', 'en');
  const list = page.getByTestId('long_list');
  const rows = list.getByTestId(/^_\d+$/);
  // Moves the list by a distance, negative for upwards. The browser stops at either end, so a
  // million means as far as it goes.
  const scroll = (by: number) =>
    list.evaluate((box, distance) => {
      // The element that scrolls is recognised by its shape: the first div whose content is more
      // than ten times as high as itself.
      const scroller = [...box.querySelectorAll('div')].find(
        (one) => one.scrollHeight > 10 * one.clientHeight,
      );
      if (scroller) scroller.scrollTop += distance;
    }, by);
  await expect(list.getByTestId('_3')).toBeInViewport();

  await scroll(1_000_000);
  await expect(list.getByTestId('_999')).toBeAttached();
  await expect(list.getByTestId('_987')).toBeAttached();
  // The first jump goes to the end of the height known by then. The rows built there can change
  // that height, so a second jump makes sure of the real end.
  await scroll(1_000_000);
  await expect(list.getByTestId('_999')).toBeInViewport();
  // The rows go up to number 999, yet fewer than a hundred may be in the page at once.
  expect(await rows.count()).toBeLessThan(100);

  const topOfRow = async () => (await list.getByTestId('_992').boundingBox())?.y ?? Number.NaN;
  const before = await topOfRow();
  await scroll(-600);
  // Waits until rows above have been built, since it is their arrival that could push row 992 out
  // of place.
  await expect(list.getByTestId('_980')).toBeAttached();
  // Scrolling up by 600 must move the row down by 600, to within half a pixel.
  expect(await topOfRow()).toBeCloseTo(before + 600, 0);

  await scroll(-1_000_000);
  await expect(list.getByTestId('_0')).toBeInViewport();
  await expect(list.getByTestId('_999')).toHaveCount(0);
});

for (const lang of ['ar', 'en'] as const) {
  const isRTL = lang === 'ar';

  test(`an alert and a sheet hold the screen until they are answered (${lang})`, async ({
    page,
    service,
  }) => {
    await openControls(page, service, 'QVAlert', lang);
    await specimen(page, 'two buttons').click();
    const alert = page.getByRole('alertdialog');
    await expect(alert.getByRole('heading')).toBeFocused();
    // Found by role, a button counts only while assistive technology can reach it. None being
    // found means that the alert hides the page behind it.
    await expect(specimen(page, 'two buttons')).toHaveCount(0);
    // Six presses are more than the two buttons need, so the focus goes past the last one and must
    // still not land in an inert part.
    for (let press = 0; press < 6; press++) {
      await page.keyboard.press('Tab');
      expect(await page.evaluate(() => document.activeElement?.closest('[inert]'))).toBeNull();
    }
    const [first, second] = [await leftOf(page, 'alert_action_0'), await leftOf(page, 'alert_action_1')];
    // The first action stands on the right in Arabic and on the left in English.
    expect(first > second).toBe(isRTL);
    await page.getByTestId('alert_action_1').click();
    await expect(alert).toHaveCount(0);
    // Closing gives the focus back to the button that opened the alert.
    await expect(specimen(page, 'two buttons')).toBeFocused();

    await openControls(page, service, 'QVActionSheet', lang);
    const sheet = page.getByRole('dialog');
    await specimen(page, 'rows').click();
    await expect(specimen(page, 'rows')).toHaveCount(0);
    await page.getByTestId('1_actionsheet_btn').click();
    await expect(sheet).toHaveCount(0);

    await specimen(page, 'closed from inside only').click();
    await expect(sheet).toBeVisible();
    // A click near the top of the window, outside the sheet, must not close this one, whereas
    // Escape does.
    await page.mouse.click(195, 40);
    await expect(sheet).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(sheet).toHaveCount(0);
  });

  test(`a form says what is missing, and takes typed and chosen answers (${lang})`, async ({
    page,
    service,
  }) => {
    await openControls(page, service, 'QVTextField', lang);
    const errors = page.getByRole('alert');
    await page.getByTestId('btn_save').click();
    await expect(errors).toHaveCount(3);
    await page.getByTestId('firstName').fill('نور');
    await page.getByTestId('email').fill('nour@example.com');
    // Each answer removes its own error: three at first, one after the name and the e-mail, none
    // after the birthday.
    await expect(errors).toHaveCount(1);

    await page.getByTestId('birthdayPlaceholder').click();
    await page.getByRole('combobox').last().selectOption('1990');
    await page.getByTestId('save_date').click();
    await expect(page.getByTestId('birthdayPlaceholder')).toContainText(/\d\d-\d\d-1990/);
    await expect(errors).toHaveCount(0);
    await page.getByTestId('dosage').click();
    await page.getByRole('button', { name: '1.5', exact: true }).click();
    await expect(page.getByTestId('dosage')).toContainText('1.5');

    await openControls(page, service, 'Choices', lang);
    await specimen(page, 'validate').click();
    await expect(page.getByTestId('requiredField')).toBeVisible();
    await page.getByTestId('femaleBtn').click();
    await expect(page.getByTestId('requiredField')).toHaveCount(0);
    await expect(page.getByTestId('femaleBtn')).toBeChecked();
    const [female, male] = [await leftOf(page, 'femaleBtn'), await leftOf(page, 'maleBtn')];
    expect(female > male).toBe(isRTL);
  });

  test(`a list loads, fails and tries again (${lang})`, async ({ page, service }) => {
    await openControls(page, service, 'QVPaginatedList', lang);
    const failing = page.getByTestId('failing_list');
    await failing.getByTestId('btn_connectionFailedRetry').click();
    await expect(failing.getByText(/ 5$/)).toBeVisible();

    const rows = page.getByTestId('pages_list');
    await specimen(page, 'delete first').click();
    // The space in the pattern keeps rows such as 11 or 21 from matching.
    await expect(rows.getByText(/ 1$/)).toHaveCount(0);
    const last = rows.getByText(/ 67$/);
    // One turn of the wheel may only bring the next page of rows, so hovering and turning are
    // repeated until row 67 shows. The short inner timeout keeps each round brief.
    await expect(async () => {
      await rows.hover();
      await page.mouse.wheel(0, 2000);
      await expect(last).toBeVisible({ timeout: 500 });
    }).toPass();

    await specimen(page, 'reload').click();
    // The deleted row comes back, which shows that the list was loaded again and not just drawn
    // again. The pull further down is proved in the same way.
    await expect(rows.getByText(/ 1$/)).toBeVisible();
    await specimen(page, 'delete first').click();
    await expect(rows.getByText(/ 1$/)).toHaveCount(0);
    await pullDown(page, 'pages_list');
    await expect(rows.getByText(/ 1$/)).toBeVisible();
  });

  test(`a photo and a document reach the service (${lang})`, async ({ page, service, faults }) => {
    // One specimen shows a picture that can't be loaded.
    faults.expect(/cdn\/missing\.jpg/);
    await openControls(page, service, 'Attachments', lang);
    await specimen(page, 'sign in').click();
    await expect(specimen(page, 'sign in')).toHaveCount(0);
    // The world may hold attachments already, so only those added from here on are compared.
    const before = service.world.attachments.length;

    for (const { choice, file } of [
      { choice: 'chooseFromGallery', file: 'src/assets/auth_thumb.png' },
      {
        choice: 'choosePDFDocument',
        file: { name: 'نتائج 2025.PDF', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') },
      },
    ]) {
      const count = await page.getByTestId('confirmRemovingFile').count();
      await page.getByTestId('upload_file').click();
      const chooser = page.waitForEvent('filechooser');
      await page.getByTestId(choice).click();
      await (await chooser).setFiles(file);
      // Waits for each file before the next is chosen, so the service receives them in the order
      // checked below.
      await expect(page.getByTestId('confirmRemovingFile')).toHaveCount(count + 1);
    }
    // The PNG arrives as a JPEG, with its name changed to match. The document keeps its Arabic
    // name and its capitals, while its extension is noted in small letters.
    expect(service.world.attachments.slice(before)).toMatchObject([
      { orginal_file_name: 'auth_thumb.jpg', extension: 'jpeg' },
      { orginal_file_name: 'نتائج 2025.PDF', extension: 'pdf' },
    ]);

    await page.getByTestId('confirmRemovingFile').last().click();
    await page.getByTestId('alert_action_0').click();
    await expect(page.getByTestId('confirmRemovingFile')).toHaveCount(1);
  });
}
