/*
 * Plays voice and video consultations with a doctor on a simulated phone, where `phone.told` lists
 * the calls that the app made to native modules and `tell` sends back the events of the video
 * client. `begin` signs sara in and starts a consultation on the service's side, then
 * `doctorJoins` waits for the app to connect before it reports the session and the doctor's
 * stream. The other tests bring a call in through an opened notification while something else
 * covers the app or locks it. What counts in the end is what the app told the client, what is on
 * the screen and what a screen reader can reach.
 */
import { begunOne } from '../../journeys/samples/doctor/calls';
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';
import { ScreenReader } from '../rig/screenReader';
import { propsOf } from '../rig/view';

/** The video service's native half tells its JavaScript something. */
async function tell(phone: Phone, event: string, values: object | null): Promise<void> {
  // Each recorded call is the array of its arguments, and the first of them is the listener that
  // the app registered. If the app has not registered one yet, the loop has nothing to run over
  // and the event is lost without an error, so the app must be listening before this is called.
  for (const [listener] of phone.told(`OpentokReactNative.${event}`)) listener(values);
  await phone.pass(200);
}

/**
 * Leaves the app signed in with a running consultation, but opens no screen: each test does that
 * itself. For consultation 12 the session is `call-12`, which has to be the name under which the
 * app connects.
 */
async function begin(phone: Phone, medium: 'GSM' | 'Chat') {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(1500);
  const { world } = phone.service;
  world.doctor.chatProvider = 'opentok';
  const id = begunOne({ world, member: world.sample.sara }, medium).consultation_id;
  // `begunOne` makes the consultation in the service's world, behind the app's back, so its id is
  // added by hand to the app's own `begunHere`.
  phone.exportsOf('src/core/session/begunHere.ts').begunHere.add(id);
  return { id, sessionId: `call-${id}` };
}

async function doctorJoins(phone: Phone, sessionId: string): Promise<void> {
  // Waits for the app's request to connect, as an event that is told earlier may find no listener.
  await phone.until(() => phone.told('OpentokReactNative.connect').length);
  await tell(phone, 'onSessionConnected', { sessionId, connectionId: 'own' });
  // The doctor's stream has another connection than 'own', and its id 'voice' is the one that the
  // video test later reports as destroyed.
  await tell(phone, 'onStreamCreated', { sessionId, connectionId: 'doctor', streamId: 'voice' });
}

/**
 * Looks the publisher up anew at each call, so that the same question before and after an event
 * shows what has changed.
 */
const sent = async (phone: Phone) => propsOf(await phone.see('OTRNPublisher'));

test("a voice call runs through the video service's client", async ({ phone }) => {
  const { id, sessionId } = await begin(phone, 'GSM');
  // Takes the latest audio mode that was set. If none was, this gives undefined, which fails both
  // `toBe(true)` and `toBe(false)`.
  const throughEarpiece = () =>
    phone.told('ExpoAudio.setAudioModeAsync').at(-1)?.[0].shouldRouteThroughEarpiece;
  await phone.open('QVVoIPPage', { info: { consultationId: id, token: 'forged' } });
  await phone.press('call_accept');
  await doctorJoins(phone, sessionId);
  // The page was opened with the token 'forged', which must not reach the client. For consultation
  // 12 the only connection so far is `call-12` with `token-12`.
  expect(phone.told('OpentokReactNative.connect')).toEqual([[sessionId, `token-${id}`]]);
  expect(phone.told('OpentokReactNative.publish')).not.toEqual([]);
  // The microphone stays off although the doctor's stream is there: it goes on only after
  // `onSubscriberConnected` below.
  expect(await sent(phone)).toMatchObject({ publishAudio: false, videoTrack: false, audioBitrate: 12000 });
  expect(propsOf(await phone.see('OTRNSubscriber'))).toMatchObject({ subscribeToVideo: false });

  await phone.raise('OTRNSubscriber', 'onSubscriberConnected', {});
  await phone.see('call_timer');
  expect(await sent(phone)).toMatchObject({ publishAudio: true });
  expect(throughEarpiece()).toBe(true);
  await phone.press('call_speaker');
  await phone.pass(1500);
  expect(throughEarpiece()).toBe(false);

  // On Android the event comes with null in place of the session, so the app has to manage without
  // reading an id from it.
  await tell(phone, 'onSessionReconnecting', phone.os === 'android' ? null : { sessionId });
  await phone.see('Reconnecting…');
  await tell(phone, 'onSessionReconnected', phone.os === 'android' ? null : { sessionId });
  await phone.see('call_timer');

  // The second argument of a publish call names the publisher, which tells a new one from one that
  // is used again.
  const publishers = () => phone.told('OpentokReactNative.publish').map(([, publisher]) => publisher);
  expect(publishers()).toHaveLength(1);
  // Now the session is lost altogether, not just interrupted: nobody presses anything, and within
  // the three seconds below the app has to connect a second time by itself.
  await tell(phone, 'onSessionDisconnected', { sessionId });
  await phone.see('Reconnecting…');
  await phone.pass(3000);
  expect(phone.told('OpentokReactNative.connect')).toHaveLength(2);
  await tell(phone, 'onSessionConnected', { sessionId, connectionId: 'own again' });
  await phone.see('call_timer');
  // Two different ids in a list of two mean that each connection got one publish call with a
  // publisher of its own. Had the old one been published again, the set would hold one.
  expect(new Set(publishers()).size).toBe(2);
  expect(publishers()).toHaveLength(2);

  await phone.press('call_end');
  await phone.seeNo('call_end');
  // There were two connections under one session name, so that name has to be disconnected exactly
  // twice.
  expect(phone.told('OpentokReactNative.disconnect')).toEqual([[sessionId], [sessionId]]);
});

