/*
 * Drives the whole screen for writing a post and compares the requests that leave it. The picker
 * and the permission are replaced, the network gives prepared answers, and time moves on only as
 * the tests need it for uploads. Where several answers are given for one request, they are used in
 * turn. The tests cover what may be sent, uploads that end late or fail, polls, edits, and drafts
 * that outlast the screen.
 */
import { screen } from '@testing-library/react-native';

import { editOf } from '#/community/post/postActions';
import type { CommunityPost } from '#/core/records/community';
import { Constants } from '#/core/settings/constants';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { openScreens, pass } from '#/testing/app';
import { joinAsAmal, poll, post } from '#/testing/community';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVPISCreatePost } from './QVPISCreatePost';

const SEND = 'btn_createNow';
const group_id = Constants.PIS_GROUP_ID();
/**
 * The service's message is what the alert is expected to show.
 */
const refusal = status(422, { message: 'Not now' });

// These answers let a post and an edit succeed. Uploads and choices have none here, so a test that
// needs them gives its own.
beforeEach(async () => {
  await joinAsAmal();
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest.spyOn(mediaPicker, 'chooseVideo').mockResolvedValue({ path: '/a.mp4', mime: 'video/mp4' });
  network.answer(`GET posts/group/${group_id}`, { data: [] });
  network.answer('POST posts', { result: post(1) });
  network.answer('PUT posts/1', { result: post(1) });
});

/**
 * Waits long enough for the choice to be made and the upload to begin, but not for the slow
 * uploads below to end.
 */
async function addVideo(): Promise<void> {
  await press('add_video');
  await press('Choose from gallery');
  await pass(1000);
}

// Each row breaks one rule of canBePosted. In the second, the empty text isn't counted, which
// leaves one option where two are needed.
test.each([
  ['nothing', '', undefined],
  ['a poll with one option', 'Which?', ['Red', '']],
  ['a poll without a question', '', ['Red', 'Blue']],
])('%s is not sent', async (_, caption, options) => {
  await showScreen(QVPISCreatePost);
  await fill('PISPostText', caption);
  if (options) await press('add_poll');
  for (const [place, text] of options?.entries() ?? []) await fill(`pollOption${place}`, text);
  await press(SEND);
  expect(screen.getByText('Empty post')).toBeTruthy();
  expect(network.requests).toEqual([]);

  // Supplies what was missing. The warning has to go without another press on send, as the screen
  // checks the draft again at each render.
  await fill('PISPostText', 'Which one?');
  if (options) await fill('pollOption1', 'Blue');
  expect(screen.queryByText('Empty post')).toBeNull();
});

test('a poll that was begun by mistake is put away, and her words go out with their video', async () => {
  network.answer('POST media/upload', { media_id: 5, media_type: 'video/mp4' });
  await showScreen(QVPISCreatePost);
  await fill('PISPostText', 'Is this normal?');
  await addVideo();
  // The first press opens the poll and hides the video; the second brings the video back, since
  // the draft has kept it all along.
  for (const button of ['add_poll', 'add_poll', SEND]) await press(button);
  expect(network.sent('POST posts')).toEqual([{ caption: 'Is this normal?', group_id, media_ids: [5] }]);
});

// The limit is two videos. Both uploads take 9000 and begin within the first 2000, so both are
// still running when the third video and the send are tried.
test('running uploads hold the post back and count towards the limit; a failed one makes room', async () => {
  network.answer(
    'POST media/upload',
    after(9000, { media_id: 5, media_type: 'video/mp4' }),
    after(9000, refusal),
  );
  await showScreen(QVPISCreatePost);
  await addVideo();
  await addVideo();
  // The sheet must not even open: a tile counts from the moment its file is chosen, not from the
  // end of its upload.
  await press('add_video');
  expect(screen.queryByText('Choose from gallery')).toBeNull();
  await press(SEND);
  expect(network.sent('POST posts')).toEqual([]);

  // Now at 11000 or later, both uploads have ended, and the alert of the refused one is closed.
  await pass(9000);
  await press('OK');
  await pass(500);
  expect(screen.getAllByTestId(/^mediaTile/)).toHaveLength(1);
  await press(SEND);
  // A post without words carries false as its caption, not an empty text.
  expect(network.sent('POST posts')).toEqual([{ caption: false, group_id, media_ids: [5] }]);
  expect(openScreens()).toEqual([]);
});

