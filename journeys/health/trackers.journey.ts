/*
 * Enters blood pressure and glucose readings as a member does, from the tracker screen and from a
 * doctor's request in a chat. The readings are checked where they show and also in the requests
 * that the service recorded, since these tell whose record was written. The first test goes on to
 * use its new readings in the chart and in the two filters. The second prepares a running chat in
 * the world and must do so after the sign-in has settled.
 */
import { expect, openScreen, test } from '../fixture';
import { runningChat } from '../samples/doctor/chat';
import { lastButton as button } from '../support/find';

const FATHER = 1014;

test("a father's readings are entered in Arabic digits, and found in the chart and by the filter", async ({
  page,
  signInAs,
  service,
}) => {
  // Locators are looked up anew at each use, so these can be declared before the page shows
  // anything.
  const latest = page.getByTestId('latest_reading');
  const points = page.getByTestId('chart_point');
  // Expects a filter sheet to be open already; the caller opens that of the chart or that of the
  // list.
  const chooseAfterMeals = async () => {
    await page.getByTestId('filter_tag').click();
    await page.getByRole('dialog').getByRole('button', { name: 'بعد الأكل' }).click();
    await page.getByTestId(/^btn_/).last().click();
  };
  await signInAs(page, 'sara');
  await page.getByRole('tab').last().click();
  await button(page, 'برامج المتابعة الصحية').click();
  await page.getByRole('radio', { name: /^محمود/ }).click();
  await page.getByTestId('allReadingTitle').click();

  await button(page, 'إضافة قراءة').click();
  await expect(page.getByRole('heading', { name: /محمود/ })).toBeVisible();
  await page.getByTestId('reading_systolic').fill('١٤٥');
  await page.getByTestId('reading_diastolic').fill('٩٥');
  await page.getByTestId(/^btn_/).last().click();
  await expect(latest).toContainText(/145 \/ 95.*المرحلة الثانية/);

  await page.getByRole('tab', { name: 'سكر الدم' }).click();
  await expect(points).toHaveCount(6);
  await button(page, 'إضافة قراءة').click();
  // The Arabic decimal sign ٫ must be understood as well: ٩٨٫٥ is sent as '98.5'.
  await page.getByTestId('reading_value').fill('٩٨٫٥');
  await page.getByRole('radio', { name: 'صائم' }).click();
  await page.getByTestId(/^btn_/).last().click();
  await expect(latest).toContainText('98.5');
  await expect(points).toHaveCount(7);
  // A pressure is sent as one string with a slash, a glucose value with the id of its tag. Both
  // carry the father's id, although his daughter is signed in.
  expect(service.sent('POST phr-lab-results').map(({ body }) => body)).toMatchObject([
    { phr_id: FATHER, result: '145/95' },
    { phr_id: FATHER, result: '98.5', condition_tag_id: 1 },
  ]);

  // Time runs from left to right in Arabic too.
  const [oldest, newest] = [await points.first().boundingBox(), await points.last().boundingBox()];
  expect(oldest?.x).toBeLessThan(newest?.x ?? 0);
  await points.last().click();
  await expect(page.getByRole('dialog').getByTestId('reading')).toHaveText([/98\.5.*صائم/]);
  await page.keyboard.press('Escape');

  await button(page, 'تصفية: الرسم البياني').click();
  await chooseAfterMeals();
  // The newest point was the fasting 98.5. That the last one is now 164 shows that the filter took
  // it out.
  await expect(points.last()).toHaveAccessibleName(/: 164 mg\/dL$/);

  // The list has a filter of its own, so the choice is made a second time. Exactly eleven visible
  // readings must remain, each marked as after a meal.
  await button(page, 'تصفية: القراءات السابقة').click();
  await chooseAfterMeals();
  await expect(page.getByTestId('reading').filter({ visible: true })).toHaveText(Array(11).fill(/بعد الأكل/));
});

test('a blood pressure that the doctor asks for is saved for the patient and told in the chat', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  // A line of his that comes during the press would move the button, and a browser then drops the click.
  world.doctor.hold();
  await signInAs(page, 'sara', { lang: 'en' });
  // Soon after a sign-in the app looks for a running consultation, and would go back to this one.
  await clock.pass(3000);
  // Makes sure that the lookup has already happened before a running chat exists for it to find.
  expect(service.sent('GET consultations/last')).not.toEqual([]);
  const chat = runningChat(world, world.sample.sara, 'sendbird', 'en');
  const room = world.chats.rooms.get(String(chat.id));
  // This line of the doctor's is what makes the chat ask for a pressure. Its 345 comes back as
  // `qvo_lab_id` in the saved reading.
  if (room) world.chats.say(room, 'doctor', 'checkLab_pressure-345');
  await openScreen(page, 'QVNewChat', chat);

  await button(page, 'Add').click();
  await page.getByTestId('reading_systolic').fill('118');
  await page.getByTestId('reading_diastolic').fill('76');
  await button(page, 'Continue').click();
  await expect(page.getByTestId('chat_text').filter({ hasText: '118/76' })).toBeVisible();
  expect(service.sent('POST phr-lab-results')).toMatchObject([{ body: { phr_id: 1010, qvo_lab_id: 345 } }]);
});
