/*
 * These journeys follow a member from sending a question until a doctor comes or the consultation
 * ends, with the trouble that may fall between: an early departure, a lost line, a restart, a
 * second phone. The page plays the member, while direct changes to the service's world play the
 * doctor and the other phone, so the app has to find out about them by itself. App time moves
 * through the clock, and a journey ends by checking the screen reached, the routes left open or
 * the status on the service. The helpers at the top share the page, and those that change screens
 * expect the member to be signed in.
 */
import type { Page } from '@playwright/test';

import { now } from '../../local/clock';
import { bookFollowUp } from '../../local/consultations/followUps';
import {
  addConsultation,
  type LiveConsultation,
  linkPatient,
} from '../../local/consultations/liveConsultation';
import { subscription } from '../../local/data/subscriptions';
import type { LocalService } from '../../local/service';
import { expect, openScreen, test } from '../fixture';
import { inDays, recommendedOne } from '../samples/doctor/calls';
import { talkToDoctor, waitForDoctor } from '../support/consultation';
import { button, openRoutes, reaches, shown, words } from '../support/find';
import { openCheckout, outsidePage } from '../support/paying';
import { card } from '../support/paymentMethods';

const DAUGHTER = 1013;
const QUESTION = 'May I take two tablets at once?';
const MEDICINE = 'Amoxicillin 500';

const waitingCard = (page: Page) => shown(page, 'waitingDoctorBanner').first();
const alertText = (page: Page) => page.getByRole('alertdialog');

/** As on a phone that was laid aside: the app is in front again. */
const comeBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')));

/**
 * Waits for the home after the press, so that callers can go on from there while the consultation
 * still runs behind it.
 */
async function minimise(page: Page): Promise<void> {
  await shown(page, 'minimise').click();
  await reaches(page, 'HomePage');
}

/**
 * Leaves the name typed but not saved. If the app opened another screen on top or reset this one,
 * the later check of the field would fail.
 */
async function writeReminder(page: Page): Promise<void> {
  await openScreen(page, 'QVDrugsAddEdit', {});
  await shown(page, 'drugName').fill(MEDICINE);
}

/** Writes the question and sends it, with a doctor who waits to be told. */
async function ask(page: Page, { world }: LocalService): Promise<void> {
  world.doctor.hold();
  // Sample consultations would get in the way: the journeys below read the first entry of this
  // list or compare the whole list, so it may hold nothing but what the question creates.
  world.consultations = [];
  await shown(page, 'home_medium_Chat').click();
  await shown(page, 'askConsultationTxt').fill(QUESTION);
  await shown(page, 'btn_askConsultationBtn').click();
}

test('a step that is still on its way when the member leaves opens nothing, and its consultation is given up', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  service.delay('POST consultations', 3000);
  await ask(page, service);
  // Back must be pressed while the request is under way. Without this wait the member could leave
  // before anything was sent, and there would be no consultation to give up.
  await expect.poll(() => service.sent('POST consultations').length).toBe(1);
  await button(page, 'Back').click();
  await writeReminder(page);
  // Six seconds outlast the answer's delay of three, so the late answer has arrived and had its
  // chance to open a screen over the reminder.
  await clock.pass(6000);
  await expect(shown(page, 'drugName')).toHaveValue(MEDICINE);
  // Comparing the whole list also proves the number: one consultation was created, and it ended
  // closed rather than waiting without its member.
  await expect.poll(() => service.world.consultations.map(({ status }) => status)).toEqual(['closed']);
});

