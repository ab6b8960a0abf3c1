/*
 * Checks the home page for guests, members and subscribers: what it shows, what it leads to, and
 * what it remembers over a restart. Most tests shape the service's world or the phone's answers
 * first, because the app reads them as it starts, and then move the test clock instead of waiting.
 * Positions are measured where the layout must not jump. The last tests cover the start itself,
 * with a link that signs in and with hosted texts that are partly broken.
 */
import type { Page } from '@playwright/test';

import { ownPhr } from '../local/world';
import texts from '../src/strings/main.ar.json';
import { expect, test } from './fixture';
import { bookedOne, recommendedOne } from './samples/doctor/calls';
import { restartedItself } from './support/app';
import { waitForDoctor } from './support/consultation';
import { button, topRoute } from './support/find';

const BANNERS_COME = 4500;
const DAY = 24 * 60 * 60 * 1000;

/**
 * Gives undefined when the element has no box. Comparisons of order wrap it in Number(), which
 * turns that into NaN and makes them fail.
 */
const topOf = async (page: Page, testId: string) => (await page.getByTestId(testId).boundingBox())?.y;

test("a guest's home stands still while its cards arrive, and leads to the sign-in and to the other language", async ({
  page,
  open,
  clock,
}) => {
  await open(page);
  await expect(page.getByTestId('home_medium_Chat').getByTestId('ic_unseen_indicator')).toBeVisible();
  // Measured before the banners come, so that a card pushing the section down would show as a
  // different value.
  const before = await topOf(page, 'box_homeMedsSection');
  await clock.pass(BANNERS_COME);
  await expect(page.getByTestId('adZone_0')).toBeVisible();
  expect(await topOf(page, 'box_homeMedsSection')).toBe(before);

  await page.getByTestId('join_slider').getByRole('button').click();
  await expect.poll(() => topRoute(page)).toBe('QVAuthLandingPage');
  await page.goBack();
  await page.getByTestId('home_language').click();
  await clock.pass(1000);
  await expect(button(page, 'Log In')).toBeVisible();
  await expect(page.getByTestId('searchBarCTA')).toHaveCount(0);
});

test('a member whose card has not paid is offered a plan, is told, and is a subscriber after paying', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  // Set before the sign-in, so that the retry further down finds a card that pays.
  for (const card of service.world.payments.cards) card.kind = 'pays';
  await signInAs(page, 'tariq');
  await restart(page);
  await expect(button(page, 'دون اشتراك')).toBeVisible();
  await expect(button(page, 'اشترك الآن')).toHaveCount(2);
  await clock.pass(5000);
  await button(page, 'إعادة محاولة الدفع').click();
  await expect(page.getByTestId('home_plan')).toBeVisible();
  await expect(page.getByTestId('join_slider')).toHaveCount(0);
});

test("a subscriber's home shows the booked follow-up, and the consultation that waits in place of the mediums", async ({
  page,
  signInAs,
  service,
}) => {
  bookedOne({ world: service.world, member: service.world.sample.sara });
  await signInAs(page, 'sara');
  await expect(page.getByTestId('last_consultation_banner').getByTestId('time_text')).toBeVisible();
  // A smaller y is higher on the page: the follow-up stands above the medical services.
  expect(await topOf(page, 'last_consultation_banner')).toBeLessThan(
    Number(await topOf(page, 'ourMedicalServices')),
  );

  await waitForDoctor(page, service);
  await page.getByTestId('minimise').click();
  await expect(page.getByTestId('home_page').getByTestId('waitingDoctorBanner')).toBeVisible();
  await expect(page.getByTestId('home_medium_Chat')).toHaveCount(0);
});

test('a booked follow-up that comes late finds its place kept', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  bookedOne({ world: service.world, member: service.world.sample.sara });
  await signInAs(page, 'sara');
  await expect(page.getByTestId('last_consultation_banner').getByTestId('time_text')).toBeVisible();
  await clock.pass(1000);
  // The reference position, taken once the follow-up is in place. The positions after the restart
  // are held against it.
  const settled = Number(await topOf(page, 'ourMedicalServices'));

  // An init script runs at each page load before the page's own scripts, so after the restart it
  // sees the layout from the beginning. It notes the heading's top at every change of the DOM,
  // which catches a jump that is over before an assertion could look. Whole `document` is observed
  // because the body doesn't exist yet.
  await page.addInitScript(() => {
    const tops: number[] = [];
    Object.assign(window, { tops });
    new MutationObserver(() => {
      const title = document.querySelector('[data-testid="ourMedicalServices"]');
      const top = title?.getBoundingClientRect().top;
      if (top) tops.push(top);
    }).observe(document, { childList: true, subtree: true });
  });
  await restart(page);
  await expect(page.getByTestId('last_consultation_banner').getByTestId('time_text')).toBeVisible();
  await clock.pass(1000);
  const tops: number[] = await page.evaluate('tops');
  // An empty list would pass the next check without having measured anything.
  expect(tops.length).toBeGreaterThan(0);
  // On a busy machine it may stand a few points lower for a moment. The follow-up itself takes some 200.
  expect(tops.filter((top) => Math.abs(top - settled) > 8)).toEqual([]);
});

