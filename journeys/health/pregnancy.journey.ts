/*
 * Follows a pregnancy from the first calculation to a birth or a loss, for guests and for
 * signed-in mothers, mostly in the pregnancy edition. Dates are counted back from today, so the
 * expected weeks stay the same whenever the tests run. Helpers turn the date lists, start a
 * calculation, tell that a pregnancy has ended, and check that no weeks are shown. The tests then
 * compare the home, after restarts and late or missing replies too, with the pregnancies and
 * persons in the service's world. The last test leaves the weeks aside and tries the tools for
 * names, packing and sounds.
 */
import type { Page } from '@playwright/test';

import { daysAgo } from '../../local/dates';
import { expect, openScreen, test } from '../fixture';
import { signIn } from '../support/app';
import { lookAway } from '../support/clock';
import { lastButton as button, shown } from '../support/find';

const edition = 'pregnancy';
const HUDA = 1050;

/** After a loss it is called the home. */
const openJourney = (page: Page) => page.getByRole('tab', { name: /مشوار الحمل|الرئيسية/ }).click();

/** Turns the three lists of a date. They begin with the first day and the first month. */
async function turnTo(page: Page, date: string): Promise<void> {
  // Takes year, month and day divided by hyphens. The year is chosen by its label, the others by
  // position from zero, so month 03 is index 2 and day 09 is index 8. The day is turned last
  // because a day such as 31 exists in some months only.
  const [year, month, day] = date.split('-').map(Number);
  const wheels = page.getByRole('combobox');
  await wheels.nth(2).selectOption({ label: String(year) });
  await wheels.nth(1).selectOption({ index: Number(month) - 1 });
  await wheels.nth(0).selectOption({ index: Number(day) - 1 });
}

/**
 * Starts where the calculator is already open, be it from the card, the edit button or the tools.
 * The date sheet must have closed before the calculation is pressed.
 */
async function calculateFrom(page: Page, lastPeriod: string): Promise<void> {
  await page.getByRole('button', { name: /أول يوم من آخر دورة/ }).click();
  await turnTo(page, lastPeriod);
  await page.getByTestId('save_date').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, 'احسبي الآن').click();
}

/**
 * Stops at the form or date that belongs to the outcome, which the caller fills in.
 */
async function sayItEnded(page: Page, outcome: string): Promise<void> {
  await button(page, 'هل انتهى الحمل؟').click();
  await button(page, 'نعم').click();
  await button(page, outcome).click();
}

/** Nor of a baby. What is left of the home stands there. */
async function expectNoWeeks(page: Page): Promise<void> {
  // Makes sure first that the home is there. The counts of zero below would also hold on a page
  // that has not loaded yet.
  await expect(page.getByTestId('pregnancy_home')).toContainText('بيمو');
  for (const id of ['week_1', 'week_title', 'weeks_left', 'baby_size', 'calculator_card'])
    await expect(page.getByTestId(id)).toHaveCount(0);
}