test('the doctor gets the question that was confirmed last', async ({ page, signInAs, service, clock }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  service.delay('POST consultations', 3000);
  await ask(page, service);
  await expect.poll(() => service.sent('POST consultations').length).toBe(1);
  await button(page, 'Back').click();
  await shown(page, 'home_medium_Chat').click();
  await expect(shown(page, 'askConsultationTxt')).toHaveValue(QUESTION);
  await shown(page, 'askConsultationTxt').fill('I have taken twenty tablets');
  await shown(page, 'btn_askConsultationBtn').click();
  // The first answer, held back for three seconds, arrives after the second question was
  // confirmed. Eight seconds leave room for both answers and for what the app does with them.
  await clock.pass(8000);
  await reaches(page, 'QVConsultationPHRList');
  // The first question may leave a closed consultation behind, so closed ones are set aside. The
  // list must then match exactly one entry, the corrected question; a survivor of the first would
  // make it two.
  const alive = service.world.consultations.filter(({ status }) => status !== 'closed');
  expect(alive).toMatchObject([{ info: { questionBody: 'I have taken twenty tablets' } }]);
});

test('a question whose consultation was given up on another phone is asked anew', async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service);
  await button(page, /محمود/).click();
  await reaches(page, 'QVConsultationPreview');
  // Closes the consultation on the service alone, with no message to the page. The preview still
  // believes in it when Continue is pressed, and the app has to create a new one with the same
  // patient and question.
  Object.assign(world.consultations[0] ?? {}, { status: 'closed' });
  await button(page, 'Continue').click();
  await reaches(page, 'QVWaitingRoomVariantB');
  expect(world.doctor.consultation).toMatchObject({ phr_id: 1014, info: { questionBody: QUESTION } });
  // The form and the preview must be gone from the open routes, so that going back from the
  // waiting room leads home and not into a question already sent.
  expect(await openRoutes(page)).toEqual(['HomePage', 'QVWaitingRoomVariantB']);
});

test('a question is with the doctor although the answer to its last step was lost', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service);
  await button(page, /محمود/).click();
  await reaches(page, 'QVConsultationPreview');
  await expect(button(page, 'Continue')).toBeVisible();
  // The pattern matches any operation, so nothing the app asks from here on is answered until the
  // service recovers. The preview had to be complete before, hence the check for its button above.
  service.fail(/./, 'no answer');
  await button(page, 'Continue').click();
  await expect(alertText(page)).toContainText('connection error');
  const [sent] = world.consultations as LiveConsultation[];
  // The doctor starts while the line is still down. The app was told that sending failed, so it
  // can reach the chat only by asking again after the recovery.
  world.doctor.start(sent);
  service.recover();
  await clock.pass(16_000);
  await reaches(page, 'QVNewChat');
  expect(await openRoutes(page)).toEqual(['HomePage', 'QVNewChat']);
});

test("the daughter's consultation waits: who asks another doctor for the father is led to it", async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  // Gives the member an earlier consultation with a recommendation, from which the inbox offers
  // the follow-up that is pressed below.
  recommendedOne({ world, member: world.sample.sara }).recommendationInfo = { doctor_notes: {} };
  await signInAs(page, 'sara');
  await waitForDoctor(page, service, { phrId: DAUGHTER });
  await minimise(page);
  await openScreen(page, 'QVConsultationInbox');
  await page
    .getByRole('button', { name: /^إجراء متابعة/ })
    .first()
    .click();
  await expect(alertText(page)).toBeVisible();
  await page.getByTestId('alert_action_1').click();
  await reaches(page, 'QVWaitingRoomVariantB');
  // The waiting room alone would not show whose consultation it is; the patient's name proves that
  // it is the daughter's and not a new one for the father.
  await expect(shown(page, 'patientName')).toContainText('ليان');
});

test('a wait outlives a restart, though a follow-up was booked on another phone', async ({
  page,
  signInAs,
  service,
  restart,
}) => {
  const { world } = service;
  await signInAs(page, 'sara');
  const waiting = await waitForDoctor(page, service);
  await minimise(page);
  const parent = recommendedOne({ world, member: world.sample.sara });
  // The booking is newer than the wait but three days ahead. After the restart the app has to
  // choose the one that waits now, not the latest one.
  bookFollowUp(world, parent, `${inDays(3)} 09:00:00`);
  await restart(page);
  await reaches(page, 'QVWaitingRoomVariantB');
  world.doctor.start(waiting);
  await reaches(page, 'QVNewChat');
});

