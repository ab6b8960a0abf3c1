import { begunOne } from '../../journeys/samples/calls';
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';
import { ScreenReader } from '../rig/screenReader';
import { propsOf } from '../rig/view';

/** The video service's native half tells its JavaScript something: the session that was joined last. */
async function tell(phone: Phone, event: string, values: object | null): Promise<void> {
  phone.told(`OpentokReactNative.${event}`).at(-1)?.[0](values);
  await phone.pass(200);
}

/** Has a doctor call, and answers with the id. */
function addCall({ service: { world } }: Phone, medium: 'GSM' | 'Chat'): number {
  world.doctor.chatProvider = 'opentok';
  return begunOne({ world, member: world.sample.sara }, medium).consultation_id;
}

async function begin(phone: Phone, medium: 'GSM' | 'Chat') {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(1500);
  const id = addCall(phone, medium);
  return { id, sessionId: `call-${id}` };
}

/** The doctor calls whoever is busy elsewhere in the app. */
async function ring(phone: Phone): Promise<void> {
  const data = { redirect_to: 'voipCall', consultationId: String(addCall(phone, 'GSM')) };
  await phone.emit('rnfb_messaging_notification_opened', { data });
  await phone.see('call_accept');
}

async function doctorJoins(phone: Phone, sessionId: string): Promise<void> {
  await phone.until(() => phone.told('OpentokReactNative.connect').length);
  await tell(phone, 'onSessionConnected', { sessionId, connectionId: 'own' });
  await tell(phone, 'onStreamCreated', { sessionId, connectionId: 'doctor', streamId: 'voice' });
}

const sent = async (phone: Phone) => propsOf(await phone.see('OTRNPublisher'));

test("a voice call runs through the video service's client", async ({ phone }) => {
  const { id, sessionId } = await begin(phone, 'GSM');
  const throughEarpiece = () =>
    phone.told('ExpoAudio.setAudioModeAsync').at(-1)?.[0].shouldRouteThroughEarpiece;
  await phone.open('QVVoIPPage', { info: { consultationId: id, token: 'forged' } });
  await phone.press('call_accept');
  await doctorJoins(phone, sessionId);
  expect(phone.told('OpentokReactNative.connect')).toEqual([[sessionId, `token-${id}`]]);
  expect(phone.told('OpentokReactNative.publish')).not.toEqual([]);
  expect(await sent(phone)).toMatchObject({ publishAudio: false, videoTrack: false, audioBitrate: 12000 });
  expect(propsOf(await phone.see('OTRNSubscriber'))).toMatchObject({ subscribeToVideo: false });

  await phone.raise('OTRNSubscriber', 'onSubscriberConnected', {});
  await phone.see('call_timer');
  expect(await sent(phone)).toMatchObject({ publishAudio: true });
  expect(throughEarpiece()).toBe(true);
  await phone.press('call_speaker');
  await phone.pass(1500);
  expect(throughEarpiece()).toBe(false);

  // Android tells nothing else of a line that is gone.
  await tell(phone, 'onSessionReconnecting', phone.os === 'android' ? null : { sessionId });
  await phone.see('Reconnecting…');
  await tell(phone, 'onSessionDisconnected', { sessionId });
  await phone.pass(3000);
  expect(phone.told('OpentokReactNative.connect')).toHaveLength(2);
  await tell(phone, 'onSessionConnected', { sessionId, connectionId: 'own again' });
  await tell(phone, 'onStreamCreated', { sessionId, connectionId: 'doctor', streamId: 'voice again' });
  await phone.see('call_timer');
  expect(await sent(phone)).toMatchObject({ publishAudio: true });
  expect(phone.told('OpentokReactNative.publish').at(-1)).not.toEqual(
    phone.told('OpentokReactNative.publish').at(-2),
  );

  await tell(phone, 'onStreamCreated', { sessionId, connectionId: 'brother', streamId: 'his voice' });
  await phone.press('call_end');
  await phone.press('Go on talking');
  await phone.see('call_timer');
  await phone.press('call_end');
  await phone.press('Somebody else is talking to him');
  await phone.seeNo('call_end');
  expect(phone.told('OpentokReactNative.disconnect')).toEqual([[sessionId], [sessionId]]);
});

test('with the largest letters on a small phone an answered call can be ended, and a dead microphone is told', async ({
  phone,
}) => {
  await phone.start({ language: 'ar', screen: 'small', textScale: 2 });
  await phone.signInAs('sara');
  await phone.pass(1500);
  const { world } = phone.service;
  const { consultation_id: consultationId } = begunOne({ world, member: world.sample.sara }, 'GSM');
  await phone.open('QVVoIPPage', { info: { consultationId } });
  await phone.press('call_accept');
  await phone.see('call_end');
  expect(phone.layoutFaults()).toEqual([]);
  await doctorJoins(phone, `call-${consultationId}`);
  await phone.raise('OTRNSubscriber', 'onSubscriberConnected', {});
  await phone.see('call_timer');
  expect(phone.layoutFaults()).toEqual([]);
  await phone.press('call_mute');
  // An iPhone's letters grow so far.
  await phone.resize({ screen: 'small', textScale: 3.57 });
  const [state, button] = [await phone.boxOf('الطبيب لا يسمعك'), await phone.boxOf('call_speaker')];
  expect(state.y + state.height).toBeLessThanOrEqual(button.y);
  await phone.pass(1000);
  await phone.press('call_mute');
  await phone.seeNo('الطبيب لا يسمعك');
  await phone.raise('OTRNPublisher', 'onError', {});
  await phone.see('الطبيب لا يسمعك');
});