test('a guest learns her due date, and follows her weeks', async ({ page, open, restart }) => {
  // 12 * 7 + 3 is 87 days, which the tool has to show as week 12 and day 3.
  const lastPeriod = daysAgo(12 * 7 + 3);
  await open(page, { edition, screen: 'QVPregnancyDueDateTool' });
  await turnTo(page, lastPeriod);
  await button(page, 'احسبي').click();
  await expect(page.getByText('أسبوع 12 / اليوم 3')).toBeVisible();
  await button(page, 'رجوع').click();

  await openJourney(page);
  await expect(page.getByTestId('baby_size')).toBeVisible();
  // The result of the tool is not carried over to the home, which still says 39. The weeks change
  // once the card is filled in with the same date.
  await expect(page.getByTestId('weeks_left')).toContainText('39');
  await page.getByTestId('calculator_card').click();
  await calculateFrom(page, lastPeriod);
  await expect(page.getByTestId('baby_size')).toContainText('حبة برقوق');

  await restart(page);
  await openJourney(page);
  // The whole button must be in view, so the row has to scroll to her own week after the restart
  // by itself.
  await expect(page.getByTestId('week_12')).toBeInViewport({ ratio: 1 });
  // Looking at another week must not change her own: own_week leads back from 25 to 12.
  await page.getByTestId('week_25').click();
  await expect(page.getByTestId('baby_size')).toContainText('كوسا');
  await page.getByTestId('own_week').click();
  await expect(page.getByTestId('week_12')).toBeInViewport({ ratio: 1 });
  await page.getByTestId('week_picture').click();
  await page.getByRole('dialog').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  await page.getByTestId('block_nutrition').click();
  await expect(page.getByRole('dialog')).toContainText('الأكل عن اثنين');
  await button(page, 'إغلاق').click();
  await page.getByTestId('related_term').click();
  await page.getByTestId('related_drug').click();
  await expect(page.getByTestId('term_0')).toHaveText('غثيان الحمل');
  await page.getByTestId('drug_0').click();
  await expect(page.getByText('(Calcium carbonate)')).toBeVisible();
});

test('what a woman has counted as a guest goes on after she signs in, and is written into no record', async ({
  page,
  open,
  service: { world },
  clock,
}) => {
  const lastPeriod = daysAgo(12 * 7 + 3);
  // She has lost one before.
  const lost = {
    id: 9901,
    phr_id: HUDA,
    status: 'inactive',
    miscarriage: 1,
    end_date: daysAgo(150),
  } as const;
  // That pregnancy ended 150 days ago, before the 87 days she counts now, so it must not override
  // the new count when her record is loaded.
  world.pregnancies.push({
    ...lost,
    date_of_last_period_first_day: daysAgo(200),
    baby_gender: null,
    childbirth: null,
  });
  await open(page, { edition });
  await openJourney(page);
  await page.getByTestId('calculator_card').click();
  await calculateFrom(page, lastPeriod);
  await expect(page.getByTestId('week_12')).toBeChecked();

  await signIn(page, 'huda@example.com');
  // Gives the sign-in time to bring her record. Checked at once, week 12 could still be what was
  // there before.
  await clock.pass(4000);
  await expect(page.getByTestId('week_12')).toBeChecked();
  // The lost pregnancy is still the last in the world, so none was added after it, and its fields
  // are unchanged.
  expect(world.pregnancies.at(-1)).toMatchObject(lost);
});

test('a mother goes from her pregnancy through the birth to the page of her child', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'mona', { edition });
  await openJourney(page);
  // The gender is told here, during the pregnancy. The form for the birth is not given it again,
  // yet the child must be stored as male.
  await button(page, 'ذكر').click();
  await expect(page.getByTestId('weeks_left')).toContainText('16');
  await button(page, 'تعديل').click();
  // 39 * 7 days move her on to week 39, close to the birth that follows.
  await calculateFrom(page, daysAgo(39 * 7));
  await expect(page.getByTestId('week_39')).toBeChecked();

  await sayItEnded(page, 'الولادة');
  await page.getByRole('textbox').first().fill('يوسف');
  await page.getByRole('button', { name: /تاريخ الميلاد/ }).click();
  await page.getByTestId('save_date').click();
  await page.getByRole('radio', { name: /قيصرية/ }).click();
  await button(page, /^حفظ/).click();
  await clock.pass(1000);
  await expect(page.getByRole('dialog')).toContainText('تهانينا');
  // Saving the birth has to do two things: end the pregnancy with the kind of birth that was
  // chosen, and add the child as the last person.
  expect(service.world.pregnancies[0]).toMatchObject({ status: 'inactive', childbirth: 'cesarean' });
  expect(service.world.persons.at(-1)).toMatchObject({ name: 'يوسف', gender: 'male' });
  await page.getByRole('dialog').getByRole('button').first().click();
  await expect(page.getByRole('tab', { name: 'أطفالي', selected: true })).toBeVisible();
  await expect(page.getByText('يوسف').locator('visible=true').first()).toBeVisible();
});

