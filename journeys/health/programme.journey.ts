/*
 * Drives the health programme screens in a browser as a member would, then reads the service's
 * in-memory world to check what the answers became. The helpers wrap the steps that recur: find a
 * control by its accessible name, act on it, press Continue. The first test enrols two people and
 * proves that answers outlive a restart; the second changes, books, rebooks and leaves for someone
 * already enrolled. The steps follow the order of the app's questions, so a question added or
 * dropped there breaks the test at that point.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../fixture';

/**
 * Taking the last match keeps a name that occurs twice from failing Playwright's strict mode.
 * `exact` counts for strings only; a RegExp is matched as it stands, which is why the patterns
 * below carry their own `^`.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click();

async function choose(page: Page, name: string): Promise<void> {
  await page.getByRole('radio', { name, exact: true }).click();
  await press(page, 'Continue');
}

async function type(page: Page, question: RegExp, text: string): Promise<void> {
  await page.getByRole('textbox', { name: question }).fill(text);
  await press(page, 'Continue');
}

async function openProgramme(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'More' }).click();
  await press(page, 'Health programmes');
}

test('a member enrols across a restart, then a new son, and writes to his case manager', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  await signInAs(page, 'mona', { lang: 'en' });
  await openProgramme(page);
  await expect(page.getByTestId('join_programme')).toBeDisabled();
  // The join button has just been seen disabled, so it is pressed only after twenty seconds of the
  // test clock.
  await clock.pass(20_000);
  await press(page, 'Join us');
  await page.getByRole('radio', { name: 'Me', exact: true }).click();
  await press(page, 'Continue');
  await choose(page, 'Yes');
  await page.getByRole('radio', { name: 'Aman Insurance' }).click();
  await choose(page, 'Type 2');

  // The restart comes in the middle of the questions. The next one expected is the treatment, so
  // the diabetes type must not be asked again, and `type_2` must still be in the entry checked at
  // the end.
  await restart(page);
  await openProgramme(page);
  await page.getByRole('checkbox', { name: 'Insulin' }).click();
  await press(page, 'Continue');
  await choose(page, 'Two');
  await choose(page, 'No');
  await press(page, 'Continue');
  await expect(page.getByText('Hello, I am Diabetes educator Dr Hind Alzein')).toBeVisible();
  await press(page, 'Later');

  await press(page, /^Add another person/);
  await press(page, /^Add a new person/);
  await page.getByTestId('patientName').fill('Karim');
  await choose(page, 'Child');
  await page.getByTestId('gender_male').click();
  await press(page, /^Date of Birth/);
  await page.getByTestId('save_date').click();
  await press(page, 'Continue');
  // Arabic digits typed in an English session: ٥٢ has to reach the record as the string '52'.
  await type(page, /height/, '٥٢');
  await type(page, /weight/, '4');
  await choose(page, 'No');
  // This time the restart comes after the new person's own details. He must now be in the list to
  // be chosen, and his questions go on with the type.
  await restart(page);
  await openProgramme(page);
  await page.getByRole('radio', { name: 'Karim' }).click();
  await choose(page, 'Type 1');
  await page.getByRole('checkbox', { name: 'Diet and exercise' }).click();
  await press(page, 'Continue');
  await choose(page, 'Yes');
  await press(page, 'Continue');
  await expect(page.getByText(/I am Endocrinologist Dr Basel Qasem/)).toBeVisible();
  await press(page, 'Start chat');
  await page.getByRole('textbox').fill('His sugar was low today');
  await page.getByTestId('chat_send').click();

  const { programmes, chats, persons } = service.world;
  // Works because the son is the last person added to the world.
  const son = persons.at(-1);
  expect(son).toMatchObject({ name: 'Karim', gender: 'male', height: '52', weight: '4' });
  // Goes from person to enrolment to group to room, and keeps just the member's lines. A missing
  // enrolment or room gives undefined, which differs from the empty array of a room in which the
  // member wrote nothing.
  const chatOf = (phrId?: number) => {
    const group = programmes.enrolments.find(({ phr_id }) => phr_id === phrId)?.chatService.group_id;
    return chats.rooms.get(String(group))?.lines.filter(({ from }) => from === 'member');
  };
  await expect.poll(() => chatOf(son?.phr_id)).toMatchObject([{ text: 'His sugar was low today' }]);
  // The mother's room exists but holds no line from her, so the message went to the son's case
  // manager and not to hers.
  expect(chatOf(1040)).toEqual([]);
  // Each row is a question number and its answer. Insulin brings row 4 with the answer 'Two'; the
  // son, on diet and exercise, has no row 4.
  expect(programmes.entries.slice(-2).map(({ phr_id, rows }) => [phr_id, rows.join(' ')])).toEqual([
    [1040, '1,type_2 2,insulin 4,two 5,NO'],
    [son?.phr_id, '1,type_1 2,lifestyle 5,Yes'],
  ]);
});

test('an enrolled member updates an answer, books an hour past midnight, moves it, and leaves', async ({
  page,
  signInAs,
  service,
}) => {
  const { programmes } = service.world;
  await signInAs(page, 'sara', { lang: 'en' });
  await openProgramme(page);
  await page.getByRole('radio', { name: 'Me' }).click();

  await press(page, /^Edit my data/);
  await press(page, 'Edit my data');
  await press(page, /^Is there a glucose meter/);
  await choose(page, 'No');
  await press(page, 'Save updates');
  await expect(page.getByTestId('appointment_box')).toBeVisible();
  // Changing one answer stores a whole entry again, with the unchanged answers in it. A question
  // with two answers takes two rows, here both numbered 2.
  expect(programmes.entries.at(-1)?.rows.join(' ')).toBe('1,type_2 2,tablets 2,lifestyle 3,Metformin 5,NO');

  await press(page, 'All articles');
  await expect(page.getByRole('button', { name: /^Article .*السكر/ }).first()).toBeVisible();
  await page.keyboard.press('Escape');

  // Picks no day: the test counts on 'Next week' opening at a Saturday. It starts from the booking
  // button, so an existing appointment has to be cancelled before a second call.
  async function bookNextSaturday(from24: string): Promise<void> {
    await press(page, 'Book your appointment');
    await press(page, /^Dr Basel Qasem/);
    await press(page, 'Next week');
    await page.getByTestId(`slot_${from24}`).click();
    await press(page, 'Book the appointment now');
    await press(page, 'confirm');
  }
  await bookNextSaturday('00:30');
  // The 00:30 slot is listed under Saturday but falls after midnight, so the box must say Sunday.
  // The 09:00 slot booked later stays on Saturday.
  await expect(page.getByTestId('appointment_box')).toContainText(/Sunday .*12:30 AM/);
  await press(page, 'Cancel an appointment');
  await press(page, 'Cancel');
  await bookNextSaturday('09:00');
  await expect(page.getByTestId('appointment_box')).toContainText(/Saturday .*09:00 AM/);

  await press(page, 'Leave the programme');
  // The button in the dialog has the same name as the one that opened it, hence the search inside
  // the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Leave the programme' }).click();
  await page.getByText('I have no time for it').click();
  await page.getByTestId('btn_submit').click();
  await expect(page.getByText('Submitted Successfully')).toBeVisible();
  expect(programmes.enrolments.map(({ phr_id }) => phr_id)).toEqual([1014]);
  // Polled, as the refills may be cancelled a moment after the success message shows.
  await expect
    .poll(() => programmes.refills.filter(({ phr_id }) => phr_id === 1010).map(({ status }) => status))
    .toEqual(['cancelled', 'cancelled']);
});
