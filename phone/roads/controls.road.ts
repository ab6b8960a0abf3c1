/*
 * Checks what passes between the app and the phone's own controls: photo and video pickers, the
 * camera, date dialogs, wheels and a web view. `phone.answer` sets what a native module gives
 * back, `phone.raise` and `phone.emit` play its events, and the result is looked for in the
 * service's files and records or on the screen. An answer has to be set before the step that asks
 * for it.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';

import { notedVideo, PLACE } from '../../journeys/support/noted';
import { expect, test } from '../fixture';
import { PICKED_FILE } from '../halves/expo';
import type { Untyped } from '../rig/handset';
import { propsOf } from '../rig/view';

test('a picked photo reaches the service whole', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditProfileVC');
  await phone.press('profile_image');
  await phone.press('Upload image');

  // `until` gives back the value once there is one, so this waits for the upload and takes the
  // latest file.
  const file = await phone.until(() => [...phone.service.world.files.values()].at(-1));
  expect(Buffer.from(file.content).equals(readFileSync(PICKED_FILE))).toBe(true);
  await phone.seeNo('loader');
});

test('a photo under whose camera Android has closed the app comes once the screen is there again', async ({
  phone,
}) => {
  test.skip(phone.os === 'ios', 'An iPhone keeps the app open');
  // The camera never answers, as when the app is closed under it: the photo cannot come by the
  // usual way.
  phone.answer('ExponentImagePicker.launchCameraAsync', () => new Promise(() => {}));
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditProfileVC');
  await phone.press('profile_image');
  await phone.press('Take a photo');
  await phone.pass(1000);

  await phone.start();
  const assets = [{ uri: String(pathToFileURL(PICKED_FILE)), mimeType: 'image/png' }];
  // After the new start the photo waits as a pending result. The screen has to fetch it on
  // opening, as nothing is pressed from here on.
  phone.answer('ExponentImagePicker.getPendingResultAsync', async () => ({ canceled: false, assets }));
  await phone.open('QVEditProfileVC');
  const file = await phone.until(() => [...phone.service.world.files.values()].at(-1));
  expect(Buffer.from(file.content).equals(readFileSync(PICKED_FILE))).toBe(true);
});

test('a picked video reaches the service without the place where it was taken', async ({ phone }, info) => {
  // A copy in the test's own output folder, so that the app works on a file that no other test
  // uses.
  const copy = info.outputPath('picked.mp4');
  writeFileSync(copy, notedVideo());
  phone.answer('ExponentImagePicker.launchImageLibraryAsync', async () => ({
    assets: [{ uri: String(pathToFileURL(copy)), mimeType: 'video/mp4' }],
  }));
  await phone.start({ edition: 'pregnancy' });
  await phone.signInAs('huda');
  await phone.open('QVPISCreatePost');
  await phone.press('add_video');
  await phone.press('choice1');

  const file = await phone.until(() => [...phone.service.world.files.values()].at(-1));
  const video = Buffer.from(file.content);
  // The same length without the place means that the place was overwritten where it stood. Cutting
  // it out would shorten the file and shift all that follows.
  expect([video.length, video.includes(PLACE)]).toEqual([notedVideo().length, false]);
});

test("a date comes from the phone's own dialog or wheels", async ({ phone }) => {
  // Months count from 0, so 4 is May. Noon keeps some hours to midnight on both sides, so that a
  // shift between time zones does not easily turn the 17th into another day.
  const timestamp = new Date(1990, 4, 17, 12).getTime();
  phone.answer('RNCDatePicker.open', async () => ({ action: 'dateSetAction', timestamp, utcOffset: 0 }));
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditProfileVC');

  await phone.press('birthdayPlaceholder');
  if (phone.os === 'ios') {
    // Saved while they still turn.
    const wheels = await phone.see('RNDateTimePicker');
    const touch = { identifier: 0, target: wheels.tag, pageX: 200, pageY: 600, timestamp: phone.clock.now };
    await phone.perform(wheels, 'topTouchStart', { touches: [touch], changedTouches: [touch] });
    await phone.perform(wheels, 'topTouchEnd', { touches: [], changedTouches: [touch] });
    // Save is pressed after the finger has left the wheels but before they report a date. The app
    // has to wait for the `onChange` below and must not save the old day.
    await phone.press('save_date');
    await phone.raise('RNDateTimePicker', 'onChange', { timestamp, utcOffset: 0 });
    await phone.seeNo('save_date');
  }
  await phone.press('btn_profile_save_btn');
  await phone.until(() => phone.service.world.sample.sara.date_of_birth === '1990-05-17');
});

test("who goes on while one of the app's own wheels turns gets the value at which it stops", async ({
  phone,
}) => {
  await phone.start({ language: 'en' });
  await phone.open('QVCalorieIntakeQuestions');
  const age = async () => propsOf(await phone.see('Age')).accessibilityValue.text;
  expect(await age()).toBe('27');

  const wheel = await phone.see('RCTScrollView');
  // The second stop of the wheel lies one row below the first, so its offset serves as the height
  // of a row.
  const [, row] = propsOf(wheel).snapToOffsets;
  // Finds the animated value that the app has tied to this wheel's scrolling. Its tag is needed to
  // report a position as the native side would. The module has another name on iOS.
  const [, , { animatedValueTag: tag }] = phone
    .told(`NativeAnimated${phone.os === 'ios' ? 'Turbo' : ''}Module.addAnimatedEventToView`)
    .find(([view]) => view === wheel.tag) as Untyped[];
  await phone.raise('RCTScrollView', 'onScrollBeginDrag');
  await phone.raise('RCTScrollView', 'onMomentumScrollBegin');
  // Pressed while the wheel still runs: the position and the end of the movement are only told
  // afterwards, and the next question has to wait for them.
  await phone.press('Next');
  // Row 22 stands for 40, so with one year a row the wheel begins at 18, and the 27 from before
  // was row 9.
  await phone.emit('onAnimatedValueUpdate', { tag, value: 22 * row });
  await phone.raise('RCTScrollView', 'onMomentumScrollEnd');
  await phone.see('Female');
  await phone.pass(1000);
  await phone.press('Back');
  expect(await age()).toBe('40');
});

test('a web page that fails offers another try', async ({ phone }) => {
  const url = 'https://www.example.com/about';
  // The failure is meant to happen, so this one message is let through and does not count as a
  // fault.
  phone.faults.allow(/Encountered an error loading page/);
  await phone.start({ language: 'en' });
  await phone.open('QVWebView', { url });

  await phone.raise('RNCWebView', 'onLoadingError', { url, code: -2, description: 'No network' });
  await phone.press(/try again|retry/i);
  expect(phone.told('RNCWebView.reload')).toHaveLength(1);
});
