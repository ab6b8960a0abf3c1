/*
 * Plays the journeys of the mothers' community in the pregnancy edition: posting, voting,
 * commenting, reporting, leaving, and arriving from a notice in the main edition. Each test acts
 * through the page and then compares it with service.world, which holds the posts, reports and
 * uploaded files. Timers of the app run on the fixture's clock, so a test moves that clock
 * wherever a screen or an alert comes after a delay. The steps within a test build on each other,
 * since later ones rely on the post, like or comment made before.
 */
import { samplePassword, samples } from '../local/data/members';
import { expect, openScreen, test } from './fixture';
import { restartedItself, watchLeaving } from './support/app';
import { lastButton as button, shown, words } from './support/find';
import { notedPhoto, notedVideo, PLACE, sizeOf } from './support/noted';
import { scrollTo } from './support/scrollTo';

const pregnancy = { edition: 'pregnancy' } as const;

/** Screens below the shown one stay in the page. */

test('a guest signs in, joins, posts a picture, edits it, writes a poll, ends it and deletes it', async ({
  page,
  open,
  service,
  clock,
}) => {
  const { community } = service.world;
  await open(page, pregnancy);
  await shown(page, 'addPostButton').click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples.mona.email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  // The welcome comes after a delay of the app, so the clock is moved on before the alert is
  // looked for.
  await clock.pass(1100);
  await expect(words(page, 'أهلاً بك في منتدى الأمهات')).toBeVisible();
  await page.getByTestId('alert_action_0').click();

  await shown(page, 'PISPostText').fill('أول صورة');
  await shown(page, 'add_photo').click();
  // The wait starts before the click and is awaited after it. If it started later, the chooser
  // could open unnoticed and the test would hang.
  const chooser = page.waitForEvent('filechooser');
  await shown(page, 'choice1').click();
  await (await chooser).setFiles('src/assets/mentalHealthPreg.png');
  // The tile is busy while its picture is being handled, so the post is not sent before this has
  // ended.
  await expect(shown(page, 'mediaTile0')).toHaveAttribute('aria-busy', 'false');
  await shown(page, 'btn_createNow').click();
  await expect(shown(page, 'postBody0')).toHaveText('أول صورة');

  await page.getByRole('button', { name: 'صورة 1' }).first().click();
  await shown(page, 'mediaViewer').click();
  await expect(page.getByTestId('mediaViewer')).toHaveCount(0);

  await shown(page, 'postMenu0').click();
  await button(page, 'تعديل المنشور').click();
  await shown(page, 'PISPostText').fill('أول صورة لنا');
  await shown(page, 'btn_createNow').click();
  await expect(shown(page, 'postBody0')).toHaveText('أول صورة لنا');
  // The new post stands first in the list. The pattern asks for exactly one medium of whatever
  // content, so an edit of the text that lost or doubled the picture would fail here.
  expect(community.posts[0]).toMatchObject({ caption: 'أول صورة لنا', media: [{}] });

  await shown(page, 'addPostButton').click();
  await shown(page, 'PISPostText').fill('أي لون للغرفة؟');
  await shown(page, 'add_poll').click();
  await shown(page, 'pollOption0').fill('أخضر');
  await shown(page, 'pollOption1').fill('أصفر');
  await shown(page, 'btn_createNow').click();
  await words(page, 'أخضر').click();
  // The second vote replaces the first. Votes are kept by member with a single choice for each, so
  // the world must end with the second option, choices[1].
  await words(page, 'أصفر').click();
  const [poll] = community.posts;
  // Polled, because the vote reaches the service some time after the click.
  await expect.poll(() => poll?.votes.get(samples.mona.id)).toBe(poll?.choices[1]?.choice_id);

  await shown(page, 'postMenu0').click();
  await button(page, 'إنهاء التصويت').click();
  await expect(page.getByTestId(/^posts\/group.*_0$/)).toContainText('هذا الاستطلاع مغلق');
  await shown(page, 'postMenu0').click();
  await button(page, 'حذف المنشور').click();
  // With the poll gone, the picture post moves back to place 0.
  await expect(shown(page, 'postBody0')).toHaveText('أول صورة لنا');
  await expect(shown(page, 'postsCount')).toContainText(String(community.posts.length));
});

