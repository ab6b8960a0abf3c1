/*
 * Plays a mother of the pregnancy edition who cares for several children, and checks the screens
 * as well as the persons held in the service's world. The tests sign in as huda or mona, open a
 * child's tools or the child picker, and act on whichever child is chosen at that moment. Two
 * children are switched back and forth, so that a write or a photo that lands with the wrong one
 * is noticed. Children are also deleted behind the page's back, and a logout must leave nothing
 * for the next mother. Time moves by the clock fixture, so waits are passed on it before a result
 * is read.
 */
import type { Page } from '@playwright/test';

import { samples } from '../../local/data/members';
import { expect, openScreen, test } from '../fixture';
import { signIn } from '../support/app';
import { lookAway } from '../support/clock';
import { lastButton as button } from '../support/find';

/**
 * These are phr_id values in the service's world and also the endings of test ids, so 1053 is both
 * ZAID's record and the button child_1053.
 */
const [JANA, ZAID, MARYAM] = [1052, 1053, 1054];

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const back = (page: Page) => button(page, 'رجوع').click();

async function openChildTools(page: Page): Promise<void> {
  await tab(page, 'الأدوات').click();
  await page.getByTestId('MyChildTools').click();
}

test('milestones, vaccinations and the feeding guide, each for its own child', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // Choosing a child counts as done once the card carries the name. Steps that follow act on the
  // chosen child, so leaving this check out could let them hit the one before.
  const showChild = async (id: number, name: string) => {
    await page.getByTestId(`child_${id}`).click();
    await clock.pass(600);
    await expect(page.getByTestId('child_card')).toContainText(name);
  };
  // The checkbox must be in view before the click, because a Playwright click scrolls to its
  // target by itself and would hide a screen that had not scrolled there.
  const tick = async (name: string) => {
    await clock.settle();
    await clock.pass(2000);
    await expect(page.getByRole('checkbox', { name })).toBeInViewport();
    await page.getByRole('checkbox', { name }).click();
    await clock.settle();
    await expect(page.getByRole('checkbox', { name })).toBeChecked();
  };
  // Looks the person up anew at each call, so the assertions read the world as it is after the
  // last save. An unknown id gives undefined, which then fails the comparison.
  const personOf = (id: number) => service.world.persons.find(({ phr_id }) => phr_id === id);
  const dosesOf = (id: number) => personOf(id)?.phrVaccinations;

  await signInAs(page, 'huda', { edition: 'pregnancy' });
  await openChildTools(page);
  await button(page, 'مراحل نمو طفلك وتطوره').click();
  // JANA is not offered among the children here. The first tick comes before any child is chosen
  // and is expected under ZAID, so he is the one shown at the start.
  await expect(page.getByTestId(`child_${JANA}`)).toHaveCount(0);
  await tick('اللعب مع الأطفال الآخرين');
  await showChild(MARYAM, 'مريم');
  await tick('الضحك بصوت مسموع');
  // The last two entries must stand in the order of the ticks, one for each child. Further fields
  // in an entry are ignored.
  expect(service.world.reachedStages.slice(-2)).toMatchObject([
    { phr_id: ZAID, development_stage_id: 10951 },
    { phr_id: MARYAM, development_stage_id: 1802 },
  ]);

  await page.getByTestId('child_photo').click();
  // The wait for the chooser starts before the click that opens it, else the event could pass
  // unheard.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'رفع صورة').click();
  await (await chooser).setFiles('src/assets/auth_thumb.png');
  await expect(page.getByTestId('child_photo').locator('img')).toHaveCount(1);
  // MARYAM was chosen last, so the photo belongs to her record and ZAID's link stays null. The
  // steps below check the same on the screen.
  expect([personOf(ZAID)?.imageLink, personOf(MARYAM)?.imageLink]).toEqual([null, expect.any(String)]);
  await showChild(ZAID, 'زيد');
  await expect(page.getByTestId('child_photo').locator('img')).toHaveCount(0);
  await back(page);

  await button(page, 'دفتر اللقاحات').click();
  await showChild(ZAID, 'زيد');
  await showChild(MARYAM, 'مريم');
  await page.getByTestId('vaccine_7_header').click();
  await button(page, 'نعم').click();
  // The date is saved as the sheet offers it, so the row is checked for the shape of a date and
  // not for a certain day.
  await page.getByTestId('vaccine_date').click();
  await page.getByTestId('save_date').click();
  await expect(page.getByTestId('vaccine_7')).toContainText(/\d\d-\d\d-\d{4}/);
  await showChild(ZAID, 'زيد');
  await expect(page.getByTestId('vaccine_13')).toContainText('ألم يأخذ طفلك هذا اللقاح بعد؟');
  // Both lists are counted after the one save for MARYAM, so a dose added to ZAID instead would
  // show in his 12.
  expect([dosesOf(ZAID)?.length, dosesOf(MARYAM)?.length]).toEqual([12, 7]);

  await openScreen(page, 'QVChooseChild');
  await button(page, /^مريم/).click();
  await expect(page.getByText('وقت على البطن')).toBeVisible();
  await openChildTools(page);
  await button(page, 'دليل الرضاعة').click();
  await button(page, /^الدليل العام للرضاعة/).click();
  await expect(page.getByText(/عند تمام ستة أشهر/).last()).toBeVisible();
  await back(page);
  await button(page, /^الأسئلة الأكثر شيوعاً/).click();
  await button(page, 'هل يحتاج رضيعي إلى الماء؟').click();
  await expect(page.getByText(/حليبكِ يكفيه/)).toBeVisible();
});