test('the follow-up that an unread recommendation advises is put off until its day', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  // Changes the row in the world itself, and before the sign-in, so the app gets the
  // recommendation as unread.
  recommendedOne({ world: service.world, member: service.world.sample.sara }).seen_recommendation = 0;
  const advice = page.getByText(/نصحك طبيبك بإجراء متابعة/);
  await signInAs(page, 'sara');
  await expect(advice).toBeVisible();
  await button(page, 'ليس الآن').click();
  await clock.pass(5000);
  await restart(page);
  await clock.pass(1000);
  // The plan card shows that the home has loaded. Without this wait, the advice could be missing
  // simply because nothing is there yet.
  await expect(page.getByTestId('plan_card')).toBeVisible();
  await expect(advice).toHaveCount(0);

  // Eight days on, the day of the follow-up has come and the advice must be back.
  await clock.jump(8 * DAY);
  await restart(page);
  await expect(advice).toBeVisible();
});

test('a mood is recorded, shows in the header, and is asked for again after a day', async ({
  page,
  signInAs,
  restart,
  clock,
}) => {
  await signInAs(page, 'sara');
  await page.getByTestId('mood_Sad').click();
  await clock.pass(1800);
  await expect(page.getByTestId('current_mood')).toHaveText('حزن');
  await button(page, 'استمرار').click();
  await page.getByRole('checkbox', { name: 'النوم' }).click();
  await page.getByRole('dialog').getByRole('textbox').fill('لم أنم جيداً');
  await button(page, 'استمرار').click();
  await expect(page.getByTestId('mood_banner')).toHaveCount(0);

  await restart(page);
  await expect(page.getByTestId('header_mood').getByTestId('largeEmojiSad')).toBeVisible();
  await expect(page.getByTestId('mood_banner')).toHaveCount(0);
  // A minute more than a day, to be clear of the exact limit.
  await clock.jump(DAY + 60_000);
  await restart(page);
  await expect(page.getByTestId('mood_banner')).toBeVisible();
});

test('an allergy that is added on the home keeps one that was recorded meanwhile', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const own = ownPhr(service.world, service.world.sample.sara);
  const recorded = own?.phrAllergies ?? [];
  // The app has to load a record without allergies, or it wouldn't ask the question. Waiting for
  // the question below shows that it has done so before the recorded allergy is put back. From
  // then on the app's copy is out of date, and saving it as it is would wipe that allergy.
  Object.assign(own ?? {}, { phrAllergies: [], having_allergy: null });
  await signInAs(page, 'sara');
  await expect(page.getByTestId('record_question')).toBeVisible();
  // On another phone.
  Object.assign(own ?? {}, { phrAllergies: recorded });
  await page.getByTestId('record_answer_0').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').fill('الفول');
  await clock.pass(1000);
  await sheet.getByTestId('item_0').click();
  await sheet.getByTestId('btn_rightButton').click();
  await clock.pass(2100);
  await expect(page.getByTestId('record_question')).toHaveCount(0);
  // The earlier allergy comes first and the new one after it, with nothing else in the list.
  expect(own?.phrAllergies.map((record) => record.term_id)).toEqual([
    recorded[0]?.term_id,
    expect.any(Number),
  ]);
});

// Makes one test for each edition, as they ask the phone for the opening link under different
// names.
for (const [edition, link] of [
  ['main', 'opened-dynamic-link'],
  ['pregnancy', 'opened-link'],
] as const) {
  test(`a magic link at the ${edition} edition's first start signs in and begins its consultation`, async ({
    page,
    open,
    service,
    clock,
  }) => {
    service.phone.answers[link] = { url: 'https://www.example.com/r/chat' };
    await open(page, { edition });
    // The link that installed the app is followed a while after the start.
    if (link === 'opened-dynamic-link') await clock.jump(5000);
    await page.getByRole('alertdialog').getByRole('button', { name: 'نعم' }).click();
    // The app restarts by itself after the sign-in, and the steps below need the page that comes
    // after that.
    await restartedItself(page);
    await clock.pass(2500);
    await expect(page.getByRole('textbox').first()).toHaveValue('صداع');
    // The stored redirect must be used up, or a later start could begin the consultation again.
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('@consultationRedirect');
  });
}

test('broken rows among the hosted texts leave their texts as they were, and the app running', async ({
  page,
  open,
  restart,
  service,
}) => {
  // The exclamation mark tells a hosted text from the built-in one, which is otherwise the same.
  const hosted = Object.entries(texts).map(([key, ar]) => [key, { ar: `${ar}!` }]);
  const broken = { tabBarHome: { ar: { text: 'x' } }, moreTab: { ar: 7 }, medicalContentTab: 'x' };
  // Spread last, so the three broken rows replace their good ones: an object and a number where
  // the text should be, and a string in place of a whole row.
  Object.assign(service.phone.answers, {
    'text-table/userApp': { ...Object.fromEntries(hosted), ...broken },
  });
  await open(page);
  await restart(page);
  const { tabBarHome, medicalContentTab, questions_and_answers_tab, moreTab } = texts;
  // Three tabs fall back to the built-in text. The one with the mark proves that the hosted table
  // was taken over and not thrown out as a whole.
  const names = [tabBarHome, medicalContentTab, `${questions_and_answers_tab}!`, moreTab];
  await expect(page.getByRole('tab')).toHaveText(names);
});