test('a consultation that runs is found, though the line was gone when a new question was begun', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  await signInAs(page, 'sara');
  service.fail(/./, 'no answer');
  await shown(page, 'home_medium_Chat').click();
  await reaches(page, 'QVConsultationForm');
  // Added while no request is answered, so the app can't know of it when the form opens.
  const running = addConsultation(world, world.sample.sara, { question: QUESTION, medium: 'Chat' });
  world.doctor.hold();
  // The doctor is held first so that nothing happens by itself, then receives this consultation,
  // and only then starts. Started without an argument, he takes the one he has received.
  world.doctor.receive(running);
  world.doctor.start();
  service.recover();
  await clock.pass(16_000);
  await expect(waitingCard(page)).toContainText('طبيبك في المحادثة');
  await waitingCard(page).click();
  await reaches(page, 'QVNewChat');
});

test('who has asked on another phone is led to that, and turns no doctor away who has come meanwhile', async ({
  page,
  signInAs,
  service,
}) => {
  const { world } = service;
  world.consultations = [];
  await signInAs(page, 'sara', { lang: 'en' });
  await shown(page, 'home_medium_Chat').click();
  await shown(page, 'askConsultationTxt').fill(QUESTION);
  // Created once the form is open and filled in, as if from another phone, so the app meets it
  // only when the question is sent.
  const other = addConsultation(world, world.sample.sara, { question: 'She coughs', medium: 'Chat' });
  const daughter = world.persons.find(({ phr_id }) => phr_id === DAUGHTER);
  if (daughter) linkPatient(world, other, daughter);
  world.doctor.hold();
  world.doctor.receive(other);
  await shown(page, 'btn_askConsultationBtn').click();
  await expect(alertText(page)).toBeVisible();
  // The doctor comes while the alert is still open. Yes therefore answers a state that has passed,
  // and acting on it blindly would close a consultation in progress; the last check rules that
  // out.
  world.doctor.start();
  await page.getByRole('button', { name: 'Yes' }).click();
  await button(page, 'Back to the consultation').click();
  await reaches(page, 'QVNewChat');
  expect(other.status).toBe('in_progress');
});

test('who takes up the phone at the booked hour is led to the doctor', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  const parent = recommendedOne({ world, member: world.sample.sara });
  bookFollowUp(world, parent, `${inDays(1)} 09:00:00`);
  await signInAs(page, 'sara');
  // Lands one minute past the booking: the target is 09:01 for a booking at 09:00, and taking away
  // the service's present time gives the distance to jump.
  await clock.jump(Date.parse(`${inDays(1)}T09:01:00Z`) - now());
  await comeBack(page);
  await clock.pass(8000);
  await reaches(page, 'QVNewChat');
});

test("the daughter's wait is found again once the member has ended the father's booked chat", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  const parent = recommendedOne({ world, member: world.sample.sara });
  const booked = bookFollowUp(world, parent, `${inDays(1)} 09:00:00`) as LiveConsultation;
  // The booking has to be a chat, since the journey goes on in the chat screen and ends it there.
  booked.medium = 'Chat';
  await signInAs(page, 'sara');
  await waitForDoctor(page, service, { phrId: DAUGHTER });
  await minimise(page);
  // Two consultations are alive now, so the one to start is named. The daughter's stays waiting
  // and must come up again after this chat has ended.
  world.doctor.start(booked);
  await comeBack(page);
  await reaches(page, 'QVNewChat');
  await button(page, 'إنهاء المحادثة').click();
  await button(page, 'إنهاء').click();
  await button(page, 'متابعة').click();
  await clock.pass(3000);
  await expect(words(page, /^ليان/).first()).toBeVisible();
});

