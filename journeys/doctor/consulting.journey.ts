/*
 * Plays consultations that are disturbed while they run: a lost line, a tapped notification, an
 * end that comes without notice, a call during the waiting room. Each test signs a member in and
 * brings a doctor into the talk or the wait, then changes the service's world behind the page's
 * back. The page has to catch up, so the test passes time on the clock before it looks at the
 * screen. The objects handed back by the service are live, and writing to them changes what the
 * app is told next.
 */
import type { Page, WebSocketRoute } from '@playwright/test';

import { setOfflineChat } from '../../local/chat/samples';
import type { LocalService } from '../../local/service';
import { expect, openScreen, test } from '../fixture';
import { talkToDoctor, waitForDoctor } from '../support/consultation';
import { button, lastButton, reaches, shown, words } from '../support/find';

// The two flags make Chromium supply an artificial camera and microphone and grant access to them
// without a prompt, so calls can start unattended. When CHROMIUM is not set, Playwright uses its
// own browser.
test.use({
  launchOptions: {
    executablePath: process.env.CHROMIUM,
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

/**
 * The box in which messages are typed, as the tests that fill it show.
 */
const field = (page: Page) => shown(page, 'start_chat');

/** No line for half a minute, in which `meanwhile` happens. */
async function loseLine(
  { world, fail, recover }: LocalService,
  pass: (milliseconds: number) => Promise<void>,
  meanwhile: () => unknown,
): Promise<void> {
  // Realtime events and plain requests go down together, the latter by a pattern that matches any
  // request. If one path stayed up, the app could learn through it what happens meanwhile.
  world.realtime.drop();
  fail(/./, 'no answer');
  await pass(15_000);
  await meanwhile();
  await pass(15_000);
  // Both paths are back before the last 30 seconds, which leave the app time to reconnect and find
  // out what it missed.
  world.realtime.isDown = false;
  recover();
  await pass(30_000);
}

test('a call that the doctor gave up while the line was gone stops ringing', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  await signInAs(page, 'sara');
  const call = await talkToDoctor(page, service, { provider: 'opentok' });
  // The page must be listening on the call's channel before the line drops, or there would be
  // nothing to lose.
  await expect.poll(() => world.realtime.listeners(call.pusherConnection.channel_name)).toBe(1);
  await loseLine(service, clock.pass, () => world.doctor.close('memberUnreachable'));
  await expect(page.getByTestId('call_accept')).toBeHidden();
});

test('a call that the doctor ended while the line was gone does not go on', async ({
  page,
  signInAs,
  service,
  clock,
  faults,
}) => {
  const { world } = service;
  const lines: WebSocketRoute[] = [];
  let isCut = false;
  // Set before signing in, because only sockets opened after this call are routed. With no message
  // handlers added, a connected line passes traffic both ways; once isCut is true, a new one is
  // closed at once.
  await page.routeWebSocket(/\/calls\?/, (line) => {
    if (isCut) return void line.close({ code: 1001 });
    line.connectToServer();
    lines.push(line);
  });
  await signInAs(page, 'sara');
  await talkToDoctor(page, service, { provider: 'opentok' });
  await page.getByTestId('call_accept').click();
  await expect.poll(() => world.calls.sending().length).toBe(1);
  await clock.pass(3000);
  await expect(page.getByTestId('call_timer')).toBeVisible();

  // The flag goes first, so that an attempt to reconnect right after the closing is refused too.
  isCut = true;
  for (const line of lines) await line.close({ code: 1001 });
  await loseLine(service, clock.pass, async () => {
    await expect(words(page, /^انقطع الخط/)).toBeVisible();
    world.doctor.close();
    // The call's own line may open again here, but the doctor has already left, and requests still
    // fail for 15 more seconds.
    isCut = false;
  });
  await expect(page.getByTestId('call_timer')).toBeHidden();
  // The played line itself complains of what is sent into it after the cut.
  faults.take();
});

for (const provider of ['sendbird', 'opentok'] as const) {
  for (const redirect_to of ['questionsList', 'question']) {
    test(`a tapped message asks before it leads away from the doctor: ${provider}, ${redirect_to}`, async ({
      page,
      signInAs,
      service,
      clock,
    }) => {
      await signInAs(page, 'sara');
      const { medium } = await talkToDoctor(page, service, { provider });
      const room = medium === 'Chat' ? 'QVNewChat' : 'QVVoIPPage';
      // Sent twice in the test: action 1 keeps the member in the room, action 0 leads away from
      // it.
      const tap = () => service.phone.send('push-tap', { data: { redirect_to, redirect_id: '501' } });
      await tap();
      await expect(page.getByRole('alertdialog')).toContainText('الطبيب معك الآن');
      await page.getByTestId('alert_action_1').click();
      await clock.pass(1000);
      await reaches(page, room);
      await tap();
      await page.getByTestId('alert_action_0').click();
      // Either sign of having left will do. Both may be there at once, hence first(), since the
      // expectation accepts only one element.
      await expect(shown(page, 'waitingDoctorBanner').or(lastButton(page, 'رجوع')).first()).toBeVisible();
    });
  }
}

test('a chat whose end nobody has announced takes no more messages', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  const chat = await talkToDoctor(page, service);
  await expect(field(page)).toBeVisible();
  // Written straight into the world, so no event tells the page; it has to notice within the 16
  // seconds that follow.
  chat.status = 'closed';
  await clock.pass(16_000);
  await expect(button(page, 'متابعة')).toBeVisible();
  await expect(field(page)).toHaveCount(0);
});

test('what was being typed when the doctor ended the chat stands in the one that goes on', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  const chat = await talkToDoctor(page, service);
  // Typed but never sent. The draft has to outlast the doctor's closing, the way home and the
  // opening of the chat from its details.
  await field(page).fill('وهل أتوقف عن الدواء؟');
  // Nothing is left to ask about it.
  Object.assign(chat, { memberServiceRating: { rating_score: 5 } });
  service.world.doctor.close();
  setOfflineChat(chat, true);
  await button(page, 'متابعة').click();
  await reaches(page, 'HomePage');
  await clock.pass(5000);
  await openScreen(page, 'QVConsultationDetails', { consultationId: chat.consultation_id });
  await button(page, 'راسل الطبيب').click();
  await expect(field(page)).toHaveValue('وهل أتوقف عن الدواء؟');
});