test('a photo and a video in a post tell nobody where they were taken', async ({
  page,
  signInAs,
  service,
}) => {
  // Both files are made with the place written into them. The key button says which control adds
  // the file, and the rest is what the file chooser receives.
  const files = [
    { button: 'add_photo', name: 'home.jpg', mimeType: 'image/jpeg', buffer: await notedPhoto(page) },
    { button: 'add_video', name: 'home.mp4', mimeType: 'video/mp4', buffer: notedVideo() },
  ];
  await signInAs(page, 'huda', pregnancy);
  await shown(page, 'addPostButton').click();
  for (const [place, { button, ...file }] of files.entries()) {
    // Proves that the place is there before the upload. Without this, its absence afterwards would
    // say nothing.
    expect(file.buffer.includes(PLACE)).toBe(true);
    await shown(page, button).click();
    const chooser = page.waitForEvent('filechooser');
    await shown(page, 'choice1').click();
    await (await chooser).setFiles(file);
    // Waiting for each tile keeps the uploads in order, which the reading of the last two files
    // below depends on.
    await expect(shown(page, `mediaTile${place}`)).toHaveAttribute('aria-busy', 'false');
  }
  // A map keeps the order of insertion, so the last two values are the photo and then the video.
  const [photo, video] = [...service.world.files.values()].slice(-2).map((file) => Buffer.from(file.content));
  expect([photo?.includes(PLACE), photo?.includes('Exif')]).toEqual([false, false]);
  // The Exif block can carry the note on how to turn a photo. With that block gone, the pixels
  // themselves must stand upright, 40 wide and 60 high.
  expect(photo && sizeOf(photo), 'the photo stands upright').toEqual([40, 60]);
  // The length must not change: an MP4 file points to its data by byte offsets, which would no
  // longer fit if the place were cut out instead of overwritten.
  expect([video?.includes(PLACE), video?.length]).toEqual([false, notedVideo().length]);
});

