/*
 * Works the drug and feeding reminders through their screens and checks both what is shown and
 * what the service's world holds afterwards. Small helpers fill the time wheels and quantity
 * lists, and each waits for its dialog to close so that the next step doesn't land on it. Several
 * tests arm a single refusal just before a save, close its message and try again, which shows that
 * a failed call neither loses nor doubles anything. The last test starts from a tapped
 * notification instead of a screen.
 */
import type { Page } from '@playwright/test';

import { now } from '../../local/clock';
import type { World } from '../../local/world';
import { expect, test } from '../fixture';
import { lastButton as button } from '../support/find';

const FATHER = 1014;

/**
 * The message doubles as the text that the tests look for on the screen.
 */
const refusal = { status: 422, body: [{ field: 'time', message: 'Not at this hour' }] } as const;

/**
 * Looks at the newest reminder only, so it is right as long as nothing was added after the one
 * under test. A dose comes out as '08:00:00 1'; with no reminders the result is undefined.
 */
const dosesOf = (world: World) =>
  world.drugReminders.at(-1)?.drugReminderTimes.map(({ time, quantity }) => `${time} ${quantity}`);

/**
 * Waiting until the text is gone matters where the same action is repeated: a message left over
 * from the first try could pass for that of the second.
 */
async function dismiss(page: Page, text: string): Promise<void> {
  await expect(page.getByText(text)).toBeVisible();
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByText(text)).toBeHidden();
}

async function choose(page: Page, field: string, entry: string): Promise<void> {
  await page.getByTestId(field).click();
  await page.getByRole('dialog').getByRole('button', { name: entry, exact: true }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
}

/**
 * The hour is used as an index into the first wheel, so 20 picks the twenty-first entry and is
 * stored as 20:00:00. Index 0 of the last wheel gives the full hour.
 */
async function chooseHour(page: Page, field: string, hour: number): Promise<void> {
  await page.getByTestId(field).click();
  const wheels = page.getByRole('dialog').getByRole('combobox');
  await wheels.first().selectOption({ index: hour });
  await wheels.last().selectOption({ index: 0 });
  await page.getByTestId('save_date').click();
  await expect(page.getByRole('dialog')).toBeHidden();
}

async function enterDose(page: Page, row: number, hour: number, quantity: string): Promise<void> {
  await chooseHour(page, `time_${row}`, hour);
  await choose(page, `quantity_${row}`, quantity);
}

test('a reminder is added, its doses are changed in spite of a refusal, and it is removed', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVPhrDrugs', params: { phrId: FATHER } });
  await button(page, 'Add new reminder').click();
  await expect(page.getByRole('heading', { name: 'Add new medication, محمود سالم' })).toBeVisible();

  await page.getByTestId('drugName').fill('Fol');
  await clock.pass(1000);
  await button(page, 'Folina').click();
  await choose(page, 'frequency', 'Weekly');
  await button(page, 'Add another dose').click();
  // Only the second row is filled. The first still lacks its time and its quantity, which makes
  // the two 'required' messages counted below.
  await enterDose(page, 1, 20, '2');
  await button(page, 'Add alarm').click();
  await expect(page.getByText('This field is required')).toHaveCount(2);
  await enterDose(page, 0, 8, '1');
  await button(page, 'Add alarm').click();
  await dismiss(page, 'Added');
  expect(service.world.drugReminders.at(-1)).toMatchObject({
    phr_id: FATHER,
    name: 'Folina',
    end_date: null,
  });
  expect(dosesOf(service.world)).toEqual(['08:00:00 1', '20:00:00 2']);

  await button(page, 'Modify').click();
  await button(page, 'Modify Folina').click();
  await expect(page.getByTestId('time_1')).toContainText('08:00 PM');
  // With the 08:00 dose gone, the 20:00 dose moves up from row 1 to row 0. So `quantity_0` now
  // changes the evening dose, and the added one becomes row 1.
  await button(page, 'Delete the dose at 08:00 AM').click();
  await choose(page, 'quantity_0', '0.5');
  await button(page, 'Add another dose').click();
  await enterDose(page, 1, 13, '3');
  // The save takes several requests, and the one that deletes the old dose is refused. After the
  // second save there must be exactly two doses, so 13:00 may not have been added twice.
  service.fail(/DELETE drug-reminders\/delete-time/, refusal, 1);
  await button(page, 'Save').click();
  await dismiss(page, 'Not at this hour');
  await button(page, 'Save').click();
  await expect(page.getByTestId('DrugsEditScroll')).toBeHidden();
  await expect(page.getByText(/^0.5 each time · Weekly$/)).toBeVisible();
  // The doses stand in the order of the rows, not of the hours: 20:00 comes before 13:00.
  expect(dosesOf(service.world)).toEqual(['20:00:00 0.5', '13:00:00 3']);

  await button(page, 'Modify').click();
  await button(page, 'Delete Folina').click();
  await button(page, 'Yes').click();
  await expect(page.getByText('Folina')).toHaveCount(0);
  expect(service.world.drugReminders.map(({ name }) => name)).not.toContain('Folina');
});