test.describe('the doctor calls while the waiting room keeps the member company', () => {
  async function skipTo(page: Page, pass: (milliseconds: number) => Promise<void>, title: string) {
    await pass(2500);
    // count() does not wait, so time is passed after each skip to let the next card come. Nothing
    // else bounds the loop: if the card never comes, it ends with the test's timeout or with a
    // skip button that cannot be found.
    while (!(await page.getByTestId(title).count())) {
      await button(page, 'تخطي').last().click();
      await pass(700);
    }
  }

  test('and its sheet gives way', async ({ page, signInAs, service, clock }) => {
    await signInAs(page, 'sara');
    await waitForDoctor(page, service, { medium: 'GSM' });
    await skipTo(page, clock.pass, 'waitingRoomInsuranceTitle');
    await page.getByRole('radio', { name: 'نعم' }).click();
    await page.getByTestId('insuranceCompany').click();
    await expect(page.getByRole('dialog')).toBeVisible();
    service.world.doctor.start();
    await reaches(page, 'QVVoIPPage');
    // A trial click does the checks of a real one without pressing, and so fails if the sheet
    // still covers the button.
    await shown(page, 'call_accept').click({ trial: true });
  });

  test('and its video ends', async ({ page, signInAs, service, clock }) => {
    await signInAs(page, 'sara');
    await waitForDoctor(page, service);
    await skipTo(page, clock.pass, 'VideosMayInterestYou');
    await page
      .getByRole('button', { name: /الحلقة/ })
      .first()
      .click();
    await reaches(page, 'QVVideoPlayer');
    service.world.doctor.start();
    await reaches(page, 'QVNewChat');
    // With no iframe left, the player is gone and not merely hidden behind the chat.
    await expect(page.locator('iframe')).toHaveCount(0);
  });
});
