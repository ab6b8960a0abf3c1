/*
 * Follows a free question from the form to the doctor's answer, together with its detours: signing
 * in as a guest, restarts, a lost connection, a rejection, refusals and a purchase. The helpers
 * fill in the form, attach a tag and a picture, and walk through the choice of the patient, in
 * that order, because the choice comes only after the form is sent. The tests then compare the
 * page with the questions in the service's world, or with the requests that reached it. The long
 * text constants double as keys for finding a test's own question there.
 */
import type { Page } from '@playwright/test';

import { now } from '../../local/clock';
import { samplePassword, samples } from '../../local/data/members';
import { testCards } from '../../local/payments/processor';
import { expect, openScreen, test } from '../fixture';
import { lastButton as button, reaches, shown, words } from '../support/find';
import { payByCard } from '../support/paying';

const BODY = 'أشعر بصداع خفيف في آخر النهار أمام الشاشة.';
const KNEE = 'My right knee hurts on the stairs since last month.';
const form = { lang: 'en', screen: 'QVAskFreeQuestion' } as const;

async function write(page: Page, body: string): Promise<void> {
  await shown(page, 'questionTitle').fill('صداع في المساء');
  await shown(page, 'questionBody').fill(body);
}

async function addTagAndPicture(page: Page): Promise<void> {
  await shown(page, 'addTag').click();
  await shown(page, 'searchTextInput').fill('صداع');
  await button(page, 'صداع نصفي').click();
  await shown(page, 'upload_file').click();
  // The wait for the file chooser starts before the click that opens it and is awaited after it.
  // Started later, it could miss the event.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Upload image').click();
  await (await chooser).setFiles('src/assets/auth_thumb.png');
  await expect(words(page, 'File uploaded')).toBeVisible();
}

/** The question is Sara's own, and her record has nothing to add. */
async function choosePatient(page: Page): Promise<void> {
  // Exact, because a name is otherwise matched as a part of a longer one and without regard to
  // case.
  await page.getByRole('radio', { name: 'Me', exact: true }).click();
  await button(page, 'Continue').click();
  // The three steps come in this order, and either branch below moves on to the next. The button
  // must be visible first, since its enabled state is read once and not retried.
  for (const none of [/^No allerg/, /^No diseases/, /^No medication/]) {
    const nothing = page.getByRole('button', { name: none });
    await expect(nothing).toBeVisible();
    // What the record holds is ticked already, and can't be denied.
    if (await nothing.isEnabled()) await nothing.click();
    else await button(page, 'Next').click();
  }
}

test('a guest finds an answer, thanks for it through the sign-in, and replies to the doctor', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page);
  await page.getByTestId('tabbaritem_3').click();
  await shown(page, 'questionSearch_txt').fill('الصائم');
  await clock.pass(1000);
  // The pattern is anchored at both ends, so only the question rows count, and not other elements
  // whose test id merely begins alike.
  await expect(shown(page, /^question_\d+$/)).toHaveCount(1);
  await words(page, /سكر الصائم 110/).click();
  await expect(words(page, 'هل في العائلة')).toBeVisible();
  // A guest sees the doctor's counter-question but has no field to reply to it. The field appears
  // after the sign-in.
  await expect(page.getByTestId('commentField')).toHaveCount(0);

  await shown(page, 'thanks_6501').click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples.sara.email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  await clock.pass(2000);
  await button(page, 'ذكّرني لاحقاً').click();
  // The thanks pressed as a guest is carried out after the sign-in without a second press: the
  // button already offers to take it back.
  await expect(shown(page, 'thanks_6501')).toHaveText('إلغاء الشكر');
  await expect(words(page, '5 وجدوا الإجابة مفيدة')).toBeVisible();

  await shown(page, 'commentField').fill('نعم، والدتي');
  await shown(page, 'btn_sendComment').click();
  await page.getByTestId('alert_action_0').click();
  await expect(shown(page, 'commentField')).toHaveValue('');
  await expect(words(page, 'نعم، والدتي')).toBeVisible();
  // Lists must match in length. So there is one answer thanked by this member alone, and two
  // comments: the empty object accepts the earlier one whatever it holds, and the second is the
  // reply just sent.
  expect(service.world.questions.find(({ id }) => id === 6001)).toMatchObject({
    answers: [{ thankedBy: [samples.sara.id] }],
    questionComments: [{}, { comment_body: 'نعم، والدتي' }],
  });
});