test('a poll goes out only with all its options, and an upload that ends after it was chosen stays out', async () => {
  network.answer('POST media/upload', after(3000, { media_id: 5, media_type: 'video/mp4' }));
  // The first attempt to store the choices is refused, the second succeeds.
  network.answer('POST choices', refusal, { result: [8, 9] });
  await showScreen(QVPISCreatePost);
  await addVideo();
  await press('add_poll');
  // Makes a third row. The middle one stays empty, and the request for the choices must leave it
  // out.
  await press('Add a new option');
  await fill('PISPostText', 'Which?');
  await fill('pollOption0', 'Red');
  await fill('pollOption2', 'Blue');
  await pass(3000);
  expect(screen.queryByTestId('mediaTile0')).toBeNull();

  await press(SEND);
  // The choices are stored before the post, so their refusal must keep the post from being sent at
  // all.
  expect([alertText(), network.sent('POST posts')]).toEqual(['Not now', []]);
  await press('OK');
  await press(SEND);
  expect(network.sent('POST choices')[1]).toEqual({ choices: ['Red', 'Blue'] });
  expect(network.sent('POST posts')).toEqual([
    { caption: 'Which?', group_id, post_type: 'poll', choice_ids: [8, 9] },
  ]);
});

const edit = (fields: Partial<CommunityPost>) => showScreen(QVPISCreatePost, editOf(post(1, fields)));

// The poll starts with the choices 1 and 2. An edit really removes a row, even one of the last
// two, so the new option stands in second place and 9 follows the remaining 2.
test('an edited poll keeps the choices that are left, before its new ones', async () => {
  network.answer('POST choices', { result: [9] });
  await edit(poll(1, { caption: 'Which?' }));
  await press('removePollOption0');
  await press('Add a new option');
  await fill('pollOption1', 'Green');
  await press(SEND);
  expect(network.sent('PUT posts/1')).toEqual([
    { id: 1, caption: 'Which?', group_id, post_type: 'poll', choice_ids: [2, 9] },
  ]);
});

// The two refusals are used in turn: after the 422 the screen is still open with her text, after
// the 404 there is nothing left to change and it closes.
test('an edit closes when the post has been deleted on another phone, and stays after any other refusal', async () => {
  network.answer('PUT posts/1', refusal, status(404, { message: 'There is no such post' }));
  await edit({ caption: 'Look' });
  await fill('PISPostText', 'Look here');
  for (const [said, open] of [
    ['Not now', 1],
    ['There is no such post', 0],
  ]) {
    await press(SEND);
    expect([alertText(), openScreens().length]).toEqual([said, open]);
    await press('OK');
  }
});

// The first medium has both ids and goes out as 3, not 30; the others have only a media_id.
// Removing the second tile takes out 4.
test('an edited post names its media by either id, and is no poll for an empty list of choices', async () => {
  const media = [{ id: 3, media_id: 30 }, { media_id: 4 }, { media_id: 5 }];
  await edit({ caption: 'Look', media, choice: [] });
  await press('mediaTile1');
  await press(SEND);
  expect(network.sent('PUT posts/1')).toEqual([{ id: 1, caption: 'Look', group_id, media_ids: [3, 5] }]);
});

test('a poll survives a picture that was not chosen, the end of the app, and a slip that is corrected', async () => {
  network.answer('POST choices', { result: [8, 9] });
  // The member leaves the picker without a choice. The poll must stay, as only a chosen file puts
  // it away.
  jest.mocked(mediaPicker.chooseVideo).mockResolvedValue(null);
  await showScreen(QVPISCreatePost);
  await fill('PISPostText', 'Which?');
  await press('add_poll');
  await fill('pollOption0', 'Red');
  await fill('pollOption1', 'Blue');
  await addVideo();
  // Taking the screen down stands for the end of the app; nothing has been sent, so the draft has
  // to be kept.
  screen.unmount();

  // The edit has a draft of its own under the post's id, so it must neither show nor overwrite the
  // new post that is waiting.
  await edit(poll(1, { caption: 'Whihc?' }));
  await fill('PISPostText', 'Which one?');
  await press(SEND);
  expect(network.sent('PUT posts/1')).toEqual([
    { id: 1, caption: 'Which one?', group_id, post_type: 'poll', choice_ids: [1, 2] },
  ]);
  screen.unmount();

  await showScreen(QVPISCreatePost);
  await press(SEND);
  // A single request also proves that the edit before it, which changed only the words, stored no
  // choices again.
  expect(network.sent('POST choices')).toEqual([{ choices: ['Red', 'Blue'] }]);
  expect(network.sent('POST posts')).toMatchObject([{ caption: 'Which?', choice_ids: [8, 9] }]);
});
