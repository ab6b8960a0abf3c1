/*
 * Checks two things around a consultation: that news of the doctor comes through the realtime
 * channel, and that a call is not begun without the microphone. The first test prepares a waiting
 * consultation in the service's world and restarts the app to find it, the second changes the
 * phone's answers between two presses of one button.
 */
import { addConsultation, linkPatient } from '../../local/consultations/liveConsultation';
import { ownPhr } from '../../local/world';
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';

const stateOf = (phone: Phone) =>
  phone.exportsOf('src/core/settings/constants.ts').Constants.store.getState();

test('the channel of a waiting consultation connects, and tells of the doctor before any poll', async ({
  phone,
}) => {
  const { world } = phone.service;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  const waiting = addConsultation(world, world.sample.sara, {
    question: 'A headache',
    medium: 'Chat',
    language: 'en',
  });
  const patient = ownPhr(world, world.sample.sara);
  if (patient) linkPatient(world, waiting, patient);
  world.doctor.hold();
  world.doctor.receive(waiting);

  await phone.pass(1000);
  // The consultation was added after the first start, so the app is started again to come up with
  // it already waiting.
  await phone.start();
  await phone.until(() => world.realtime.listeners(waiting.pusherConnection.channel_name), 'the channel');
  // From here on the poll fails, so the doctor's name can only have come through the channel. The
  // app must be listening before the doctor accepts, hence the wait above.
  phone.service.fail('consultations/current', { status: 500 });
  world.doctor.accept();
  await phone.until(() => stateOf(phone).consultation?.doctor, 'the doctor');
  expect(stateOf(phone).consultation.doctor.name).toBe('Dr Basel Qasem');
});

test('a call asks for the microphone, and leads to the settings once that is refused for good', async ({
  phone,
}) => {
  await phone.start({ language: 'en' });
  await phone.press('home_medium_GSM');
  await phone.see('askConsultationTxt');

  await phone.open('HomePage');
  // Both ways of asking are answered with a refusal, as the test runs on either phone and each
  // asks through its own module.
  phone.answer('ExpoAudio.requestRecordingPermissionsAsync', async () => ({
    status: 'denied',
    granted: false,
  }));
  // The answer has to be keyed by the names that were asked for, so they are taken from the
  // request. One refusal for good among the two is enough to keep the call from starting.
  phone.answer('PermissionsAndroid.requestMultiplePermissions', async ([first, second]: string[]) => ({
    [String(first)]: 'never_ask_again',
    [String(second)]: 'granted',
  }));
  await phone.press('home_medium_GSM');
  await phone.see('Permission to use microphone');
  expect(phone.has('askConsultationTxt')).toBe(false);
});
