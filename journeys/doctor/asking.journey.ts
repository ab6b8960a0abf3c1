import type { Page } from '@playwright/test';
import { addConsultation, linkPatient } from '../../local/consultations/liveConsultation';
import { type SampleName, samplePassword, samples } from '../../local/data/members';
import { subscription } from '../../local/data/subscriptions';
import type { LocalService } from '../../local/service';
import { expect, test } from '../fixture';
import { waitForDoctor } from '../support/consultation';
import { alert, button, reaches, shown, topRoute, words } from '../support/find';

const QUESTION = 'صداع ودوار منذ يومين، ويشتد عند الوقوف';
const DOCTOR = 'Dr Basel Qasem';

/** Screens below the shown one stay in the page. */
const questionField = (page: Page) => shown(page, 'askConsultationTxt');
const send = (page: Page) => shown(page, 'btn_askConsultationBtn');
const created = (service: LocalService) => service.sent('POST consultations');

/** From the choice of a way to sign in. */
async function signIn(page: Page, name: SampleName): Promise<void> {
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples[name].email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
}

/** Each run restarts the app at the steps of its half, and takes the others without a pause. */
for (const half of ['first', 'second']) {
  test(`a guest reaches a doctor with question and file, restarted at each step of the ${half} half`, async ({
    page,
    open,
    restart,
    service,
    clock,
  }) => {
    const { world } = service;
    Object.assign(world.sample.lina, { canAccessService: true, subscription: subscription(1) });
    let steps = 0;
    const step = async (route: string) => {
      await reaches(page, route);
      if (++steps <= 5 !== (half === 'first')) return;
      await restart(page);
      await reaches(page, route);
    };
    await open(page, { lang: 'en' });
    await page.getByTestId('tabbar_call_doctor').click();
    await page.getByTestId('medium_Chat').click();

    await questionField(page).fill(QUESTION);
    await page.getByTestId('upload_file').click();
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Upload image').click();
    await (await chooser).setFiles('src/assets/auth_thumb.png');
    await expect(page.getByText('File attached')).toBeVisible();
    await step('QVConsultationForm');
    await send(page).click();

    await step('QVAuthLandingPage');
    await signIn(page, 'lina');
    await clock.pass(1100);

    await step('QVConsultationForm');
    await expect(questionField(page)).toHaveValue(QUESTION);
    await expect(page.getByText('File attached')).toBeVisible();
    await send(page).click();

    await step('QVVerifyPhoneMethod');
    await page.getByTestId('delivery_sms').click();
    await expect(page.getByText(/^0[12]:\d\d/)).toBeVisible();
    await step('QVMobileVerify');
    await page.getByTestId('container_digit_0').fill(world.verification.code);
    await clock.pass(600);

    await step('QVConsultationPHRList');
    await shown(page, 'phr_0').click();
    await step('QVConsultationPreQ');
    await shown(page, 'height').fill('165');
    await shown(page, 'weight').fill('58');
    await shown(page, 'option_no').click();
    await button(page, 'Continue').click();
    await expect(page.getByText('Is the patient pregnant?')).toBeVisible();
    await shown(page, 'option_no').click();
    await button(page, 'Continue').click();
    await button(page, 'Next').click();

    await step('QVConsultationPreview');
    await button(page, 'Continue').click();
    await step('QVWaitingRoomVariantB');

    // Nobody steps him: he comes by himself.
    await clock.pass(8000);
    await expect(words(page, DOCTOR).first()).toBeVisible();
    await clock.pass(4000);
    await step('QVNewChat');

    const [file, ...others] = world.attachments.filter((one) => one.member_id === samples.lina.id);
    expect([others, service.sent('POST members/request-pin-code').length]).toEqual([[], 1]);
    expect(created(service).map(({ body }) => body)).toMatchObject([
      { consultation: QUESTION, attachments_ids: [file?.attachment_file_id] },
    ]);
  });
}

const SON = 1012;
const OLDER = 'ابني يسعل ليلًا';

