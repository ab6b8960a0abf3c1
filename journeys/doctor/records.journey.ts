/*
 * Covers what remains of a consultation once it is over: the inbox, the tabs of its details, the
 * printed recommendation, referrals and the banner on the home screen. The tests change records in
 * the service's world, mostly before the sign-in so that the app loads them as they should be, and
 * then open the inbox or go straight to one consultation. Small locators find rows, tabs and the
 * banner, and one helper checks a downloaded PDF for the tests that print. Some tests drive the
 * app through the handle it exposes in the page, to run a check at once or to read the open
 * routes.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';

import { consultation } from '../../local/data/consultations';
import type { World } from '../../local/world';
import { expect, openScreen, test } from '../fixture';
import { breakOffLast } from '../samples/records';
import { talkToDoctor } from '../support/consultation';
import { alert, lastButton as button, topRoute } from '../support/find';

const row = (page: Page, id: number) => page.getByTestId(`consultation_${id}`);
const tab = (page: Page, index: number) => page.getByTestId(`details_tab_${index}`);
const banner = (page: Page) => page.getByTestId('last_consultation_banner');
/**
 * Gives the world's own record, so it serves both to prepare a consultation by assigning to it and
 * to check it afterwards. It is undefined once the consultation has been deleted.
 */
const stored = (world: World, id: number) => world.consultations.find((one) => one.consultation_id === id);
/**
 * Options for the sign-in that make the app open on this consultation's details.
 */
const details = (consultationId: number) =>
  ({ screen: 'QVConsultationDetails', params: { consultationId } }) as const;

/**
 * Runs the given press and checks the file that comes of it. The press is passed as a function
 * because the wait for the download has to begin first: the array is evaluated from left to right.
 */
async function expectPdfAfter(page: Page, press: () => Promise<void>): Promise<void> {
  const [download] = await Promise.all([page.waitForEvent('download'), press()]);
  expect(download.suggestedFilename()).toMatch(/^\d{13}\.pdf$/);
  // Latin-1 turns every byte into one character, so binary content can be searched as text. The
  // file must begin as a PDF, contain an embedded TrueType font and close with its end marker,
  // which a truncated file would lack. The s flag lets the dots run across line breaks.
  expect(await readFile(await download.path(), 'latin1')).toMatch(/^%PDF-.*\/FontFile2.*%%EOF\s*$/s);
}

test('the inbox pages on after a deletion, and a refused deletion keeps the row', async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  // With the five samples, 2055 is the first row of the second page.
  for (let id = 2100; id > 2050; id -= 1) {
    // Adds 50 consultations, from 2100 down to 2051. Five samples and the 45 from 2100 to 2056
    // fill the first page of 50.
    world.consultations.push(
      consultation({
        consultation_id: id,
        member_id: 101,
        phr_id: 1010,
        question: `Question ${id}`,
        days: 100,
      }),
    );
  }
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Consultations' }).click();
  await row(page, 2998).getByText('Summary will be available shortly').click();
  await expect(page.getByText('Recommendation coming soon')).toBeVisible();

  // Works from the open details, so the second call relies on the refused deletion having left
  // that screen in place.
  const remove = async () => {
    await page.getByTestId('touchable_ic_more').click();
    await button(page, 'Delete Consultation').click();
    await button(page, 'Delete').click();
  };
  service.fail('DELETE consultations/2998', { status: 403, body: { message: 'Not now' } }, 1);
  await remove();
  await expect(alert(page)).toHaveText('Not now');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByText('Recommendation coming soon')).toBeVisible();

  await remove();
  // The neighbouring row shows that the list is back in view. Only then does the absence of the
  // deleted row mean something.
  await expect(row(page, 2997)).toBeVisible();
  await expect(row(page, 2998)).toHaveCount(0);
  expect(stored(world, 2998)).toBeUndefined();

  // The wheel scrolls whatever lies under the pointer, so the pointer is put on the list first.
  await row(page, 2997).hover();
  // After the deletion 2055 moves up from place 51 to 50. A second page fetched by skipping 50
  // rows would begin at 2054 and lose it. The other id is the last one added, so the list has to
  // be read to its end.
  for (const id of [2055, 2051]) {
    await expect(async () => {
      await page.mouse.wheel(0, 600);
      // A short look, so that a row not yet there leads to the next turn of the wheel. A count of
      // one also rules out a row listed twice.
      await expect(row(page, id)).toHaveCount(1, { timeout: 50 });
    }).toPass({ intervals: [0] });
  }
});

