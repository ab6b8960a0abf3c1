import type { Page } from '@playwright/test';

import { samplePassword } from '../local/data/members';
import { daysAgo, dayText, wallClock } from '../local/dates';
import { expect, openScreen, test } from './fixture';
import { bookedOne } from './samples/calls';
import { signIn } from './support/app';
import { lookAway } from './support/clock';
import { saveStart, turnTo } from './support/dates';
import { lastButton as button, shown } from './support/find';

const edition = 'pregnancy';
const HUDA = 1050;
const MONA = 1040;

/** After a loss it is called the home. */
const openJourney = (page: Page) => page.getByRole('tab', { name: /مشوار الحمل|الرئيسية/ }).click();

/** Her home first asks for the baby's gender. */
async function openWeeks(page: Page): Promise<void> {
  await openJourney(page);
  await button(page, 'ذكر').click();
  // From midnight in Amman until the servers' own, it is a day less.
  await expect(page.getByTestId('weeks_left')).toContainText(/1[56]/);
}

async function calculateFrom(page: Page, lastPeriod: string): Promise<void> {
  await page.getByTestId('last_period').click();
  await turnTo(page, lastPeriod);
  await page.getByTestId('save_date').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, 'احسبي الآن').click();
}

async function sayItEnded(page: Page, outcome: string): Promise<void> {
  await button(page, 'هل انتهى الحمل؟').click();
  await button(page, 'نعم').click();
  await button(page, outcome).click();
}

/** Nor of a baby. What is left of the home stands there. */
async function expectNoWeeks(page: Page): Promise<void> {
  await expect(page.getByTestId('pregnancy_home')).toContainText('استشارة الطبيب الآن');
  for (const id of ['week_1', 'week_title', 'weeks_left', 'baby_size', 'calculator_card'])
    await expect(page.getByTestId(id)).toHaveCount(0);
}

test('who knows only her week has it counted on', async ({ page, open, restart }) => {
  await open(page, { edition });
  await openJourney(page);
  await page.getByTestId('week_5').click();
  await button(page, 'أنا في الأسبوع 5 الآن').click();
  await button(page, 'احسبي الآن').click();
  await expect(page.getByTestId('weeks_left')).toContainText('35');
  await restart(page);
  await openJourney(page);
  await expect(page.getByTestId('week_5')).toBeChecked();

  // Whoever only reads about another week may press the same.
  await page.getByTestId('week_7').click();
  await button(page, 'أنا في الأسبوع 7 الآن').click();
  await button(page, 'احسبي الآن').click();
  await button(page, /^المسجّل/).click();
  await expect(page.getByTestId('weeks_left')).toContainText('35');
});

