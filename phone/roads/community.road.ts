/*
 * Checks the pregnancy edition in Arabic: a video post from the camera, a player that appears only
 * on demand, and the way that Android's back button takes. Controls without a test id are found by
 * their Arabic text.
 */
import { expect, test } from '../fixture';

const pregnancy = { edition: 'pregnancy', language: 'ar' } as const;

test('a video from the camera is uploaded, and a post has a player only once it is pressed', async ({
  phone,
}) => {
  const PLAYER = 'فيديو';
  await phone.start(pregnancy);
  await phone.signInAs('huda');
  await phone.see('groupMenu');
  await phone.press('addPostButton');
  await phone.press('add_video');
  await phone.pass(500);
  await phone.press('choice0');
  await phone.until(() => phone.service.world.files.size > 0);
  // The lists have to be equally long, so the camera was opened once, and for videos only.
  expect(phone.told('ExponentImagePicker.launchCameraAsync')).toMatchObject([[{ mediaTypes: ['videos'] }]]);

  await phone.open('QVPostDetails', { post_id: 906 });
  await phone.see('postBody');
  expect(phone.has(PLAYER)).toBe(false);
  await phone.press('تشغيل الفيديو');
  await phone.see(PLAYER);
});

test('the back button leads to the community, and leaves the app only after its question', async ({
  phone,
}) => {
  test.skip(phone.os !== 'android');
  // Each call is one press. From the last tab the first leads to the community, the second does
  // not ask yet, and the third brings the question. The app is left only after the answer "yes",
  // which the empty list before it and the single call after it prove.
  const back = () => phone.emit('hardwareBackPress');
  await phone.start(pregnancy);
  await phone.press('tabbarItem4');
  await back();
  await phone.see('postComposer');
  await back();
  expect(phone.has('closeMsg')).toBe(false);
  await back();
  await phone.pass(500);
  expect(phone.told('DeviceEventManager.invokeDefaultBackPressHandler')).toEqual([]);
  await phone.press('نعم');
  expect(phone.told('DeviceEventManager.invokeDefaultBackPressHandler')).toHaveLength(1);
});