test("prescribed drugs become the patient's reminders, each once", async ({ page, signInAs, service }) => {
  const { world } = service;
  // Clears the father's reminders before the sign-in, so that neither prescribed drug has one at
  // the start. Those of other people stay.
  world.drugReminders = world.drugReminders.filter(({ phr_id }) => phr_id !== FATHER);
  await signInAs(page, 'sara', {
    lang: 'en',
    screen: 'QVConsultationDetails',
    params: { consultationId: 3001 },
  });
  await page.getByRole('tab', { name: /Medic|Drugs/ }).click();
  await page.getByTestId('recommendationDetailsAddDrugReminder').click();
  await expect(button(page, 'Next')).toBeDisabled();
  await page.getByRole('checkbox', { name: /^Amlovar/ }).click();
  // The comma in the pattern takes only a name in which it follows 'Glucorid' directly.
  await page.getByRole('checkbox', { name: /^Glucorid,/ }).click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(2);
  await button(page, 'Next').click();

  // Other people's reminders are still in the list. Cutting it at this length leaves what this
  // test adds.
  const before = service.world.drugReminders.length;
  service.fail(/POST drug-reminders/, refusal, 1);
  await enterDose(page, 0, 8, '1');
  await button(page, 'Add to reminder').click();
  await dismiss(page, 'Not at this hour');
  // Only the hour is set again. The quantity has to survive the refusal, as the first drug is
  // expected with '1' at 09:00.
  await chooseHour(page, 'time_0', 9);
  await button(page, 'Add to reminder').click();
  await dismiss(page, 'Added');
  await button(page, 'Back').click();
  // Going back after the first drug shows it unticked and marked, so 'Next' leads on to the second
  // drug alone. The `s` flag lets the dot cross line breaks in the name.
  await expect(page.getByRole('checkbox', { name: /^Amlovar.*Has a reminder now/s })).not.toBeChecked();
  await button(page, 'Next').click();
  await enterDose(page, 0, 9, '1');
  await enterDose(page, 1, 21, '1');
  await button(page, 'Add to reminder').click();
  await dismiss(page, 'Added');

  await expect(page.getByTestId('recommendationDetailsAddDrugReminder')).toBeVisible();
  const patient = { phr_id: FATHER, end_date: null };
  // The array must have exactly these two entries, so a drug saved twice would fail. The empty
  // object accepts whatever the first Glucorid dose holds.
  expect(service.world.drugReminders.slice(before)).toMatchObject([
    { ...patient, name: 'Amlovar (Amlodipine)', drugReminderTimes: [{ time: '09:00:00', quantity: '1' }] },
    { ...patient, name: 'Glucorid (Metformin)', drugReminderTimes: [{}, { time: '21:00:00' }] },
  ]);
});

test('a feeding alarm is added, stays on when the server refuses, and is deleted', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'huda', {
    edition: 'pregnancy',
    screen: 'QVLactationAlarms',
    params: { phr_id: 1053 },
  });
  await button(page, 'إضافة منبّه جديد').click();
  // Pressed with no kind of feeding chosen, to bring up the message about it.
  await button(page, 'إضافة منبّه').click();
  await dismiss(page, 'يجب اختيار نوع الرضاعة');
  await page.getByRole('radio', { name: 'الحليب الصناعي' }).click();
  await chooseHour(page, 'feedingTime', 13);
  await button(page, 'إضافة منبّه').click();
  await dismiss(page, 'تمت العملية بنجاح');

  // Hour 13 on the wheel appears as 1:00 in the afternoon in the switch's name.
  const toggle = page.getByRole('switch', { name: 'الحليب الصناعي 1:00 مساءً' });
  service.fail(/PUT lactation-reminders/, refusal, 1);
  await toggle.click();
  await dismiss(page, 'Not at this hour');
  // After the refusal the switch must show what the server still has, which is on. The next click
  // is let through and stores status 0.
  await expect(toggle).toBeChecked();
  await toggle.click();
  await expect.poll(() => service.world.lactationReminders.at(-1)).toMatchObject({ phr_id: 1053, status: 0 });

  await button(page, 'تعديل').click();
  await button(page, /^حذف/).click();
  await button(page, 'نعم').click();
  await expect(page.getByTestId('noLactationAlarms')).toBeVisible();
});

test("a reminder's message leads to the child whose drug it is, and its card is answered", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'huda', { edition: 'pregnancy' });
  const drops = service.world.drugReminders.find(({ phr_id }) => phr_id === 1054);
  // toTimeString() gives local time, and its first five characters are hours and minutes. At
  // 10:30:20 the result is 10:29, stored as 10:29:00, so the dose has just fallen due.
  const aMinuteAgo = new Date(now() - 60_000).toTimeString().slice(0, 5);
  Object.assign(drops?.drugReminderTimes[0] ?? {}, { time: `${aMinuteAgo}:00` });
  // The message names the reminder and no child. The app has to find out by itself whose it is and
  // select her.
  await service.phone.send('push-tap', {
    data: { redirect_to: 'drugReminder', qvo_drug_reminder_id: '4505' },
  });
  await clock.pass(2500);

  await expect(page.getByRole('radio', { name: /مريم/ })).toBeChecked();
  await expect(page.getByTestId('due_card')).toContainText('نقط فيتامين د');
  const answer = button(page, /^تم تناول الدواء: نقط فيتامين د/);
  await answer.click();
  await clock.pass(3000);

  // Switching to the other child and back proves that the answer is kept with the child, and that
  // the card doesn't ask a second time.
  await page.getByRole('radio', { name: /زيد/ }).click();
  await expect(page.getByTestId('drugReminderAddHint')).toBeVisible();
  await page.getByRole('radio', { name: /مريم/ }).click();
  await clock.settle();
  await expect(page.getByTestId('answered')).toHaveText(/تم تناول الدواء: نقط فيتامين د/);
  await expect(answer).toBeHidden();
});