test('a guest learns her due date, and follows her weeks', async ({ page, open, restart }) => {
  const lastPeriod = daysAgo(12 * 7 + 3);
  await open(page, { edition, screen: 'QVPregnancyDueDateTool' });
  await turnTo(page, lastPeriod);
  await button(page, 'احسبي').click();
  await expect(page.getByText('أسبوع 12 / اليوم 3')).toBeVisible();
  await button(page, 'رجوع').click();

  await openJourney(page);
  await expect(page.getByText('في أي أسبوع الحمل الآن؟')).toBeVisible();
  for (const id of ['baby_size', 'weeks_left']) await expect(page.getByTestId(id)).toHaveCount(0);
  await page.getByTestId('calculator_card').click();
  await calculateFrom(page, lastPeriod);
  await expect(page.getByTestId('baby_size')).toContainText('حبة برقوق');

  await restart(page);
  await openJourney(page);
  await expect(page.getByTestId('week_12')).toBeInViewport({ ratio: 1 });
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

test('what a woman has counted as a guest stays after she signs in, and a doctor is told', async ({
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
  await clock.pass(4000);
  await expect(page.getByTestId('alertTtile')).toContainText('حملك؟');
  expect(world.pregnancies.at(-1)).toMatchObject(lost);
  await button(page, 'نعم').click();
  await button(page, 'ليس بعد').click();
  await expect(page.getByTestId('week_12')).toBeChecked();
  expect(world.pregnancies.at(-1)).toMatchObject({
    phr_id: HUDA,
    status: 'active',
    date_of_last_period_first_day: lastPeriod,
  });
});

test('a mother reads of her follow-up on both of her homes', async ({ page, signInAs, service }) => {
  bookedOne({ world: service.world, member: service.world.sample.mona });
  await signInAs(page, 'mona', { edition });
  for (const [tab, home] of [
    ['تحدثي مع طبيب', 'home_page'],
    ['مشوار الحمل', 'pregnancy_home'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click();
    await expect(page.getByTestId(home).getByTestId('time_text')).toBeVisible();
  }
});

test('a mother goes from her pregnancy through the birth to the page of her child', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'mona', { edition });
  await openWeeks(page);
  await button(page, 'تعديل').click();
  await calculateFrom(page, daysAgo(39 * 7));
  await button(page, /^الجديد/).click();
  await expect(page.getByTestId('week_39')).toBeChecked();

  await sayItEnded(page, 'الولادة');
  await page.getByRole('textbox').first().fill('يوسف');
  await page.getByRole('button', { name: /تاريخ الميلاد/ }).click();
  await saveStart(page);
  await page.getByTestId('gender_male').click();
  await page.getByRole('radio', { name: /قيصرية/ }).click();
  await button(page, /^حفظ/).click();
  await clock.pass(1000);
  await expect(page.getByRole('dialog')).toContainText('تهانينا');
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
  const fields = { date_of_last_period_first_day: daysAgo(39 * 7), baby_gender: 'male' };
  Object.assign(world.pregnancies[0] ?? {}, fields);
  await signInAs(page, 'mona', { screen: 'QVPhrPregnancy' });
  await page.getByTestId('phr_edit').click();
  await page.getByRole('radio', { name: 'لا', exact: true }).click();
  await page.getByTestId('phr_edit').click();
  await button(page, 'نعم').click();
  await button(page, 'الولادة').click();
  await page.getByRole('textbox').first().fill('ليلى');
  await page.getByTestId('gender_female').click();
  await page.getByRole('button', { name: /تاريخ الميلاد/ }).click();
  await saveStart(page);
  await page.getByRole('radio', { name: /طبيعية/ }).click();
  await button(page, /^حفظ/).click();
  await expect(page.getByTestId('pregnancy_status')).toBeHidden();
  await expect.poll(() => world.pregnancies[0]?.childbirth).toBe('normal');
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
  await turnTo(page, daysAgo(60));
  await page.getByTestId('phr_edit').click();
  await clock.pass(500);
  // From midnight in Amman until the servers' own, it is a day more.
  await expect(page.getByTestId('pregnancy_status')).toContainText(/8 أسابيع و[45]/);
  await button(page, 'رجوع').click();

  await openJourney(page);
  await sayItEnded(page, 'فقدان الحمل، ولو بلا جنين أو خارج الرحم');
  await turnTo(page, daysAgo(2));
  await button(page, 'تسجيل فقدان الحمل').click();
  await expect(page.getByRole('dialog')).toContainText('نتمنى لك السلامة');
  expect(service.world.pregnancies.at(-1)).toMatchObject({ miscarriage: 1, end_date: daysAgo(2) });
  await button(page, 'اقرئي المقالات').click();
  await expect(page.getByText('طريق التعافي').locator('visible=true')).toBeVisible();

  await restart(page);
  await openJourney(page);
  await expectNoWeeks(page);
  service.fail(/members|pregnanc/, 'no answer');
  await restart(page);
  await openJourney(page);
  await expectNoWeeks(page);
});

test('a loss that a woman tells where she asks a doctor is one for her record, the doctor and her home', async ({
  page,
  signInAs,
  service: { world },
  clock,
}) => {
  const [pregnancy] = world.pregnancies;
  Object.assign(pregnancy ?? {}, { date_of_last_period_first_day: daysAgo(10 * 7) });
  Object.assign(world.persons.find(({ phr_id }) => phr_id === MONA) ?? {}, { smoker: 'no' });
  await signInAs(page, 'mona', {
    edition,
    screen: 'QVConsultationPreQ',
    params: { patient: { phrId: MONA } },
  });
  await page.getByRole('checkbox', { name: 'لا أعرف الوزن الآن' }).click();
  await button(page, 'متابعة').click();
  await shown(page, 'option_no').click();
  await button(page, 'متابعة').click();
  await button(page, 'فقدان الحمل، ولو بلا جنين أو خارج الرحم').click();
  await page.getByTestId('btn_today').click();
  await page.getByTestId('save_date').click();
  await expect.poll(() => pregnancy).toMatchObject({ miscarriage: 1, end_date: dayText(wallClock()) });
  await clock.pass(1000);
  await openScreen(page, 'QVConsultationPreview', { patient: { phrId: MONA } });
  await expect(shown(page, 'lastPregnancy')).toContainText('فقدان الحمل');
  await page.evaluate(() => journeyHandle.selectTab('QVPregnancyLifeTab'));
  await expectNoWeeks(page);
});

test('a loss that is told while the session ends waits behind the sign-in', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const [pregnancy] = service.world.pregnancies;
  await signInAs(page, 'mona', { edition });
  await openWeeks(page);
  await sayItEnded(page, 'فقدان الحمل أو وفاة الجنين');
  await clock.pass(500);
  await turnTo(page, daysAgo(2));
  const sessionEnded = /end-pregnancy|refresh-token/;
  await page.route(sessionEnded, (route) => route.fulfill({ status: 401, json: {} }));
  await button(page, 'تسجيل فقدان الحمل').click();
  await expect(page.getByRole('alertdialog')).toContainText('انتهت');
  await page.unroute(sessionEnded);
  await page.getByRole('alertdialog').getByRole('button').first().click();
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.keyboard.press('Enter');
  await button(page, 'تسجيل فقدان الحمل').click();
  await expect.poll(() => pregnancy).toMatchObject({ miscarriage: 1, end_date: daysAgo(2) });
});

test('no phone of hers tells of weeks after a loss, until she begins anew', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const [pregnancy] = service.world.pregnancies;
  await signInAs(page, 'mona', { edition });
  await openWeeks(page);
  await lookAway(page, clock, () => {
    Object.assign(pregnancy ?? {}, { status: 'inactive', miscarriage: 1, end_date: daysAgo(70) });
  });
  await expectNoWeeks(page);

  await page.getByRole('tab', { name: 'أدوات' }).click();
  await button(page, 'حساب مدة الحمل').click();
  await calculateFrom(page, daysAgo(5 * 7));
  await expect(page.getByTestId('week_5')).toBeChecked();
});

test('what a mother tells while a slow line still brings the old weeks holds', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'mona', { edition });
  await openWeeks(page);
  service.delay('GET members/current-info', 3000);
  await lookAway(page, clock);
  await sayItEnded(page, 'فقدان الحمل أو وفاة الجنين');
  await turnTo(page, daysAgo(1));
  await button(page, 'تسجيل فقدان الحمل').click();
  await expect(page.getByRole('dialog')).toContainText('نتمنى لك السلامة');
  await button(page, 'إغلاق').click();
  await clock.pass(10_000);
  await expectNoWeeks(page);
});