test.describe('what the member does meanwhile stays open', () => {
  test('a reminder that is written during a phone call', async ({ page, signInAs, service, clock }) => {
    await signInAs(page, 'sara');
    await talkToDoctor(page, service, { provider: 'phone' });
    await minimise(page);
    await writeReminder(page);
    service.world.doctor.close();
    await clock.pass(6000);
    await expect(shown(page, 'drugName')).toHaveValue(MEDICINE);
  });

  test("the bank's page when a wait ends", async ({ page, signInAs, service, clock }) => {
    await signInAs(page, 'sara');
    await waitForDoctor(page, service);
    await minimise(page);
    await openCheckout(page, card(), { upgradeSubscription: 1 });
    await page.getByRole('button', { name: /4444/ }).click();
    // The bank's page has to be open before the wait ends, otherwise the journey would not show
    // that it stays.
    await outsidePage(page);
    service.world.doctor.close('cancelled');
    await clock.pass(3000);
    expect(await openRoutes(page)).toContain('QV3DSecurePaymentVC');
    await expect(alertText(page)).toHaveCount(0);
  });
});

test("the home shows the consultation that waits, though it was the plan's last", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  await waitForDoctor(page, service);
  // The plan runs out on the service after the wait has begun. The right to ask anew is gone, but
  // the consultation already asked must still be shown.
  Object.assign(service.world.sample.sara, { subscription: subscription(6), canAccessService: false });
  await clock.jump(200_000);
  await comeBack(page);
  await clock.pass(2000);
  await minimise(page);
  await expect(waitingCard(page)).toBeVisible();
});

test('a doctor who gives the consultation back leaves the member a way out, and no silence', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { doctor } = service.world;
  await signInAs(page, 'sara');
  const waiting = await waitForDoctor(page, service);
  doctor.accept();
  await expect(page.getByTestId('waitingRoomDoctor')).toBeVisible();
  // The stored consultation and the announcement are changed alike, so the app gets the same
  // picture whether it listens or asks.
  waiting.info.location = null;
  doctor.announce({ status: 'waiting_free_doctor', location: null, accepted_date: null });
  await clock.pass(16_000);
  await expect(shown(page, 'btn_cancelConsultation')).toBeVisible();
  doctor.close('cancelled');
  await expect(page.getByText('انتهت استشارتك قبل أن يصل طبيب')).toBeVisible();
});

test('who waits without a line hears that, and is asked afterwards why the doctor was missed', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  await signInAs(page, 'sara', { lang: 'en' });
  await waitForDoctor(page, service);
  // Both ways to the app are cut, the realtime line and the answers to requests. With one left,
  // the app could still learn what happens.
  world.realtime.drop();
  service.fail(/./, 'no answer');
  await clock.pass(20_000);
  await expect(page.getByRole('heading', { name: /^There is no connection/ })).toBeVisible();
  world.doctor.start();
  // Start and end both fall into the silence. Once the line is back, the app has to work out from
  // the closed consultation that the doctor was missed.
  world.doctor.close('memberUnreachable');
  world.realtime.isDown = false;
  service.recover();
  await clock.pass(10_000);
  await reaches(page, 'QVRejectReasons');
});

test('a wait is cancelled with a reason, and its question is kept', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  const waiting = await waitForDoctor(page, service, { question: QUESTION });
  await shown(page, 'btn_cancelConsultation').click();
  await page.getByRole('checkbox', { name: 'I want to change my question' }).click();
  await page.getByTestId('btn_submit').click();
  await expect.poll(() => waiting.status).toBe('closed');
  await reaches(page, 'HomePage');
  // Gives whatever follows the cancelling time to run, so that a late clearing of the kept
  // question would be noticed.
  await clock.pass(5000);
  await shown(page, 'home_medium_Chat').click();
  await expect(shown(page, 'askConsultationTxt')).toHaveValue(QUESTION);
});

test('a consultation that waits is cancelled by a logout', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  const waiting = await waitForDoctor(page, service);
  await minimise(page);
  await openScreen(page, 'QVSettingVC');
  await shown(page, 'menu_ic_logout').click();
  // The logout takes effect only after this confirmation, and the consultation is closed without a
  // visit to the waiting room.
  await page.getByTestId('alert_action_0').click();
  await expect.poll(() => waiting.status).toBe('closed');
});