test('a newborn who is added in the picker is welcomed, and has a page', async ({ page, signInAs }) => {
  await signInAs(page, 'mona', { edition: 'pregnancy', screen: 'QVChooseChild' });
  await button(page, 'أضيفي طفلاً جديداً').click();
  await page.getByRole('textbox').first().fill('سلمى أحمد');
  await page.getByRole('button', { name: /تاريخ الميلاد/ }).click();
  await page.getByTestId('save_date').click();
  await page.getByRole('radio', { name: 'أنثى' }).click();
  await page.getByRole('radio', { name: /طبيعية/ }).click();
  await button(page, /^حفظ/).click();
  await expect(page.getByRole('dialog')).toContainText('سلمى');
  await button(page, 'متابعة').click();
  await expect(page.getByTestId('choose_child')).toContainText('سلمى أحمد');
});

test('the page of a child whom another phone has deleted goes, in its tab and after a restart', async ({
  page,
  signInAs,
  service: { world },
  clock,
  restart,
}) => {
  // Takes the person out of the world without any request from this page, which can therefore
  // learn of it only by asking the service again.
  const deleteElsewhere = (id: number) => {
    world.persons = world.persons.filter(({ phr_id }) => phr_id !== id);
  };
  await signInAs(page, 'huda', { edition: 'pregnancy', screen: 'QVChooseChild' });
  await button(page, /^زيد/).click();
  await expect(tab(page, 'أطفالي')).toBeVisible();
  await lookAway(page, clock, () => deleteElsewhere(ZAID));
  await expect(tab(page, 'مشوار الحمل')).toBeVisible();

  await openScreen(page, 'QVChooseChild');
  await button(page, /^مريم/).click();
  await restart(page);
  // After the restart either tab may stand there, and the click takes the one that does. The
  // child's page has to open in both cases.
  await tab(page, 'أطفالي').or(tab(page, 'مشوار الحمل')).click();
  await expect(page.getByTestId('choose_child').last()).toContainText('مريم');
  await lookAway(page, clock, () => deleteElsewhere(MARYAM));
  // Screens that are out of sight may still hold the name, so the visible ones alone are counted.
  await expect(page.getByText('مريم').filter({ visible: true })).toHaveCount(0);
});

test('after a logout another mother finds nothing of the first', async ({
  page,
  signInAs,
  clock,
  restart,
}) => {
  await signInAs(page, 'huda', { edition: 'pregnancy', screen: 'QVChooseChild' });
  await button(page, /^مريم/).click();
  await expect(page.getByTestId('choose_child')).toContainText('مريم');
  await openChildTools(page);

  await openScreen(page, 'QVSettingVC');
  await button(page, 'تسجيل الخروج').click();
  await button(page, 'نعم').click();
  // The logout runs on after the press, so the state is polled before the clock moves and the tabs
  // are looked at.
  await expect.poll(() => page.evaluate(() => journeyHandle.isSignedIn())).toBe(false);
  await clock.pass(1000);
  await expect(tab(page, 'أطفالي')).toHaveCount(0);

  await signIn(page, samples.mona.email);
  await clock.pass(1100);
  await button(page, 'أنثى').click();
  await openChildTools(page);
  await expect(page.getByTestId('MyTools')).toHaveText('منى');
  await expect(page.getByText('هل لديك أطفال؟')).toBeVisible();

  await restart(page);
  await tab(page, 'مشوار').click();
  await button(page, /مشوار الحمل/).click();
  await expect(button(page, /^مشوار الحمل.*1[56] أسبوع/)).toBeVisible();
  // Gathers the text of the whole body, hidden screens included, with what journeyHandle.held()
  // returns and all of localStorage, so one check covers the three places.
  const left = await page.evaluate(
    () => document.body.textContent + journeyHandle.held() + JSON.stringify(localStorage),
  );
  // Looks for a first name together with the family name, so a first name that stands alone in
  // some other text does not fail the test.
  expect(left).not.toMatch(/(هدى|مريم|زيد|جنى) علي/);
});
