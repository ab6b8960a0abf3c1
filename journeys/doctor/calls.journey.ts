import type { Page } from '@playwright/test';

import type { LocalService } from '../../local/service';
import { expect, test } from '../fixture';
import { begunOne } from '../samples/doctor/calls';
import { talkToDoctor, waitForDoctor } from '../support/consultation';
import { shown, topRoute } from '../support/find';

declare global {
  var openedTracks: MediaStreamTrack[];
}

/** The browser's made-up camera and microphone, allowed without a question. */
test.use({
  launchOptions: {
    executablePath: process.env.CHROMIUM,
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    globalThis.openedTracks = [];
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      openedTracks.push(...stream.getTracks());
      return stream;
    };
  }),
);

const expectOpenDevices = (page: Page, kinds: string[]) =>
  expect
    .poll(() =>
      page.evaluate(() =>
        openedTracks
          .filter((track) => track.readyState === 'live')
          .map(({ kind }) => kind)
          .sort(),
      ),
    )
    .toEqual(kinds);

async function ring(page: Page, service: LocalService, name: 'sara' | 'mona' = 'sara') {
  const call = begunOne({ world: service.world, member: service.world.sample[name] }, 'GSM');
  await service.phone.send('push-tap', {
    data: { redirect_to: 'voipCall', consultationId: String(call.consultation_id) },
  });
  await expect(page.getByTestId('call_accept')).toBeVisible();
  return call;
}

async function answer(page: Page, service: LocalService, pass: (milliseconds: number) => Promise<void>) {
  await page.getByTestId('call_accept').click();
  await expect.poll(service.world.calls.sending).toMatchObject([{ publishAudio: false }]);
  await pass(2000);
  await expect(page.getByTestId('call_timer')).toBeVisible();
  await expectOpenDevices(page, ['audio']);
}

test('a voice call is accepted, muted, and ended by the doctor', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  await talkToDoctor(page, service, { provider: 'opentok' });
  await expectOpenDevices(page, []);
  await answer(page, service, clock.pass);

  await page.getByTestId('call_mute').click();
  await expect.poll(service.world.calls.sending).toMatchObject([{ publishAudio: false }]);
  await page.getByTestId('call_mute').click();
  await clock.jump(60_000);
  await expect(page.getByTestId('call_timer')).toHaveText(/^01:/);
  await expectOpenDevices(page, ['audio']);

  service.world.doctor.close();
  await expectOpenDevices(page, []);
  await expect.poll(service.world.calls.sending).toEqual([]);
  await clock.pass(3000);
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a rejected call is cancelled, and joins no session', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara');
  const call = await talkToDoctor(page, service, { provider: 'opentok' });
  await page.getByTestId('call_reject').click();

  await expect(page.getByTestId('call_reject')).toBeHidden();
  expect(call.status).toBe('closed');
  expect(service.world.calls.tried).toEqual([]);
});

test('a call that was begun on another phone goes on there when it is rejected here', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara');
  const call = await ring(page, service);
  await page.getByTestId('call_reject').click();
  await expect(shown(page, 'waitingDoctorBanner')).toContainText('طبيبك على الخط');
  expect(call.status).toBe('in_progress');
});

test('who hangs up is not listened to again, though the server cannot be told', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  const call = await talkToDoctor(page, service, { provider: 'opentok' });
  await answer(page, service, clock.pass);
  service.fail(`PUT consultations/${call.consultation_id}/cancel`, { status: 500 });
  await page.getByTestId('call_end').click();
  await expect(page.getByTestId('call_end')).toBeHidden();
  await expectOpenDevices(page, []);
  await clock.pass(8000);
  expect(await topRoute(page)).toBe('HomePage');

  // The doctor rings once more.
  await service.phone.send('push-tap', {
    data: { redirect_to: 'voipCall', consultationId: String(call.consultation_id) },
  });
  await expect(page.getByTestId('call_accept')).toBeVisible();
  await clock.pass(8000);
  await expectOpenDevices(page, []);
  expect(service.world.calls.sending()).toEqual([]);
  await page.getByTestId('call_reject').click();
  await expect(page.getByTestId('call_reject')).toBeHidden();
  service.recover();
  await clock.pass(15_000);
  expect(call.status).toBe('closed');
  expect(await topRoute(page)).toBe('HomePage');
});

test('a call rings over an enlarged picture, which is there again afterwards', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'mona', { edition: 'pregnancy' });
  await page.getByRole('tab', { name: 'مشوار الحمل' }).click();
  // It asks for the baby's gender.
  await page.getByRole('dialog').getByRole('button', { name: 'أنثى' }).click();
  await page.getByTestId('week_picture').click();
  const picture = page.getByTestId('mediaViewer');
  await expect(picture).toBeVisible();
  await ring(page, service, 'mona');
  await expect(picture).toBeHidden();
  await page.getByTestId('call_reject').click();
  await expect(picture).toBeVisible();
});

test('a call that is switched to the phone goes on in the waiting room', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  const call = await talkToDoctor(page, service, { provider: 'opentok' });
  await answer(page, service, clock.pass);

  service.world.calls.switchToPhone();
  await expect(page.getByTestId('alertTtile')).toContainText('سيتصل بك الطبيب على رقم هاتفك');
  await page.getByTestId('alert_action_0').click();
  await expectOpenDevices(page, []);
  await expect(page.getByTestId('call_end')).toBeHidden();
  await clock.pass(5000);
  expect([call.status, await topRoute(page)]).toEqual(['in_progress', 'QVWaitingRoomVariantB']);
  service.world.doctor.close();
  await expect.poll(() => topRoute(page)).toBe('HomePage');
});

test('a forged call link opens no microphone, and cancels nothing', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara');
  const call = {
    redirect_to: 'voipCall',
    consultationId: 777,
    apiKey: 'evil',
    callId: 'evil',
    token: 'evil',
  };
  await service.phone.send('link', { url: `qelvoraUser://voipAccept?data=${btoa(JSON.stringify(call))}` });

  await expect(page.getByText('انتهت المكالمة')).toBeVisible();
  await page.getByTestId('call_end').click();
  await expect(page.getByTestId('call_end')).toBeHidden();
  expect(await page.evaluate(() => openedTracks.length)).toBe(0);
  expect(service.world.calls.tried).toEqual([]);
  expect(service.sent('PUT consultations/777/cancel')).toEqual([]);
});

test("a video call's three controls, and its end", async ({ page, signInAs, service, clock }) => {
  await signInAs(page, 'sara');
  const { doctor, calls } = service.world;
  doctor.chatProvider = 'opentok';
  await waitForDoctor(page, service);
  doctor.start();
  await expectOpenDevices(page, ['audio', 'video']);
  await expect
    .poll(calls.sending)
    .toEqual([{ publishAudio: true, publishVideo: true, cameraPosition: 'front' }]);
  await clock.pass(2000);
  await expect(page.getByTestId('doctor_stream')).toBeVisible();

  await page.getByTestId('video_switch_camera').click();
  await page.getByTestId('video_microphone').click();
  await expect
    .poll(calls.sending)
    .toEqual([{ publishAudio: false, publishVideo: true, cameraPosition: 'back' }]);
  await expectOpenDevices(page, ['video']);
  await page.getByTestId('video_microphone').click();
  await page.getByTestId('video_camera').click();
  await expectOpenDevices(page, ['audio']);

  doctor.close();
  await expectOpenDevices(page, []);
  await expect(page.getByTestId('video_camera')).toBeHidden();
});