test('a mother picks names, packs her bag, and lets a sound play for a quarter of an hour', async ({
  page,
  signInAs,
  clock,
}) => {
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
  await button(page, 'إزالة من المفضلة, تالا').click();
  await button(page, 'رجوع').click();
  await expect(button(page, 'إضافة إلى المفضلة, تالا')).toBeVisible();
  await expect(button(page, 'إزالة من المفضلة, تقى')).toBeVisible();

  await openScreen(page, 'QVCheckListTool');
  for (const item of ['بطانية', 'تمر']) {
    await button(page, 'أضيفي مستلزمات الولادة').click();
    await page.getByRole('textbox').fill(item);
    await button(page, 'أضيفي مستلزمات الولادة').click();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  await button(page, 'حذف, بطانية').click();
  await expect(page.getByRole('button', { name: /^حذف/ })).toHaveAccessibleName('حذف, تمر');

  await openScreen(page, 'QVWhiteNoise');
  await button(page, 'صوت المطر').click();
  await page.getByRole('radio', { name: '15 دقيقة' }).click();
  await button(page, 'تشغيل الصوت').click();
  const sound = page.locator('audio');
  await expect(sound).toHaveJSProperty('duration', 8);
  // A pause before the first note would break its start off.
  await expect.poll(() => sound.evaluate((audio: HTMLAudioElement) => audio.currentTime)).toBeGreaterThan(0);
  await clock.jump(600_000);
  await expect(sound).toHaveJSProperty('paused', false);
  expect(await page.evaluate(() => navigator.mediaSession.metadata?.title)).toBe('صوت المطر');
  await clock.jump(302_000);
  await expect(sound).toHaveJSProperty('paused', true);
  await expect(button(page, 'تشغيل الصوت')).toBeVisible();
});
