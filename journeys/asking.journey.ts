/*
 * Plays how a member asks a doctor, in a real page against the local service, and then compares
 * what the service recorded with what the screens showed. The tests steer three things: the page,
 * the clock, and the service's world, where the doctor and the realtime channel live. The first
 * two follow the whole path and repeated taps; the later ones cut the channel or the network, or
 * let the doctor ring. Faults are set up before the action that should meet them.
 */
import type { Page } from '@playwright/test';

import { samplePassword, samples } from '../local/data/members';
import { subscription } from '../local/data/subscriptions';
import type { LocalService } from '../local/service';
import { expect, test } from './fixture';
import { waitForDoctor } from './support/consultation';
import { button, reaches, shown, topRoute } from './support/find';

const QUESTION = 'صداع ودوار منذ يومين، ويشتد عند الوقوف';
const DOCTOR = 'Dr Basel Qasem';

/** Screens below the shown one stay in the page. */
const questionField = (page: Page) => shown(page, 'askConsultationTxt');
const send = (page: Page) => shown(page, 'btn_askConsultationBtn');
/**
 * `toMatchObject` also compares the length of an array, so matching these bodies against a list of
 * one fails as soon as a second consultation was sent.
 */
const created = (service: LocalService) => service.sent('POST consultations');

for (const restarts of [false, true]) {
  test(`a guest reaches a doctor with question and file${restarts ? ', restarted at each step' : ''}`, async ({
    page,
    open,
    restart,
    service,
    clock,
  }) => {
    const { world } = service;
    Object.assign(world.sample.lina, { canAccessService: true, subscription: subscription(1) });
    // Waiting for the route before the restart makes sure that the step was really reached.
    // Waiting for it again afterwards shows that the app came back to the same place with what it
    // had kept.
    const step = async (route: string) => {
      await reaches(page, route);
      if (!restarts) return;
      await restart(page);
      await reaches(page, route);
    };
    await open(page, { lang: 'en' });
    await page.getByTestId('tabbar_call_doctor').click();
    await page.getByTestId('medium_Chat').click();

    await questionField(page).fill(QUESTION);
    await page.getByTestId('upload_file').click();
    // The wait begins before the click that opens the chooser; begun after it, it could miss the
    // event.
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Upload image').click();
    await (await chooser).setFiles('src/assets/auth_thumb.png');
    await expect(page.getByText('File attached')).toBeVisible();
    await step('QVConsultationForm');
    await send(page).click();

    await step('QVAuthLandingPage');
    await page.getByTestId('btn_SignIn').click();
    await page.getByTestId('tab_email').click();
    await page.getByTestId('email_login_user_txt').fill(samples.lina.email);
    await page.getByTestId('email_login_pass_txt').fill(samplePassword);
    await page.getByTestId('btn_loginBtnCTA').click();
    await clock.pass(1100);

    await step('QVConsultationForm');
    await expect(questionField(page)).toHaveValue(QUESTION);
    // Before the sign-in the file was "attached", now it is "uploaded": both the question and the
    // file have to outlive the way through the sign-in.
    await expect(page.getByText('File uploaded')).toBeVisible();
    await send(page).click();

    await step('QVVerifyPhoneMethod');
    await page.getByTestId('delivery_sms').click();
    // Matches a countdown from 01:00 to 02:59, such as "01:58", but not "00:59".
    await expect(page.getByText(/^0[12]:\d\d/)).toBeVisible();
    await step('QVMobileVerify');
    // The whole code goes into the first box, as when it is pasted.
    await page.getByTestId('container_digit_0').fill(world.verification.code);
    await clock.pass(600);

    await step('QVConsultationPHRList');
    await shown(page, 'phr_0').click();
    await step('QVConsultationPreQ');
    await shown(page, 'height').fill('165');
    await shown(page, 'weight').fill('58');
    await shown(page, 'option_no').click();
    await button(page, 'Continue').click();
    // Two questions in a row have a "Continue" button. Without this wait the second click could
    // hit the first question's button again.
    await expect(page.getByText('Is the patient pregnant?')).toBeVisible();
    await button(page, 'Continue').click();
    await button(page, 'Next').click();

    await step('QVConsultationPreview');
    await button(page, 'Continue').click();
    await step('QVWaitingRoomVariantB');

    // Nobody steps him: he comes by himself.
    await clock.pass(8000);
    await expect(page.getByText(DOCTOR).first()).toBeVisible();
    await clock.pass(4000);
    await step('QVNewChat');

    // Restarts must not upload the file twice or ask for a second code: `others` has to be empty
    // and the number of code requests 1.
    const [file, ...others] = world.attachments.filter((one) => one.member_id === samples.lina.id);
    expect([others, service.sent('POST members/request-pin-code').length]).toEqual([[], 1]);
    expect(created(service).map(({ body }) => body)).toMatchObject([
      { consultation: QUESTION, attachments_ids: [file?.attachment_file_id] },
    ]);
  });
}