test('a member asks with a tag and a picture, past a restart and the similar questions, and is told of the answer', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', form);
  await write(page, BODY);
  await addTagAndPicture(page);
  await restart(page);
  await openScreen(page, 'QVAskFreeQuestion');
  // Only the text is checked here. That the tag and the picture also outlived the restart shows in
  // the stored question further down.
  await expect(shown(page, 'questionBody')).toHaveValue(BODY);
  await shown(page, 'btn_sendQuestion').click();
  await choosePatient(page);
  await expect(words(page, /بعد ساعات أمام الشاشة/)).toBeVisible();
  await shown(page, 'btn_sendAnyway').click();
  await expect(words(page, 'Your question was sent successfully')).toBeVisible();
  // Taken from the test's clock, as the time of the answer is reckoned from the sending.
  const sentAt = now();
  expect(await page.evaluate(() => journeyHandle.openRoutes())).not.toContain('QVAskFreeQuestion');
  // A single match is required, so a question sent twice would fail here too.
  expect(service.world.questions.filter(({ body }) => body.ar === BODY)).toMatchObject([
    { phr_id: 1010, tags: [{ name: 'صداع نصفي' }], media: [{ name: expect.stringContaining('auth_thumb') }] },
  ]);

  await button(page, 'Main Menu').click();
  await openScreen(page, 'QVQuestionsInbox');
  await expect(words(page, BODY)).toBeVisible();

  // The answer comes after a minute. In small steps: a jump could pass both the message and the time for which it shows.
  await clock.jump(sentAt + 50_000 - now());
  const notice = page.getByRole('alert', { name: /^A doctor has answered your question/ });
  // The looks begin at 50 seconds and go on at 52, 54 and so forth. The notice stays for four
  // seconds, so steps of two cannot leap over it. The interval of zero adds no real waiting
  // between looks.
  await expect
    .poll(() => clock.jump(2000).then(() => notice.isVisible()), { intervals: [0], timeout: 30_000 })
    .toBe(true);
  // At once, since it leaves after four seconds.
  await notice.dispatchEvent('click');
  await clock.pass(2000);
  await expect(words(page, 'Thank you for your question.')).toBeVisible();
});

test('a question that arrived unnoticed before a restart is not asked twice', async ({
  page,
  signInAs,
  restart,
  service,
}) => {
  await signInAs(page, 'sara', form);
  await write(page, KNEE);
  await shown(page, 'btn_sendQuestion').click();
  await choosePatient(page);
  await expect(shown(page, 'btn_sendAnyway')).toBeVisible();
  // The question gets through, and nothing after it.
  await page.route(/\/questions$/, async (route) => {
    // Passes the request on to the service, which stores the question, but its response is never
    // handed to the app.
    await route.fetch();
    // Offline comes before the abort, so that when the app learns of the failure it can't reach
    // the service to find out what became of the question.
    await page.context().setOffline(true);
    await route.abort();
  });
  await shown(page, 'btn_sendAnyway').click();
  await expect(page.getByTestId('alert_action_0')).toBeVisible();
  // The handler goes before the connection returns, or the next sending would be cut off as well.
  await page.unroute(/\/questions$/);
  await page.context().setOffline(false);

  await restart(page);
  await openScreen(page, 'QVAskFreeQuestion');
  await expect(shown(page, 'questionBody')).toHaveValue(KNEE);
  await shown(page, 'btn_sendQuestion').click();
  await choosePatient(page);
  await shown(page, 'btn_sendAnyway').click();
  await expect(words(page, 'Your question was sent successfully')).toBeVisible();
  // The member is told of success both times it matters, yet the service holds the text once. The
  // body is searched in whichever language it was stored under.
  expect(service.world.questions.filter(({ body }) => Object.values(body).includes(KNEE))).toHaveLength(1);
});