test('a birth that is told in the main edition adds a child, and nobody else', async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  const fields = { date_of_last_period_first_day: daysAgo(39 * 7), baby_gender: 'female' };
  // Changes the first pregnancy before the sign-in, so the app loads it with 39 weeks and a girl
  // from the start.
  Object.assign(world.pregnancies[0] ?? {}, fields);
  await signInAs(page, 'mona', { screen: 'QVPhrPregnancy' });
  await page.getByTestId('phr_edit').click();
  await page.getByRole('radio', { name: 'لا', exact: true }).click();
  await page.getByTestId('phr_edit').click();
  await button(page, 'نعم').click();
  await button(page, 'الولادة').click();
  await page.getByRole('textbox').first().fill('ليلى');
  await page.getByRole('button', { name: /تاريخ الميلاد/ }).click();
  await page.getByTestId('save_date').click();
  await button(page, /^حفظ/).click();
  await expect(page.getByTestId('pregnancy_status')).toBeHidden();
  // The pregnancy may be closed a little after the screen has changed, so its status is polled.
  await expect.poll(() => world.pregnancies[0]?.status).toBe('inactive');
  // The gender comes from the pregnancy, as the form is not told it, and type 6 makes her a child
  // of the mother.
  expect(world.persons.at(-1)).toMatchObject({ name: 'ليلى', gender: 'female', phr_relation_type_id: 6 });
});

test('after a loss a mother is offered help, and the weeks no longer count', async ({
  page,
  signInAs,
  service,
  clock,
  restart,
}) => {
  await signInAs(page, 'huda', { edition, screen: 'QVPhrPregnancy' });
  await page.getByRole('radio', { name: 'نعم' }).click();
  // 60 days are 8 weeks and 4 days, since 8 * 7 is 56.
  await turnTo(page, daysAgo(60));
  await page.getByTestId('phr_edit').click();
  await clock.pass(500);
  // From midnight in Amman until the servers' own, it is a day more.
  await expect(page.getByTestId('pregnancy_status')).toContainText(/8 أسابيع و[45]/);
  await button(page, 'رجوع').click();

  await openJourney(page);
  await sayItEnded(page, 'فقدان الجنين');
  await turnTo(page, daysAgo(2));
  await button(page, 'تابعي').click();
  await expect(page.getByRole('dialog')).toContainText('نتمنى لك السلامة');
  expect(service.world.pregnancies.at(-1)).toMatchObject({ miscarriage: 1, end_date: daysAgo(2) });
  await button(page, 'اقرئي المقالات').click();
  await expect(page.getByText('طريق التعافي').locator('visible=true')).toBeVisible();

  await restart(page);
  await openJourney(page);
  await expectNoWeeks(page);
  // From here on the service gives no answer about members or pregnancies. After another restart
  // the home must know of the loss from what the phone has kept.
  service.fail(/members|pregnanc/, 'no answer');
  await restart(page);
  await openJourney(page);
  await expectNoWeeks(page);
});

test('no phone of hers tells of weeks after a loss, until she begins anew', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // Keeps a reference to the object in the world, so that changing it inside lookAway is the same
  // as a change from another phone.
  const [pregnancy] = service.world.pregnancies;
  await signInAs(page, 'mona', { edition });
  await openJourney(page);
  await button(page, 'ذكر').click();
  await expect(page.getByTestId('weeks_left')).toBeVisible();
  await lookAway(page, clock, () => {
    Object.assign(pregnancy ?? {}, { status: 'inactive', miscarriage: 1, end_date: daysAgo(1) });
  });
  await expectNoWeeks(page);

  await page.getByRole('tab', { name: 'أدوات' }).click();
  await button(page, 'حساب مدة الحمل').click();
  // 5 * 7 days after a loss begin a new count, so the weeks must come back, with week 5 as her
  // own.
  await calculateFrom(page, daysAgo(5 * 7));
  await openJourney(page);
  await expect(page.getByTestId('week_5')).toBeChecked();
});