test.describe('a guest who types a question signs in, and has an older one', () => {
  test.use({ viewport: { width: 360, height: 640 } });

  async function typeAndSignIn(page: Page, { world }: LocalService, state: string) {
    const older = addConsultation(world, world.sample.sara, { question: OLDER, medium: 'Chat' });
    const son = world.persons.find((one) => one.phr_id === SON);
    if (son) linkPatient(world, older, son);
    world.consultations = [older];
    world.doctor.hold();
    if (state === 'waiting_free_doctor') world.doctor.receive(older);
    await page.getByTestId('tabbar_call_doctor').click();
    await page.getByTestId('medium_Chat').click();
    await questionField(page).fill(QUESTION);
    await send(page).click();
    await reaches(page, 'QVAuthLandingPage');
    await signIn(page, 'sara');
    return older;
  }

  test('that was never sent: the new one goes out in its place', async ({ page, open, service, clock }) => {
    await open(page);
    const older = await typeAndSignIn(page, service, 'pre_question');
    await clock.pass(4000);
    await send(page).click();
    await reaches(page, 'QVConsultationPHRList');
    expect(created(service).at(-1)?.body).toMatchObject({ consultation: QUESTION });
    expect(older.status).toBe('closed');
  });

  test('that waits for a doctor: it is offered, and the new one stands in its form', async ({
    page,
    open,
    service,
  }) => {
    await open(page);
    const older = await typeAndSignIn(page, service, 'waiting_free_doctor');
    await expect(alert(page)).toBeVisible();
    await button(page, 'لا').click();
    await reaches(page, 'QVWaitingRoomVariantB');
    expect(older.status).toBe('waiting_free_doctor');

    await button(page, 'إلغاء الاستشارة').click();
    await shown(page, 'reason_0').click();
    await shown(page, 'btn_submit').click();
    await reaches(page, 'QVConsultationForm');
    await expect(questionField(page)).toHaveValue(QUESTION);
  });
});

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
    service.delay(/^(GET consultations\/(current|predict)|POST consultations$)/, 300);
    await page.evaluate(() => journeyHandle.selectTab('QVCallDoctorTab'));
    await shown(page, 'home_medium_Chat').dblclick();
    await shown(page, 'btn_makeNewConsultation').dblclick();
    await questionField(page).fill('السكر مرتفع منذ يومين رغم الدواء');
    await send(page).dblclick();
    await page.getByTestId('btn_predefinedYes').click();
    await page.getByTestId('predefinedSkip').dblclick();

    await reaches(page, 'QVConsultationPHRList');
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
  // Whoever has just joined the channel asks once more what was missed before.
  await clock.settle();
  realtime.drop();
  doctor.accept();
  await clock.settle();
  await expect(page.getByText(DOCTOR)).toHaveCount(0);
  await clock.jump(15_000);
  await expect(words(page, DOCTOR).first()).toBeVisible();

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
  service.fail('consultations/current', { status: 500 });
  realtime.drop();
  realtime.isDown = false;
  await clock.pass(2000);
  await expect.poll(() => realtime.listeners(pusherConnection.channel_name)).toBe(1);
  doctor.accept();
  await expect(words(page, DOCTOR).first()).toBeVisible();
});

test('a message and a link begin a consultation; a question outlives a lost connection', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  service.world.consultations = [];
  await service.phone.send('push-tap', { data: { redirect_to: 'initiateConsultation' } });
  await expect(page.getByTestId('medium_Chat')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('medium_Chat')).toHaveCount(0);
  await service.phone.send('link', { url: 'https://www.example.com/consultation/new-consultation' });
  await page.getByTestId('medium_Chat').click();

  await questionField(page).fill(QUESTION);
  service.fail(/consultations/, 'no answer');
  await send(page).click();
  await page.getByTestId('alert_action_0').click();
  service.recover();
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
  const tell = async (step: string, status: string) => {
    await panel.locator('[name=step]').selectOption(step);
    await button(panel, 'Do it').click();
    await expect(panel.getByText(`"${status}"`)).toBeVisible();
  };

  await panel.locator('[name=callProvider]').selectOption('phone');
  await tell('start', 'in_progress');
  await expect(words(page, DOCTOR).first()).toBeVisible();
  await clock.settle();
  expect(await topRoute(page)).toBe('QVWaitingRoomVariantB');

  await tell('callDuration', 'closed');
  await reaches(page, 'HomePage');
});
