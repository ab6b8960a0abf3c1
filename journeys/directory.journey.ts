/*
 * Plays the medical directory: choosing a city, searching and filtering doctors, using a
 * hospital's links and cancelling an appointment. The tests read the result from the cards on the
 * page and, where it matters, from the requests the service received. Delays and failures are set
 * on the search request itself, before the step that triggers it. The clock is moved after typing,
 * since the search does not follow at once.
 */
import type { Page } from '@playwright/test';

import { expect, openScreen, test } from './fixture';
import { lastButton as button } from './support/find';

const cards = (page: Page) => page.getByTestId(/^doctor_card_\d+$/).filter({ visible: true });
const SEARCH = 'GET locations/elastic-search';

test('a city is chosen by its name and by the position, and its pharmacies are listed page by page', async ({
  page,
  context,
  open,
  service,
  clock,
}) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 32.56, longitude: 35.84 });
  await open(page, { lang: 'en', screen: 'QVDaleelCountry' });
  await page.getByTestId('FloatSearchBar2').fill('amman');
  await button(page, 'Amman، Jordan').click();
  await button(page, /109 Pharmacies/).click();

  const rows = page.getByTestId(/^pharmacy_\d+$/).filter({ visible: true });
  await expect(rows.first()).toContainText('Jordan - Amman');
  await rows.first().hover();
  // Each turn of the wheel may only load another page, so it is repeated until the last pharmacies
  // are there. The mouse was put over the rows first, because the wheel acts on what lies under
  // it.
  await expect(async () => {
    await page.mouse.wheel(0, 4000);
    await expect(page.getByTestId('pharmacy_109')).toBeAttached({ timeout: 200 });
  }).toPass({ intervals: [100], timeout: 15_000 });
  await page.getByPlaceholder(/^Search in/).fill('yasmin');
  await clock.pass(1000);
  await expect(rows).toHaveText([/Yasmin Pharmacy/]);
  // Leaving out the first search, the list asked for pages 1, 2 and 3 once each and in order. The
  // keyword then starts again from page 1.
  expect(
    service
      .sent(SEARCH)
      .slice(1)
      .map(({ query }) => query),
  ).toMatchObject([{ page: '1' }, { page: '2' }, { page: '3' }, { page: '1', keyword: 'yasmin' }]);

  await page.getByTestId('header_country').last().click();
  await button(page, 'Use my current location').click();
  // The position set at the start of the test has to lead to this one city.
  await expect(page.getByTestId(/^search_item_\d+$/)).toHaveText(['Irbid، Jordan']);
  await page.getByTestId('search_item_0').click();
  await expect(rows.first()).toContainText('Jordan - Irbid');
});

test('on a slow network the doctors are always those of the last search and filter', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page, { lang: 'en' });
  // The visit type goes by the country, which the service names shortly after the start.
  await clock.pass(2000);
  await openScreen(page, 'QVDaleelSearchNew');
  await expect(cards(page).first()).toContainText('Dr Rana Shaheen');

  // From here an answer comes late enough to meet a newer search, and must not replace its
  // results.
  service.delay(SEARCH, 500);
  const box = page.getByTestId('doctorNameSearchBar_txt');
  await box.fill('khatib');
  await clock.pass(1000);
  await expect(cards(page).filter({ hasNotText: 'Khatib' })).toHaveCount(0);
  await box.fill('');
  await clock.pass(1000);

  await button(page, 'Filter results').click();
  await button(page, 'Select speciality').click();
  await page.getByTestId('specialty_btn_3').click();
  await button(page, 'Select city').click();
  await button(page, 'Irbid، Jordan').click();
  await button(page, 'Save and continue').click();
  await expect(page.getByTestId('dr_specialty_filter')).toHaveText(['Clinic Booking', 'Cardiology', 'Irbid']);
  // A list of patterns also fixes the number and order of the cards: exactly these three.
  await expect(cards(page)).toHaveText([/Fares Obeid/, /Cardiology/, /Cardiology/]);

  // Only the next search fails, so the retry below gets its answer.
  service.fail(SEARCH, { status: 500 }, 1);
  await button(page, 'Delete Irbid').click();
  await expect(cards(page)).toHaveCount(0);
  await button(page, /try again|retry/i).click();
  // A sixth card shows that the city filter is gone, as there were three with it; its text shows
  // that the speciality still holds.
  await expect(cards(page).nth(5)).toContainText('Cardiology');
});

test("a hospital's profile calls it, shows it on the map, opens its pages and is shared", async ({
  page,
  open,
}) => {
  await open(page, { lang: 'en' });
  const addresses: string[] = [];
  // Collects the addresses outside the page. The two functions replaced next report here instead
  // of opening a window or the sharing sheet.
  await page.exposeFunction('leaveTo', (address: string) => addresses.push(address));
  await page.evaluate('window.open = (address) => leaveTo(address)');
  await page.evaluate('navigator.share = ({ text }) => leaveTo(text)');
  await openScreen(page, 'QVDaleelDetails', { contentId: 11205 });

  for (const name of [/^\+962/, 'Map Location', /^manar-/, /^info@/, /^1000/]) {
    await page.getByRole('link', { name }).click();
  }
  await button(page, 'Share').click();
  // The list is compared in order, so it must match the order of the clicks above, with the shared
  // text last.
  await expect
    .poll(() => addresses)
    .toEqual([
      'tel:+96265551205',
      'https://www.google.com/maps/search/?api=1&zoom=15&query=31.9520,35.9220',
      'https://manar-hospital.example.com',
      'mailto:info@manar-hospital.example.com',
      'https://www.facebook.com/profile.php?id=10000011205',
      'https://www.example.com/الدليل-الطبي/11205',
    ]);
});

test("an appointment is cancelled from the doctor's profile, which then no longer offers it", async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVDaleelSearchNew' });
  await page.getByTestId('doctor_card_2002').click();
  await button(page, 'Cancel an appointment').click();
  await page.getByTestId('alert_action_0').click();
  // The first confirmation has no reason and is held back by the alert, which stays open for it.
  await expect(page.getByText('Please specify a reason')).toBeVisible();
  await page.getByRole('textbox', { name: /^Enter a reason/ }).fill('I am travelling');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByTestId('alertTtile')).toHaveText('Submitted Successfully');
  expect(service.world.appointments[0]).toMatchObject({ status: 'cancelled', reason: 'I am travelling' });

  await page.getByTestId('alert_action_0').click();
  await page.getByTestId('doctor_card_2002').click();
  // Waits for the profile to be filled. Before that the button would be missing anyway, and the
  // next check would prove nothing.
  await expect(page.getByText("Doctor's Bio")).toBeVisible();
  await expect(button(page, 'Cancel an appointment')).toHaveCount(0);
});
