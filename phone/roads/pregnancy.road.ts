/*
 * Answers the baby's sex in the pregnancy edition, opens a week, and then plays a sound that must
 * go on when the phone is locked.
 */
import { expect, test } from '../fixture';

test('a mother answers the question of her week, and lets a sound play behind the lock', async ({
  phone,
}) => {
  await phone.start({ language: 'ar', edition: 'pregnancy' });
  await phone.signInAs('mona');
  await phone.press('tabbarItem0');
  await phone.press('أنثى');
  // Waits for the service to hold the answer.
  await phone.until(() => phone.service.world.pregnancies[0]?.baby_gender === 'female');
  await phone.press('week_12');
  await phone.see('حبة برقوق');

  await phone.open('QVWhiteNoise');
  await phone.press('صوت المطر');
  await phone.press('15 دقيقة');
  await phone.press('play_pause');
  await phone.until(() => phone.told('AudioPlayer.play').length === 1);
  // The last audio mode counts, as a later call replaces an earlier one.
  expect(phone.told('ExpoAudio.setAudioModeAsync').at(-1)?.[0]).toMatchObject({
    shouldPlayInBackground: true,
  });
  expect(phone.told('AudioPlayer.setActiveForLockScreen')[0]?.[1]).toEqual({
    title: 'صوت المطر',
    artist: 'Pemo',
  });
});