test('a call is not hidden by the date that its patient was choosing, or a page of the phone’s browser', async ({
  phone,
}) => {
  phone.answer('RNCDatePicker.open', () => new Promise(() => {}));
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditProfileVC');
  await phone.press('birthdayPlaceholder');
  await ring(phone);
  const cover = { android: 'RNCDatePicker.dismiss', ios: 'ExpoWebBrowser.dismissBrowser' }[phone.os];
  expect(phone.told(cover)).toHaveLength(1);
});

test('a call is taken without the fingerprint, and behind it the app stays locked', async ({ phone }) => {
  test.skip(phone.os === 'ios');
  phone.service.phone.answers['biometrics/check'] = 'dismissed';
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.exportsOf('src/core/session/bioLock.ts').setLock(true);
  await phone.emit('appStateDidChange', { app_state: 'background' });
  const { now } = phone.clock;
  phone.answer('TimeSinceStart.now', () => now + 6 * 60_000);
  await phone.emit('appStateDidChange', { app_state: 'active' });
  await phone.see('btn_verifyToLogin');
  await ring(phone);
  const reached = () => phone.stops().map(({ says }) => says);
  expect(reached()).toContain('Accept Call, button');
  await phone.press('call_reject');
  await phone.press('Only stop the ringing');
  await phone.see('btn_verifyToLogin');
  expect(reached()).not.toContainEqual(expect.stringContaining('tab'));
});

test('a call that comes over a choice and a question is taken by ear', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVDrugsAddEdit');
  await phone.press('frequency');
  phone.exportsOf('src/ui/overlays/QVAlert.ts').QVAlert.show({ title: 'Which one?' });
  await phone.see('Which one?');
  await ring(phone);
  expect(phone.stops().map(({ says }) => says)).toContain('Accept Call, button');
});

test("a video call's controls reach the client, and its end is noticed", async ({ phone }) => {
  const { id, sessionId } = await begin(phone, 'Chat');
  await phone.open('QVNewChat', { consultationId: id, notification: true });
  await phone.press('video_with_camera');
  await phone.see('Calling doctor... please wait');
  await doctorJoins(phone, sessionId);
  await phone.until(() => phone.heard().includes('Your doctor is on the line'), 'the doctor to be told');
  await phone.seeNo('Calling doctor... please wait');
  expect(propsOf(await phone.see('OTRNSubscriber'))).toMatchObject({ subscribeToVideo: true });

  await phone.press('video_switch_camera');
  await phone.press('video_microphone');
  expect(await sent(phone)).toMatchObject({
    cameraPosition: 'back',
    publishAudio: false,
    publishVideo: true,
  });

  phone.service.world.doctor.close();
  await tell(phone, 'onStreamDestroyed', { sessionId, streamId: 'voice' });
  await phone.seeNo('OTRNPublisher');
  expect(phone.told('OpentokReactNative.disconnect')).toEqual([[sessionId]]);
});

test('a weak line takes no camera from a video call, and a camera that fails leaves the voice', async ({
  phone,
}) => {
  const { id, sessionId } = await begin(phone, 'Chat');
  await phone.open('QVNewChat', { consultationId: id, notification: true });
  await phone.press('video_with_camera');
  await doctorJoins(phone, sessionId);
  await phone.raise('OTRNPublisher', 'onStreamCreated', { streamId: 'own' });
  await phone.raise('OTRNPublisher', 'onError', { code: 'PublisherWebRTCError' });
  await phone.pass(3000);
  expect(phone.told('OpentokReactNative.connect')).toHaveLength(2);
  expect(await sent(phone)).toMatchObject({ audioTrack: true, videoTrack: true, publishVideo: true });

  await phone.raise('OTRNPublisher', 'onError', { code: 'CameraFailed' });
  await phone.see("The camera doesn't work");
  expect(await sent(phone)).toMatchObject({ audioTrack: true, videoTrack: false });
});

test('a second double tap on "Accept" does not silence the patient', async ({ phone }) => {
  const { world } = phone.service;
  world.doctor.chatProvider = 'opentok';
  const reader = new ScreenReader(phone);
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(1500);
  const { consultation_id: consultationId } = begunOne({ world, member: world.sample.sara }, 'GSM');
  await phone.open('QVVoIPPage', { info: { consultationId } });
  await reader.press('Accept Call, button');
  await phone.see('call_mute');
  if (reader.here()) await reader.press();
  expect(phone.stops().map(({ says }) => says)).toContain('Mute, switch, not checked');
});