test('what a mother tells while a slow line still brings the old weeks holds', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'mona', { edition });
  await openJourney(page);
  await button(page, 'ذكر').click();
  await expect(page.getByTestId('weeks_left')).toBeVisible();
  // The reply with the old weeks takes 3000 ms. Looking away and back asks for it, and she tells
  // of the loss while it is still under way.
  service.delay('GET members/current-info', 3000);
  await lookAway(page, clock);
  await sayItEnded(page, 'فقدان الجنين');
  await turnTo(page, daysAgo(1));
  await button(page, 'تابعي').click();
  await expect(page.getByRole('dialog')).toContainText('نتمنى لك السلامة');
  await button(page, 'إغلاق').click();
  // Passes well beyond the delay of 3000, so the old reply has come by the time the home is
  // checked.
  await clock.pass(10_000);
  await expectNoWeeks(page);
});

test('a mother picks names, packs her bag, and lets a sound play for a quarter of an hour', async ({
  page,
  signInAs,
  clock,
}) => {
  // Has to be set before the sign-in, as an init script works on pages loaded later. It puts an
  // audio element into the document when it is played, because one made by script alone would not
  // be found by a locator. The original play is still called on the same element.
  await page.addInitScript(() => {
    const { play } = HTMLAudioElement.prototype;
    HTMLAudioElement.prototype.play = function () {
      document.body.append(this);
      return play.call(this);
    };
  });
  await signInAs(page, 'mona', { edition, screen: 'QVTrendingNames' });
  await page.getByRole('radio', { name: 'أنثى' }).click();
  await page.getByTestId('letter_ت').click();
  await shown(page, 'heart_تالا').click();
  await shown(page, 'heart_تقى').click();
  await button(page, 'المفضلة').click();
  // One of two favourites is taken back here, and the list of names must show the change for that
  // one alone.
  await button(page, 'إزالة من المفضلة, تالا').click();
  await button(page, 'رجوع').click();
  await expect(button(page, 'إضافة إلى المفضلة, تالا')).toBeVisible();
  await expect(button(page, 'إزالة من المفضلة, تقى')).toBeVisible();

  await openScreen(page, 'QVCheckListTool');
  for (const item of ['بطانية', 'تمر']) {
    // The same caption is pressed twice, once to open the dialog and once to save the item. The
    // dialog must be gone before the next round.
    await button(page, 'أضيفي مستلزمات الولادة').click();
    await page.getByRole('textbox').fill(item);
    await button(page, 'أضيفي مستلزمات الولادة').click();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  await button(page, 'حذف, بطانية').click();
  // One delete button may be left; the check would fail on two.
  await expect(page.getByRole('button', { name: /^حذف/ })).toHaveAccessibleName('حذف, تمر');

  await openScreen(page, 'QVWhiteNoise');
  await button(page, 'صوت المطر').click();
  await page.getByRole('radio', { name: '15 دقيقة' }).click();
  await button(page, 'تشغيل الصوت').click();
  const sound = page.locator('audio');
  // The recording lasts 8 seconds, so it has to repeat to fill the quarter of an hour.
  await expect(sound).toHaveJSProperty('duration', 8);
  // A pause before the first note would break its start off.
  await expect.poll(() => sound.evaluate((audio: HTMLAudioElement) => audio.currentTime)).toBeGreaterThan(0);
  // Ten minutes are 600 000 ms, so the sound must still play. The jump below brings the sum to 902
  // 000, just past the 900 000 of fifteen minutes, and by then it must have stopped.
  await clock.jump(600_000);
  await expect(sound).toHaveJSProperty('paused', false);
  expect(await page.evaluate(() => navigator.mediaSession.metadata?.title)).toBe('صوت المطر');
  await clock.jump(302_000);
  await expect(sound).toHaveJSProperty('paused', true);
  await expect(button(page, 'تشغيل الصوت')).toBeVisible();
});
