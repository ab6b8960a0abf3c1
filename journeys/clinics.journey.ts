/*
 * Follows appointments at a clinic from booking to cancellation, and the files that a member sends
 * there. The tests go through the screens as a member would and judge by what is shown afterwards,
 * not by the requests. Several buttons carry the same name on successive screens, so waits for a
 * text that belongs to one screen stand between the clicks and must stay there.
 */
import type { Page } from '@playwright/test';

import { samplePassword, samples } from '../local/data/members';
import { expect, openScreen, test } from './fixture';
import { doctorAt } from './samples/clinics';
import { button } from './support/find';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

async function chooseScan(page: Page, content: string): Promise<void> {
  await page.getByTestId('choose_file').click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Upload PDF document').click();
  // The file is made in memory and is always called "scan.pdf"; only the content differs, which
  // gives the last test two files of one name.
  await (await chooser).setFiles({
    name: 'scan.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from(content),
  });
}

test('a guest books a video visit through the sign-in, finds it, and cancels it', async ({
  page,
  open,
  service,
}) => {
  const params = {
    locationId: 2002,
    bookingDetails: doctorAt(service.url),
    availableAppointmentTypes: ['Walk-in', 'Video'],
  };
  await open(page, { lang: 'en', screen: 'QVBookingSlotsNew', params });
  await page.getByRole('radio', { name: 'Book a video call' }).click();
  // Today may be over, and on Fridays the clinic is closed.
  await button(page, 'Next day').click();
  // `isVisible` below answers at once, without waiting. This makes sure that the next day is
  // already shown when its name is read.
  await expect(button(page, 'Previous day')).toBeEnabled();
  // Started on a Thursday, the first click leads to Friday and this one to Saturday; on other days
  // one click is enough.
  if (await page.getByText(/^Friday/).isVisible()) await button(page, 'Next day').click();
  await button(page, '05:30 PM').click();

  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples.huda.email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  await button(page, 'Confirm booking').click();
  await button(page, 'Main Menu').click();

  await openScreen(page, 'QVBookingList');
  await expect(page.getByText('Waiting for appointment confirmation.')).toBeVisible();
  await expect(page.getByText('05:30 PM')).toBeVisible();
  await button(page, 'Cancel the appointment').click();
  // The button in the list opens the details, where a button of the same name asks for the reason.
  // Without this wait the second click could hit the list again.
  await expect(page.getByText("Doctor's Bio")).toBeVisible();
  await button(page, 'Cancel the appointment').click();
  await page.getByRole('textbox', { name: /^Enter a reason/ }).fill('I feel better');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByText('The appointment has been canceled')).toBeVisible();
});

test('after a cancellation that failed, the appointment is still listed', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVBookingList' });
  // Only the cancelling request fails; the list can still be loaded.
  service.fail(/^PUT appointments/, { status: 500 });
  await button(page, 'Cancel the appointment').click();
  await expect(page.getByText("Doctor's Bio")).toBeVisible();
  await button(page, 'Cancel the appointment').click();
  await page.getByRole('textbox', { name: /^Enter a reason/ }).fill('I feel better');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByText("Doctor's Bio")).toHaveCount(0);
  // Lets the failed request and what follows it finish, so that the check sees the list as it
  // remains and not as it was for a moment.
  await clock.settle();
  await expect(page.getByText('Booking is confirmed').first()).toBeVisible();
});

test('a clinic gets the results that it asked for, and two files of one name', async ({ page, signInAs }) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVBookingList' });
  await tab(page, 'Visits').click();
  await button(page, 'Visit Details, Dr Basel Qasem').click();
  await expect(page.getByText('HbA1c has improved.')).toBeVisible();

  await tab(page, 'Labs').click();
  await button(page, 'Upload results').first().click();
  await chooseScan(page, 'results');
  await expect(page.getByText('Uploading complete')).toBeVisible();
  await button(page, 'Save').click();
  await page.getByTestId('alert_action_0').click();
  await button(page, 'Upload results').first().click();
  // Opened anew after saving, the popup must show the file that was sent before.
  await expect(button(page, 'scan.pdf')).toBeVisible();
  await page.getByTestId('touchable_ic_close_popup').click();
  // The next tab has a file button with the same test id, so the popup's own must be gone first.
  await expect(page.getByTestId('choose_file')).toHaveCount(0);

  await tab(page, 'Uploads').click();
  await chooseScan(page, 'front');
  await chooseScan(page, 'back');
  // Both uploads must be complete before they are submitted.
  await expect(page.getByText('Uploading complete')).toHaveCount(2);
  await button(page, 'Submit').click();
  await page.getByTestId('alert_action_0').click();
  // Files are not told apart by name: both must still be listed, neither replacing the other.
  await expect(button(page, 'scan.pdf')).toHaveCount(2);
});
