/*
 * Drives clinic visits through a browser page: booking, cancelling and sending in scans. The tests
 * act on the page, then check two sides, what the page shows and what the local service behind it
 * received or now holds. Time moves on the test's own clock, so a step that waits for the app to
 * settle passes or settles that clock. A booking goes from the doctor's card to a free hour, then
 * to a confirmation that sends the request.
 */
import type { Page } from '@playwright/test';

import { samplePassword, samples } from '../../local/data/members';
import { expect, openScreen, test } from '../fixture';
import { button, tapTwice, words } from '../support/find';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/**
 * The wait for the chooser starts before the click that opens it and is awaited only afterwards;
 * begun after the click, it could miss the event. The file name is the same on each call, so two
 * scans differ in content alone.
 */
async function chooseScan(page: Page, content: string): Promise<void> {
  await page.getByTestId('choose_file').click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Upload PDF document').click();
  await (await chooser).setFiles({
    name: 'scan.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from(content),
  });
}

test('a guest books twice with the second doctor through the sign-in, and cancels the later visit', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page, { lang: 'en', screen: 'QVDaleelSearchNew' });
  // Returns the button of the hour without pressing it, so that the caller decides between one tap
  // and two.
  async function chooseTime(time: string) {
    await page.getByTestId('doctor_card_2002').click();
    await button(page, 'Book an appointment').click();
    await page.getByRole('radio', { name: 'Book a video call' }).click();
    // Today may be over, and on Fridays the clinic is closed.
    await button(page, 'Next day').click();
    await expect(button(page, 'Previous day')).toBeEnabled();
    // On a Thursday the first step lands on Friday and a second one goes on to Saturday; on a
    // Friday the first step is enough. isVisible does not wait, so the check above must first
    // prove that the day has changed.
    if (await page.getByText(/^Friday/).isVisible()) await button(page, 'Next day').click();
    return button(page, time);
  }
  async function confirm() {
    await expect(words(page, 'Dr Basel Qasem').last()).toBeVisible();
    await button(page, 'Confirm booking').click();
    await expect(page.getByText('Your appointment is sent successfully')).toBeVisible();
    await clock.pass(4000);
  }

  await (await chooseTime('05:30 PM')).click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples.huda.email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  await confirm();
  await tapTwice(await chooseTime('07:00 PM'), 'Confirm booking', { onButton: true });
  await clock.settle();
  // The one request is the 05:30 booking. Two quick taps on 07:00 may open the confirmation but
  // must not book by themselves.
  expect(service.sent('POST appointments')).toHaveLength(1);
  await confirm();

  await openScreen(page, 'QVBookingList');
  await expect(words(page, 'Dr Basel Qasem')).toHaveCount(2);
  await expect(words(page, /^0[57]:.0 PM$/)).toHaveText(['07:00 PM', '05:30 PM']);
  // The list has the later visit on top, as just checked, so the first button belongs to 07:00.
  await button(page, 'Cancel an appointment').first().click();
  await page.getByRole('textbox', { name: /^Enter a reason/ }).fill('I feel better');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByText('The appointment has been canceled')).toBeVisible();
  // The service keeps the order of booking, unlike the list. Cutting 11 characters drops the date
  // and the space, which leaves '17:30:00'.
  expect(
    service.world.appointments
      .slice(-2)
      .map(({ appointment_date, status }) => [String(appointment_date).slice(11), status]),
  ).toEqual([
    ['17:30:00', 'pending'],
    ['19:00:00', 'cancelled'],
  ]);
});

test('after a cancellation that failed, the appointment is still listed', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVBookingList' });
  service.fail(/^PUT appointments/, { status: 500 });
  await button(page, 'Cancel an appointment').click();
  await page.getByRole('textbox', { name: /^Enter a reason/ }).fill('I feel better');
  await page.getByTestId('alert_action_0').click();
  // The same test id serves two alerts in turn: the first click sends the cancellation, the second
  // answers the alert that follows its failure.
  await page.getByTestId('alert_action_0').click();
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
  await expect(button(page, 'scan.pdf')).toBeVisible();
  await page.getByTestId('touchable_ic_close_popup').click();
  // The popup and the Uploads tab use the same test id, and a click needs exactly one match, so
  // the popup has to be gone first.
  await expect(page.getByTestId('choose_file')).toHaveCount(0);

  await tab(page, 'Uploads').click();
  await chooseScan(page, 'front');
  await chooseScan(page, 'back');
  await expect(page.getByText('Uploading complete')).toHaveCount(2);
  await button(page, 'Submit').click();
  await page.getByTestId('alert_action_0').click();
  await expect(button(page, 'scan.pdf')).toHaveCount(2);
});