test('a member likes, saves and comments, finds it again, reports a problem, leaves and logs out', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { community } = service.world;
  await signInAs(page, 'huda', pregnancy);
  await shown(page, 'like0').click();
  await shown(page, 'save0').click();
  await shown(page, 'postBody0').click();
  await shown(page, 'addComment_txt').fill('سعيدة بوجودي معكن');
  await shown(page, 'sendComment').click();
  await shown(page, 'comment_0Menu').click();
  await button(page, 'تعديل التعليق').click();
  // Editing reuses the field for new comments, so the focus has to move there and sending must
  // change the comment, not add one.
  await expect(shown(page, 'addComment_txt')).toBeFocused();
  await shown(page, 'addComment_txt').fill('سعيدة جداً بوجودي معكن');
  await shown(page, 'sendComment').click();
  await expect(shown(page, 'comment_0Caption')).toHaveText('سعيدة جداً بوجودي معكن');
  await page.keyboard.press('Escape');

  // The card is dropped on the way and built again: it keeps its like, and no other has it.
  const liked = page.getByRole('button', { name: 'إلغاء الإعجاب' });
  // Scrolls far enough for the first card to be taken out of the page.
  await scrollTo(page, shown(page, 'postBody0'), shown(page, 'postBody52'));
  // Looks at the cards from place 10 upwards. A card that was reused without resetting its state
  // would show the like there.
  await expect(liked.and(page.getByTestId(/^like\d\d/))).toHaveCount(0);
  await page.mouse.wheel(0, -100_000);
  await expect(liked.and(page.getByTestId('like0'))).toBeVisible();
  // The Arabic dual for two comments: the edited one is counted once.
  await expect(shown(page, 'commentCount0')).toHaveText('تعليقان');

  await shown(page, 'tab2').click();
  await expect(shown(page, /^postBody\d/)).toHaveCount(3);
  await shown(page, 'tab1').click();
  await expect(shown(page, 'activity0')).toContainText('سعيدة جداً');
  await shown(page, 'activity0').click();
  await expect(shown(page, 'postBody')).toContainText('أهلاً بكنّ');
  await page.keyboard.press('Escape');

  await shown(page, 'groupMenu').click();
  await button(page, 'الإبلاغ عن هذه المجموعة').click();
  await button(page, 'تأكيد').click();
  // The first confirmation has no text and is stopped by the form. The single entry in
  // community.reports below shows that it never became a report.
  await expect(words(page, 'هذا الحقل مطلوب')).toBeVisible();
  await shown(page, 'reportPisTxt').fill('إعلان مزعج');
  await button(page, 'تأكيد').click();
  await page.getByTestId('alert_action_0').click();
  expect(community.reports).toEqual([{ member_id: samples.huda.id, body: 'إعلان مزعج' }]);

  await shown(page, 'groupMenu').click();
  await button(page, 'مغادرة المجموعة').click();
  await expect(shown(page, 'btn_joinNow')).toBeVisible();
  // Leaving the group takes away the membership but not the like.
  await expect(liked.first()).toBeVisible();

  await openScreen(page, 'QVSettingVC');
  await button(page, 'تسجيل الخروج').click();
  await button(page, 'نعم').click();
  // The logout ends some time after the click, so the state is asked for until it is false.
  await expect.poll(() => page.evaluate(() => journeyHandle.isSignedIn())).toBe(false);
  // A second after the logout the app goes to the tab of the pregnancy.
  await clock.pass(1000);
  await page.getByRole('tab', { name: 'المنتدى' }).click();
  // The like belongs to the member. For a guest the same button offers to like again, and the
  // menus of the posts are gone.
  await expect(shown(page, 'like0')).toHaveAccessibleName('أعجبني');
  await expect(shown(page, /^postMenu/)).toHaveCount(0);
});

test('a notice of a post leads from the main edition through the store to that post, signed in', async ({
  page,
  signInAs,
  open,
  service,
  clock,
}) => {
  await signInAs(page, 'huda', { os: 'ios' });
  // Set up before the notice arrives, so that the address the app leaves for is collected here.
  const leftTo = await watchLeaving(page);
  await service.phone.send('push-tap', { data: { redirect_to: 'pis_post', redirect_id: '902' } });
  await clock.pass(5000);
  const [shortLink = ''] = leftTo;
  // The short link carries the real one as a parameter, and searchParams gives it back decoded.
  const url = new URL(shortLink).searchParams.get('link') ?? '';
  const token = /accessTokenX\.X(.+?)Y\.Y/.exec(url)?.[1] ?? 'no token';

  // Plays the start after the visit to the store: the phone hands the newly opened edition the
  // link that led there.
  service.phone.answers['opened-dynamic-link'] = { url };
  await open(page, { ...pregnancy, os: 'ios' });
  await clock.pass(6000);
  await button(page, 'متابعة').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'نعم' }).click();
  // The app starts anew after the question is answered, and the post can only be looked for once
  // that is over.
  await restartedItself(page);
  await clock.pass(3000);
  await expect(shown(page, 'postBody')).toContainText('طفلي عمره خمسة أشهر');
  await expect(shown(page, 'comment_3Menu')).toHaveCount(1);
  // Joined into one text, so the token is found at whatever depth it sits. Queries, bodies and the
  // phone's records are searched; paths and headers are not.
  const sent = service.requests.map(({ query, body }) => [query, body]);
  expect(JSON.stringify([sent, service.phone.records])).not.toContain(token);

  // From now on such a notice opens its post by itself.
  await service.phone.send('push-tap', { data: { redirect_to: 'pis_post', redirect_id: '903' } });
  await clock.pass(3000);
  await expect(shown(page, 'postBody')).toContainText('احترنا في اسم الصغيرة');
});