test('a recommendation is read tab by tab and printed, after a download that failed', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara');
  await page.getByRole('tab', { name: 'المزيد' }).click();
  await button(page, 'استشاراتي الطبية, 1').click();
  await expect(page.getByText('توصيات الأطباء غير المقروءة: 1')).toBeVisible();
  await row(page, 3001).getByRole('button', { name: 'توصية جديدة' }).click();

  await expect(page.getByText('Type 2 diabetes')).toBeVisible();
  await page.getByRole('radio', { name: 'غير مفيد' }).click();
  await tab(page, 2).click();
  await expect(page.getByText('وظائف الكلى')).toBeVisible();
  // Goes away and comes back, to see that the chosen rating is kept when the tab changes.
  await tab(page, 0).click();
  await expect(page.getByRole('radio', { name: 'غير مفيد' })).toBeChecked();
  expect(stored(service.world, 3001)).toMatchObject({ seen_recommendation: 1, recommendationScore: 0 });

  await page.getByRole('tab', { name: 'الأدوية, 7' }).click();
  await expect(page.getByText(/850.+ملغ.+مرتين يومياً.+بعد الأكل/)).toBeVisible();
  // The status says success but the body is a web page, so the app has to look at the content to
  // notice that this is no PDF.
  service.fail(/recommendation-pdf/, { status: 200, text: '<html>Maintenance</html>' }, 1);
  await button(page, 'تحميل بصيغة PDF').click();
  await expect(alert(page)).toContainText('حدث خطأ');
  await page.getByTestId('alert_action_0').click();
  await expectPdfAfter(page, () => button(page, 'تحميل بصيغة PDF').click());
  await expect(page.getByText('جارٍ تحميل ملف PDF')).toBeHidden();

  await button(page, 'رجوع').click();
  // The inbox heading is awaited first, and only then is the mark of a new recommendation expected
  // to be gone.
  await expect(page.getByText('استشاراتي الأخيرة')).toBeVisible();
  await expect(page.getByRole('button', { name: 'توصية جديدة' })).toHaveCount(0);
});

test('in Arabic a dose keeps its order beside a unit that has no translation', async ({
  page,
  signInAs,
  service,
}) => {
  const tags = [
    { dosage: '1-2', unit_of_dose: 'capsules', frequency: 'Q6H', relation_with_food: '30 min ac' },
  ];
  // Replaces the whole recommendation before the sign-in, so that the tab shows this one medicine.
  Object.assign(stored(service.world, 3001) ?? {}, { recommendationInfo: { fda_drugs: { tags } } });
  await signInAs(page, 'sara', details(3001));
  await tab(page, 1).click();

  // The pieces in the order in which they are written, without regard to where they appear on the
  // line.
  const pieces = ['1', '2', 'كبسولة', 'Q6H', '30', 'min'];
  // Text order in the page says nothing of the order on the screen, so the place of a piece is
  // measured there. The pieces are then sorted by their left edge, the rightmost first.
  const fromTheRight = await page.getByText('Q6H').evaluate((line, pieces) => {
    const text = line.firstChild as Text;
    const placeOf = (piece: string) => {
      const range = new Range();
      range.setStart(text, text.data.indexOf(piece));
      range.setEnd(text, text.data.indexOf(piece) + piece.length);
      return range.getBoundingClientRect().left;
    };
    return pieces.toSorted((a, b) => placeOf(b) - placeOf(a));
  }, pieces);
  // Read from the right, 2 comes before 1, because the range 1-2 runs from left to right as one
  // unit inside the Arabic line. For the same reason "min" lies to the right of 30.
  expect(fromTheRight).toEqual(['2', '1', 'كبسولة', 'Q6H', 'min', '30']);
});