test('a call is not hidden by the date that its patient was choosing, or a page of the phone’s browser', async ({
  phone,
}) => {
  // The promise never settles, which keeps the date dialog open until the app itself dismisses it.
  phone.answer('RNCDatePicker.open', () => new Promise(() => {}));
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditProfileVC');
  await phone.press('birthdayPlaceholder');

  const { world } = phone.service;
  world.doctor.chatProvider = 'opentok';
  const { consultation_id } = begunOne({ world, member: world.sample.sara }, 'GSM');
  // The data of a push message are strings, hence the id is turned into one.
  const data = { redirect_to: 'voipCall', consultationId: String(consultation_id) };
  await phone.emit('rnfb_messaging_notification_opened', { data });
  await phone.see('call_accept');
  // Which cover has to go depends on the phone: the date dialog on Android, the browser page on
  // iOS. It has to be dismissed once, not again with each drawing of the call.
  const cover = { android: 'RNCDatePicker.dismiss', ios: 'ExpoWebBrowser.dismissBrowser' }[phone.os];
  expect(phone.told(cover)).toHaveLength(1);
});

test('a call is taken without the fingerprint, and behind it the app stays locked', async ({ phone }) => {
  // Nothing there tells the played clock how long the app was away.
  test.skip(phone.os === 'ios');
  // The fingerprint question is always answered as dismissed, so nothing in this test can unlock
  // the app.
  phone.service.phone.answers['biometrics/check'] = 'dismissed';
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.exportsOf('src/settings/shared/bioLock.ts').setLock(true);
  await phone.emit('appStateDidChange', { app_state: 'background' });
  // Six minutes pass between the background and the return, after which the app has to ask for
  // verification.
  await phone.pass(6 * 60_000);
  await phone.emit('appStateDidChange', { app_state: 'active' });
  await phone.see('btn_verifyToLogin');
  const { world } = phone.service;
  world.doctor.chatProvider = 'opentok';
  const { consultation_id } = begunOne({ world, member: world.sample.sara }, 'GSM');
  const data = { redirect_to: 'voipCall', consultationId: String(consultation_id) };
  await phone.emit('rnfb_messaging_notification_opened', { data });
  // A function, as the stops of the screen reader are compared twice: during the call and after it
  // was rejected.
  const reached = () => phone.stops().map(({ says }) => says);
  await phone.see('call_accept');
  expect(reached()).toContain('Accept Call, button');
  await phone.press('call_reject');
  await phone.see('btn_verifyToLogin');
  // Rejecting the call must lead back to the lock. No stop may speak of a tab, or the app behind
  // the lock could be reached by ear.
  expect(reached()).not.toContainEqual(expect.stringContaining('tab'));
});

test('a call that comes over a choice and a question is taken by ear', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVDrugsAddEdit');
  await phone.press('frequency');
  // The alert is shown on top of the choice that `frequency` has opened, so two layers are there
  // when the call comes.
  phone.exportsOf('src/ui/overlays/QVAlert.ts').QVAlert.show({ title: 'Which one?' });
  await phone.see('Which one?');
  const { world } = phone.service;
  world.doctor.chatProvider = 'opentok';
  const { consultation_id } = begunOne({ world, member: world.sample.sara }, 'GSM');
  const data = { redirect_to: 'voipCall', consultationId: String(consultation_id) };
  await phone.emit('rnfb_messaging_notification_opened', { data });
  await phone.see('call_accept');
  // That the button is on the screen does not prove that a screen reader gets to it past the two
  // layers, so its stops are asked as well.
  expect(phone.stops().map(({ says }) => says)).toContain('Accept Call, button');
});

test("a video call's controls reach the client, and its end is noticed", async ({ phone }) => {
  const { id, sessionId } = await begin(phone, 'Chat');
  await phone.open('QVNewChat', { consultationId: id, notification: true });
  await doctorJoins(phone, sessionId);
  expect(propsOf(await phone.see('OTRNSubscriber'))).toMatchObject({ subscribeToVideo: true });

  await phone.press('video_switch_camera');
  await phone.press('video_microphone');
  expect(await sent(phone)).toMatchObject({
    cameraPosition: 'back',
    publishAudio: false,
    publishVideo: true,
  });

  // The consultation is closed at the service before the client reports the stream as gone, so
  // that the app finds an ended consultation behind the lost stream.
  phone.service.world.doctor.close();
  await tell(phone, 'onStreamDestroyed', { sessionId, streamId: 'voice' });
  await phone.seeNo('OTRNPublisher');
  expect(phone.told('OpentokReactNative.disconnect')).toEqual([[sessionId]]);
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
  // The second tap goes to wherever the reader stands after the first, without looking for a
  // button. If it stands on nothing, there is nothing to press, and the check below holds the
  // switch to "not checked" all the same.
  if (reader.here()) await reader.press();
  expect(phone.stops().map(({ says }) => says)).toContain('Mute, switch, not checked');
});