test('a rejected question is written anew, and waits in place of the old one', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVQuestionsInbox' });
  await button(page, 'Edit Question').click();
  // The form opens with the rejected text, and the test replaces it whole.
  await expect(shown(page, 'questionBody')).toHaveValue('My knee hurts.');
  await shown(page, 'questionBody').fill(KNEE);
  await shown(page, 'btn_sendQuestion').click();
  await choosePatient(page);
  await shown(page, 'btn_sendAnyway').click();
  await expect(words(page, 'Your question was sent successfully')).toBeVisible();
  // The same id with a new body: the question was changed in place, and no second one of that
  // title exists.
  expect(service.world.questions.filter(({ title }) => title.en === 'Knee pain')).toMatchObject([
    { id: 6006, body: { en: KNEE } },
  ]);

  await button(page, 'Main Menu').click();
  await openScreen(page, 'QVQuestionsInbox');
  // The new text must be in view first, so that the missing rejection below is not just a list
  // that has yet to load.
  await expect(words(page, KNEE)).toBeVisible();
  await expect(words(page, 'Your question was rejected')).toHaveCount(0);
});

test('each refusal leads to where the member is helped', async ({ page, signInAs }) => {
  // Sends one question, expects the given words in the refusal and follows its button. It opens
  // the form anew at the start, because the previous refusal led to another screen.
  const refuse = async (body: string, told: string, goOn: string) => {
    await openScreen(page, 'QVAskFreeQuestion');
    await write(page, body);
    await shown(page, 'btn_sendQuestion').click();
    await expect(words(page, told)).toBeVisible();
    await button(page, goOn).click();
  };
  await signInAs(page, 'huda', { lang: 'en' });
  await refuse('What is the meaning of anaemia?', 'review the terms', 'Continue');
  await reaches(page, 'HomePage');
  await refuse('I need a clinic address in Amman', 'medical directory', 'Continue');
  await reaches(page, 'QVDaleelCountry');
  await refuse('I have another question on sleep', 'once per month', 'Subscribe');
  await reaches(page, 'QVSubscriptionOverview');
});

test('in a paid country all that was written is there again after the purchase', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'dalia', form);
  await expect(words(page, 'In your country, an answer needs a plan')).toBeVisible();
  await write(page, BODY);
  await addTagAndPicture(page);
  await shown(page, 'btn_sendQuestion').click();
  await button(page, 'Subscribe').click();
  // Without a plan the question is held back in the app, and the service has not heard of it.
  expect(service.sent('POST questions')).toEqual([]);
  await shown(page, 'btn_package_subscribe_cta').click();
  // Accepts either way to a card payment, whichever of the two buttons the screen offers.
  await shown(page, /^(pay_by_card|add_card)$/).click();
  await payByCard(page, testCards.pays.number);
  await expect(words(page, 'Subscription Successful')).toBeVisible();
  await button(page, 'Continue').click();

  await expect(shown(page, 'questionBody')).toHaveValue(BODY);
  await expect(shown(page, 'bodyCounter')).toContainText('/ 2000');
  await expect(shown(page, 'tag_صداع نصفي')).toBeVisible();
  await expect(words(page, 'File uploaded')).toBeVisible();
  // By then the app has heard of the plan, and offers to go on with what has waited for it.
  await clock.pass(3000);
  // With the plan in place the same button now leads on to the choice of the patient instead of
  // the offer.
  await shown(page, 'btn_sendQuestion').click();
  await reaches(page, 'QVPHRQuestions');
});