test("a Saudi prescription first asks for the patient's data, and only once", async ({
  page,
  signInAs,
  service,
}) => {
  service.world.configuration.start.userCountryCode = 'SA';
  await signInAs(page, 'omar', { lang: 'en', ...details(2991) });
  await tab(page, 1).click();
  await button(page, 'Download as PDF').click();

  await page.getByRole('textbox', { name: 'Weight (KG)' }).fill('٨٢');
  await button(page, 'Nationality').click();
  await button(page, 'Search').click();
  await page.getByTestId('FloatSearchBar2').fill('Saudi');
  await page.getByText('Saudi Arabia').last().click();
  const number = page.getByRole('textbox', { name: 'National Number / Iqama Number' });
  // A number beginning with 2 does not go with the Saudi nationality chosen above, so the form
  // stays open with a message and keeps the other entries.
  await number.fill('2234567890');
  await button(page, 'Continue').click();
  await expect(page.getByRole('alert')).toHaveText('The National ID/ Iqama No should start with 1');

  // Typed in Arabic digits, like the weight. The record below must hold both in Western digits.
  await number.fill('١٢٣٤٥٦٧٨٩٠');
  // Continuing leads directly to the file that was asked for, without a second press of the
  // download button.
  await expectPdfAfter(page, () => button(page, 'Continue').click());
  const person = service.world.persons.find(({ phr_id }) => phr_id === 1020);
  expect(person).toMatchObject({ weight: '82', national_no: '1234567890', nationality_id: 45 });

  await tab(page, 2).click();
  await expect(page.getByText('20% Discount', { exact: true })).toHaveCount(2);
  // No form stands in the way now. If it came up again, no download would start and the wait would
  // fail.
  await expectPdfAfter(page, () => button(page, 'Download as PDF').click());
});

test("in the Gulf a referral brings clinics with the fee in the member's currency", async ({
  page,
  signInAs,
  service,
}) => {
  service.world.configuration.start.userCountryCode = 'SA';
  await signInAs(page, 'omar', { lang: 'en', ...details(2990) });
  await expect(page.getByText('Appointment price: 79.30 SAR')).toBeVisible();
  await button(page, 'Book now').click();
  // The booking opens inside the app, in a frame. Its address must carry the clinic's id, and of
  // the token only the beginning is compared.
  await expect(page.locator('iframe')).toHaveAttribute(
    'src',
    /member\/appointment-force-login\?id=2005&token=ey/,
  );
});

test("the home's banner follows the last consultation, and stays away once it is dealt with", async ({
  page,
  signInAs,
  service,
  clock,
  restart,
}) => {
  const { world, url } = service;
  // Makes the app look at the last consultation at once, instead of waiting for an occasion on
  // which it would do so itself.
  const check = () => page.evaluate(() => journeyHandle.checkLastConsultation());
  // The banner offers to add prescribed medicines to the reminders, so the recommendation is given
  // one.
  Object.assign(stored(world, 3001) ?? {}, {
    recommendationInfo: { fda_drugs: { tags: [{ dosage: '1' }] } },
  });
  await signInAs(page, 'sara');
  await check();
  await banner(page).getByRole('button', { name: 'أضف' }).click();
  await openScreen(page, 'HomePage');
  await expect(banner(page).getByText('أضف أدويتك الموصوفة إلى المنبّه')).toHaveCount(0);

  // A consultation that broke off now becomes the last one, and the banner turns from the
  // medicines to it.
  breakOffLast({ world, url, member: world.sample.sara });
  await check();
  await banner(page).getByRole('button', { name: 'نعم' }).click();
  await clock.pass(3000);
  await expect(page.getByText('استشارة الطبيب من جديد')).toBeVisible();
  await expect(banner(page)).toHaveCount(0);

  // The member said yes but started no new consultation, so after a restart the question is there
  // again. This time it is answered with no, matched exactly because so short a word is part of
  // many others.
  await restart(page);
  await banner(page).getByRole('button', { name: 'لا', exact: true }).click();
  await clock.pass(3000);
  await expect(banner(page)).toContainText('شكراً على التأكيد');
  await clock.pass(10_000);
  await expect(banner(page)).toHaveCount(0);

  await restart(page);
  await clock.pass(1000);
  // The home screen must be drawn before the missing banner counts as proof that the answer was
  // remembered.
  await expect(page.getByTestId('plan_card')).toBeVisible();
  await expect(banner(page)).toHaveCount(0);
});