for (const [edition, member] of [
  ['main', 'sara'],
  ['pregnancy', 'mona'],
] as const) {
  test(`${edition}: double taps on a slow network make one consultation`, async ({
    page,
    signInAs,
    service,
  }) => {
    await signInAs(page, member, { edition });
    // The delay keeps the first tap's request open while the second tap lands. The `$` limits the
    // POST to the creation itself, so longer paths under it stay fast.
    service.delay(/^(GET consultations\/(current|predict)|POST consultations$)/, 300);
    await page.evaluate(() => journeyHandle.selectTab('QVCallDoctorTab'));
    await shown(page, 'home_medium_Chat').dblclick();
    await shown(page, 'btn_makeNewConsultation').dblclick();
    await questionField(page).fill('السكر مرتفع منذ يومين رغم الدواء');
    await send(page).dblclick();
    await page.getByTestId('btn_predefinedYes').click();
    await page.getByTestId('predefinedSkip').dblclick();

    await reaches(page, 'QVConsultationPHRList');
    // The bottom route is left out. A double tap that opened a screen twice would show here as a
    // repeated name.
    expect(await page.evaluate(() => journeyHandle.openRoutes().slice(1))).toEqual([
      'QVConsultationOptions',
      'QVConsultationForm',
      'QVConsultationPHRList',
    ]);
    expect(created(service).map(({ body }) => body)).toMatchObject([{ qvo_consultation_category_id: 7 }]);
  });
}

test('the poll catches up with what a dropped channel missed', async ({ page, signInAs, service, clock }) => {
  const { doctor, realtime } = service.world;
  await signInAs(page, 'sara', { lang: 'en' });
  await waitForDoctor(page, service);
  realtime.drop();
  doctor.accept();
  await clock.settle();
  // Proves that the news did not come through the channel, so the doctor's name after the jump
  // must come from the poll.
  await expect(page.getByText(DOCTOR)).toHaveCount(0);
  await clock.jump(15_000);
  await expect(page.getByText(DOCTOR).first()).toBeVisible();

  // The channel is still down, so the end of the consultation has to arrive by the poll too.
  doctor.close('memberUnreachable');
  await clock.jump(15_000);
  await reaches(page, 'HomePage');
  await clock.pass(2000);
  await reaches(page, 'QVRejectReasons');
});

test('a channel that was cut joins again by itself', async ({ page, signInAs, service, clock }) => {
  const { doctor, realtime } = service.world;
  await signInAs(page, 'sara', { lang: 'en' });
  const { pusherConnection } = await waitForDoctor(page, service);
  // With the poll failing, the doctor's name can reach the page only through the channel that was
  // joined again.
  service.fail('consultations/current', { status: 500 });
  realtime.drop();
  realtime.isDown = false;
  await clock.pass(2000);
  // The doctor must not accept before the app listens again, since no poll would make up for the
  // lost event. Exactly 1 also rules out a double subscription.
  await expect.poll(() => realtime.listeners(pusherConnection.channel_name)).toBe(1);
  doctor.accept();
  await expect(page.getByText(DOCTOR).first()).toBeVisible();
});

test('a message and a link begin a consultation; a question outlives a lost connection', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  // Clears the member's earlier consultations, so the list at the end holds just the one made
  // here.
  service.world.consultations = [];
  await service.phone.send('push-tap', { data: { redirect_to: 'initiateConsultation' } });
  await expect(page.getByTestId('medium_Chat')).toBeVisible();
  await page.keyboard.press('Escape');
  // The popup must be gone before the link is sent, or the next click could use the one that the
  // message opened.
  await expect(page.getByTestId('medium_Chat')).toHaveCount(0);
  await service.phone.send('link', { url: 'https://www.example.com/consultation/new-consultation' });
  await page.getByTestId('medium_Chat').click();

  await questionField(page).fill(QUESTION);
  service.fail(/consultations/, 'no answer');
  await send(page).click();
  await page.getByTestId('alert_action_0').click();
  service.recover();
  // The question is not typed again: the field must have kept it through the failed attempt.
  await send(page).click();
  await reaches(page, 'QVConsultationPHRList');
  expect(service.world.consultations).toMatchObject([{ info: { questionBody: QUESTION } }]);
});

test('from the page that plays the phone, the doctor rings the member and is cut off', async ({
  page,
  context,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await waitForDoctor(page, service, { medium: 'GSM' });
  const panel = await context.newPage();
  await panel.goto(`${service.url}/phone`);
  // Waits until the panel shows the new status in quotes, so that the test goes on only after the
  // service has taken the step.
  const tell = async (step: string, status: string) => {
    await panel.locator('[name=step]').selectOption(step);
    await button(panel, 'Do it').click();
    await expect(panel.getByText(`"${status}"`)).toBeVisible();
  };

  await panel.locator('[name=callProvider]').selectOption('phone');
  await tell('start', 'in_progress');
  await expect(page.getByText(DOCTOR).first()).toBeVisible();
  // `topRoute` is read once, without retries. Settling first gives a wrong change of screen the
  // time to happen; during a phone call the waiting room has to stay.
  await clock.settle();
  expect(await topRoute(page)).toBe('QVWaitingRoomVariantB');

  await tell('callDuration', 'closed');
  await reaches(page, 'HomePage');
});