test('what the doctor writes after a call stands first in the tab that was open all along', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Consultations' }).click();
  // The list is loaded here, before the call takes place. The new consultation has to find its way
  // into it later without a restart.
  await expect(row(page, 3001)).toBeVisible();
  const { consultation_id } = await talkToDoctor(page, service, { provider: 'phone' });
  service.world.doctor.close();
  await expect.poll(() => page.evaluate(() => journeyHandle.openRoutes())).toEqual(['HomePage']);
  await clock.pass(3000);
  await expect(page.getByRole('dialog')).toBeVisible();
  // Closes the dialog that came up after the call, which would otherwise cover the tabs.
  await page.goBack();

  await page.getByRole('tab', { name: 'Consultations' }).click();
  await row(page, consultation_id).getByRole('button', { name: 'View' }).click();
  await expect(button(page, /General medicine/)).toBeVisible();
  await expect(page.getByText(/advised you to follow up after/).last()).toBeVisible();
  await tab(page, 1).click();
  await expect(page.getByText('1-2 tablets · Every 8 hours · after food')).toBeVisible();
  await expectPdfAfter(page, () => button(page, 'Download as PDF').click());
});

test('a consultation that broke off is completed from the inbox, once', async ({
  page,
  signInAs,
  service,
}) => {
  const { world, url } = service;
  world.doctor.hold();
  breakOffLast({ world, url, member: world.sample.sara });
  await signInAs(page, 'sara', {
    lang: 'en',
    screen: 'QVConsultationInbox',
    params: { phr: { phr_id: 1010 } },
  });
  // Two quick presses, of which only one may start a consultation. The count of requests below is
  // what proves it.
  await button(page, 'Complete the consultation now').dblclick();

  await expect.poll(() => topRoute(page)).toBe('QVWaitingRoomVariantB');
  expect(service.sent('POST consultations')).toHaveLength(1);
  // The new consultation points to the one that broke off and is for the same patient.
  expect(world.doctor.consultation).toMatchObject({ parent_consultation_id: 3050, phr_id: 1010 });
});

test('the details of a consultation that broke off ask its question again', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', ...details(2997) });
  await button(page, 'Consult a doctor now').click();
  await button(page, 'New Consultation').click();
  await expect(page.getByText('Is the consultation for you or another person?')).toBeVisible();
  // Exactly one follow-up must exist, and its question is compared with the one stored in the
  // consultation it continues.
  expect(service.world.consultations.filter((one) => one.parent_consultation_id === 2997)).toMatchObject([
    { medium: 'GSM', serviceQuestion: stored(service.world, 2997)?.serviceQuestion },
  ]);
});

test("the partner gets the patient's name and phone, a sponsored hospital nothing", async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  world.configuration.start.userCountryCode = 'SA';
  await signInAs(page, 'omar', { lang: 'en', ...details(2991) });
  await page.evaluate(() => {
    window.open = (address) => {
      document.body.dataset.opened = String(address);
      return null;
    };
  });
  await button(page, 'Book now!').click();
  // If nothing was opened the address is empty, and building a URL from it throws, which fails the
  // test.
  const opened = new URL((await page.locator('body').getAttribute('data-opened')) ?? '');
  // The values are compared as a full list in their order, so any further parameter would fail as
  // well.
  expect([...opened.searchParams.values()]).toEqual(['عمر', 'ناصر', world.sample.omar.phone]);

  // Turns the referral into one for a specialty that the sponsored hospital can serve. It is done
  // before the details are opened.
  Object.assign(stored(world, 2990) ?? {}, {
    qvo_consultation_category_id: 28,
    predictedSpecialties: [{ specialty_id: 1 }],
    recommendationInfo: { doctorReferral: { data: [{ specialty_id: 1, name_en: 'General medicine' }] } },
  });
  await openScreen(page, 'QVConsultationDetails', { consultationId: 2990 });
  await page.getByText('Sana Al Waha Hospital').click();
  // Anchored at the end, so nothing may follow the one parameter: the patient's data is not passed
  // on.
  await expect(page.locator('iframe')).toHaveAttribute('src', /hospital-3\.example\.com\/?\?bodyOnly=true$/);
});

test("a doctor's answer after the consultation shows at his recommendation, until it is read", async ({
  page,
  signInAs,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await openScreen(page, 'QVConsultationDetails', { consultationId: 3001 });
  await button(page, 'New message from the doctor').click();
  await expect(page.getByText('The doctor will reply when he/she is available')).toBeVisible();
  await clock.pass(2000);
  await page.goBack();
  // The label has gone back to the plain one, which shows that opening the conversation counted as
  // reading the message.
  await expect(button(page, 'Message the doctor')).toBeVisible();
});
