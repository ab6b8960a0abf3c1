/*
 * Drives the whole community tab against scripted network answers and checks what a member sees
 * after each deed. A test first joins or stays a guest, then calls `open`, which answers the first
 * reads and renders the tab with the details screen within reach. Several answers given for one
 * operation are used in turn, and `after` delays one, so the tests can place a deed before,
 * between or behind the reads. Time moves only as far as the tests let it pass.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { QVPostDetails } from '#/community/details/QVPostDetails';
import { addItemToList, removeItemFromList } from '#/community/post/listEvents';
import { events } from '#/core/events';
import type { CommunityActivity, CommunityPost } from '#/core/records/community';
import { loginCallback } from '#/core/session/loginCallback';
import { Constants } from '#/core/settings/constants';
import { loginUser } from '#/core/store/actions';
import { momentOf } from '#/core/time/moments';
import { VideoView } from '#/platform/views/videoView';
import { openScreens, pass, store } from '#/testing/app';
import { amal, answerGroup, joinAsAmal, poll, post, textsOf } from '#/testing/community';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { ScrollingRows } from '#/ui/lists/ScrollingRows';
import { QVPregnancyPIS } from './QVPregnancyPIS';

const POSTS = 'GET posts/group/{id}';
/**
 * A reply of this kind makes deleting and ending a poll show its message, and makes a vote be
 * taken back.
 */
const refusal = status(403, { message: 'Not now' });

/**
 * The posts given here are for the first read of the feed. A test in which the feed is read again
 * with another result answers `POSTS` once more after this call.
 */
async function open(...posts: CommunityPost[]): Promise<void> {
  network.answer(POSTS, { data: posts });
  network.answer('GET banners', []);
  network.answer('GET comments/post/{id}', { data: [] });
  await showScreen(QVPregnancyPIS, undefined, { QVPostDetails });
  await pass(100);
}

/**
 * While an alert is up, the screen behind it counts as hidden and ordinary queries pass it over.
 */
const behindAlert = { includeHiddenElements: true };
const textOf = (testID: string) => screen.getByTestId(testID, behindAlert).props.children;

test('a member deletes the post that she means, and only once the server has', async () => {
  await joinAsAmal();
  // The three answers go to three presses: post 1 is refused, post 2 succeeds after five seconds,
  // and post 1 succeeds at once on the second try.
  network.answer('DELETE posts/{id}', refusal, after(5000, {}), {});
  await open(post(1, { member: amal }), post(2, { member: amal }), post(3));
  const remove = async (place: number) => {
    await press(`postMenu${place}`);
    await press('Delete post');
  };

  await remove(0);
  expect(alertText()).toBe('Not now');
  await press('OK');
  await remove(1);
  await remove(0);
  // Post 2 was asked for first but is still waiting, so it stays while post 1 goes. It has moved
  // from place 1 to place 0 by the time its answer comes, which is why the removal must go by id
  // and not by place.
  expect(textsOf(/^postBody/)).toEqual(['Post 2', 'Post 3']);
  await pass(5000);
  expect(textsOf(/^postBody/)).toEqual(['Post 3']);
  // The group starts with 120 posts. The refused attempt must not count, so two deletions leave
  // 118.
  expect(textOf('postsCount')).toBe('118 posts');
});

test('a member ends her poll only with the server, and may still edit it from the card', async () => {
  await joinAsAmal();
  network.answer('PUT posts/1/close-poll', refusal, {});
  await open(poll(1, { member: amal }));
  // The first round meets the refusal: the poll stays open and an alert has to be dismissed. The
  // second round succeeds and closes it.
  for (const isClosed of [false, true]) {
    await press('postMenu0');
    await press('End the voting');
    expect(screen.queryByText('This poll is closed', behindAlert) !== null).toBe(isClosed);
    if (!isClosed) await press('OK');
  }
  expect(network.sent('PUT posts/1/close-poll')[1]).toEqual({ choice_id: [1, 2] });

  // A vote on a closed poll is dropped before anything is sent, so no answer is prepared for it.
  // The menu then offers editing still, but no longer the ending of the poll.
  await press('Red');
  await press('postMenu0');
  expect(textsOf(/^postAction/)).toEqual(['Edit Post', 'Add to favourites', 'Delete post']);
});

test('a member moves her vote: each request waits for the one before, while the bars change at once', async () => {
  await joinAsAmal();
  network.answer('POST posts/1/vote', after(2000, {}));
  network.answer('DELETE posts/1/vote', after(2000, {}));
  await open(poll(1));
  const votes = () =>
    network.requests
      .filter(({ operation }) => /vote/.test(operation))
      .map(({ operation, data }) => [operation.split(' ')[0], data?.choice_id]);
  // The poll starts with 1 vote of 8 for Red and 7 for Blue: 12.5 and 87.5 per cent, both rounded
  // up, so the sum is 101.
  expect(textsOf(/^pollChoicePercentage/)).toEqual(['13%', '88%']);

  // The second press on Red changes nothing, as that choice already has her vote. Moving to Blue
  // leaves Red with 1 of 9 and Blue with 8 of 9, hence 11% and 89%, and the total grows by one
  // only.
  for (const choice of ['Red', 'Red', 'Blue']) await press(choice);
  expect(textsOf(/^pollChoicePercentage/)).toEqual(['11%', '89%']);
  expect(textOf('numberOfVotes')).toBe('9 votes');
  // All presses are done, yet only the first request is out. The withdrawal starts when it is
  // answered after 2 s, and the vote for Blue after 2 s more. Sent together, a late withdrawal
  // could undo the newer vote.
  expect(votes()).toHaveLength(1);
  await pass(2000);
  expect(votes()).toHaveLength(2);
  await pass(4000);
  expect(votes()).toEqual([
    ['POST', 1],
    ['DELETE', 1],
    ['POST', 2],
  ]);
});

test('a vote for a poll that has ended meanwhile is taken back', async () => {
  await joinAsAmal();
  network.answer('POST posts/2/vote', refusal);
  // After a refusal the post is read again, and its choices and status replace what was shown
  // early. This answer therefore brings back the old bars and also closes the poll on the card.
  network.answer('GET posts/2', { data: poll(2, { status: 'closed' }) });
  await open(post(1), poll(2));
  network.answer(POSTS, { data: [post(1), poll(2, { status: 'closed' })] });
  await press('Red');
  expect(alertText()).toBe('Not now');
  await press('OK');
  expect(textsOf(/^pollChoicePercentage/)).toEqual(['13%', '88%']);
  expect(screen.getByText('This poll is closed', behindAlert)).toBeTruthy();
});

test('a member finds on the card the like that she gave in the details, even before they were read', async () => {
  await joinAsAmal();
  // The details need two seconds, so the like is pressed while only the post from the card is
  // there. Their answer comes without that like, but with the new number of comments.
  network.answer('GET posts/1', after(2000, { data: post(1, { comment_count: 5 }) }));
  network.answer('POST posts/1/like', {});
  await open(post(1));
  await press('postBody0');
  await press('like');
  await pass(2000);
  network.answer('GET posts/group/{id}', {
    data: [post(1, { like_count: 4, liked: true, comment_count: 5 })],
  });
  await pressBack();
  expect([textOf('likeCount0'), textOf('commentCount0')]).toEqual(['4 likes', '5 comments']);

  // The card must know that the post is liked, not just show the right count. Only then does the
  // press send a withdrawal instead of a second like, and 4 becomes 3.
  network.answer('DELETE posts/1/like', {});
  await press('like0');
  expect([textOf('likeCount0'), network.sent('DELETE posts/1/like').length]).toEqual(['3 likes', 1]);
});

test('what she likes and saves while the feed is read again stays', async () => {
  await joinAsAmal();
  network.answer('POST posts/2/{deed}', after(3000, {}));
  await open(post(1), post(2));
  // This is the post as the server tells it once both deeds have arrived. The pending like must
  // add nothing to it, or the count would be 5.
  const reacted = post(2, { liked: true, like_count: 4, isSaved: true });
  // The answer comes before her "like" has arrived, and the next once it has.
  network.answer(POSTS, after(2000, { data: [post(1), post(2)] }), { data: [post(1), reacted] });
  act(() => events.emit('cameBack'));
  await press('like1');
  await press('save1');
  // The stops are at about 1, 2, 3 and 6 seconds. The outdated feed comes at 2, while the deeds
  // are under way until 3, so they have to be laid over what was read. At no stop may the count
  // fall back to 3.
  for (const moment of [1000, 1000, 1000, 3000]) {
    await pass(moment);
    expect([textOf('likeCount1'), screen.getByTestId('save1').props.accessibilityLabel]).toEqual([
      '4 likes',
      'Remove from favourites',
    ]);
  }
});

test('a post whose saving arrives late stands among the saved once it has', async () => {
  await joinAsAmal();
  network.answer('POST posts/2/save', after(9000, {}));
  // The first read of the saved list comes too early and is empty. Only the read that follows the
  // finished save holds the post, so the list has to be read again at that point.
  network.answer('GET posts/saved', { data: [] }, { data: [post(2, { isSaved: true })] });
  await open(post(1), post(2));
  await press('save1');
  await press('tab2');
  expect(textsOf(/^postBody/)).toEqual([]);
  await pass(9000);
  expect(textsOf(/^postBody/)).toEqual(['Post 2']);
});

test('a post that another phone has deleted leaves the feed once it is opened', async () => {
  await joinAsAmal();
  network.answer('GET posts/2', status(404, {}));
  await open(post(1), post(2));
  // The feed no longer holds the post either, so reading it again can't bring the row back.
  network.answer(POSTS, { data: [post(1)] });
  await press('postBody1');
  await pass(100);
  expect(textsOf(/^postBody/)).toEqual(['Post 1']);
  expect(openScreens()).toHaveLength(1);
});

test('a post that another phone has deleted leaves the feed when she likes it, though she reads further down', async () => {
  await joinAsAmal();
  await open(post(1), post(2));
  // Far down the list a new read does not replace her rows, so the 404 itself must take the post
  // out. The handler is called directly with just the offset.
  const scrolled = { nativeEvent: { contentOffset: { y: 900 } } };
  act(() => screen.UNSAFE_getByType(ScrollingRows).props.onScroll(scrolled));
  network.answer('POST posts/2/like', status(404));
  network.answer(POSTS, { data: [post(1)] });
  await press('like1');
  await pass(1000);
  expect(textsOf(/^postBody/)).toEqual(['Post 1']);
});

test('a member sees an unsaved post leave the saved list, but not the count of the group', async () => {
  await joinAsAmal();
  network.answer('GET posts/saved', { data: [post(5, { isSaved: true })] });
  network.answer('DELETE posts/5/save', {});
  await open();
  await press('tab2');
  await press('save0');
  expect(screen.getByText('You do not have any saved items')).toBeTruthy();
  // Unsaving takes the post out of this list only. The group still has it, so its count stays at
  // 120, unlike after a deletion.
  expect(textOf('postsCount')).toBe('120 posts');
  // A new one that she publishes from here is not saved, but the newest.
  network.answer(POSTS, { data: [post(6), post(5)] });
  // Publishing leads from the saved list back to the feed. Post 5 is there again because the feed
  // holds it whether or not it is saved.
  act(() => addItemToList(post(6)));
  await pass(100);
  expect(textsOf(/^postBody/)).toEqual(['Post 6', 'Post 5']);
});

test.each([
  ['unknown without a connection', offline, null],
  ['known', { is_joined: false, member_count: 900, post_count: 0 }, '0 posts'],
])('to whoever has not joined the size of the group is %s', async (_, group, posts) => {
  network.answer('GET groups/{id}', group);
  await open();
  // A missing element is turned into null to match the first row. In the second row zero is a
  // known count and must be shown, not treated as absent.
  expect(screen.queryByTestId('postsCount')?.props.children ?? null).toBe(posts);
});

test('on the next day the feed begins with the new posts, and tells the age of the others anew', async () => {
  // Both times are built in local time, so midnight lies between them in whichever zone the test
  // runs. From 22:00 to 8:00 makes the ten hours expected below.
  jest.setSystemTime(new Date(2026, 2, 5, 22));
  // The spy must stand before the tab is rendered, as it collects the listeners registered on the
  // way. They are later called by hand to play the return to the app.
  const listen = jest.spyOn(AppState, 'addEventListener');
  await joinAsAmal();
  const evening = post(1, { created_at: momentOf(new Date()) });
  await open(evening);
  expect(textsOf(/^timeCreated/)).toEqual(['a few seconds ago']);

  jest.setSystemTime(new Date(2026, 2, 6, 8));
  network.answer(POSTS, { data: [post(2), evening] });
  for (const [, heard] of listen.mock.calls) act(() => heard('active'));
  await pass(100);
  expect(textsOf(/^postBody/)).toEqual(['Post 2', 'Post 1']);
  expect(textOf('timeCreated1')).toBe('10 hours ago');
});

test('a member changes the filter while a page loads, but not the list', async () => {
  await joinAsAmal();
  const data = [
    { type: 'JOINED', data: { caption: 'Joined' } },
    { type: 'COMMENTED', post_id: 4, data: { parent_id: 4, caption: 'One\ntwo' } },
    { type: 'LIKED', post_id: 4, data: post(4) },
  ];
  // The slow, empty answer belongs to the unfiltered read and the rows to the filtered one. The
  // filtered read is answered first, so the late empty page must not wipe it out.
  network.answer('GET activities', after(3000, { data: [] }), { data });
  await open();
  await press('tab1');
  // This press falls into the loading and is ignored: the activities stay on show, and the filter
  // pressed next still works.
  await press('tab2');
  await press('activityFilter2');
  await pass(3000);

  expect(network.sent('GET activities')).toMatchObject([
    { 'filters[type][0]': 'posts', 'filters[type][3]': 'likes' },
    { skip: '0', limit: '50', 'filters[type]': 'comments' },
  ]);
  // Of the three rows two are shown, and the line break in the comment becomes a space.
  expect(screen.getAllByTestId(/^activity\d/)).toHaveLength(2);
  expect(screen.getByText('One two')).toBeTruthy();
});

test('after a deletion the activities go on where they were, and none comes twice', async () => {
  await joinAsAmal();
  const likes = (from: number, count: number) => ({
    data: Array.from({ length: count }, (_, place) => ({ type: 'LIKED', data: post(from + place) })),
  });
  // The first page holds posts 1 to 50 and the second 2 to 51, so they overlap in 49 rows. With
  // post 1 removed, only post 51 may be added, which leaves 2 to 51, each once.
  network.answer('GET activities', likes(1, 50), likes(2, 50));
  await open();
  await press('tab1');
  act(() => removeItemFromList(1));
  const list = screen.UNSAFE_getByType(ScrollingRows);
  await act(async () => list.props.onEndReached());
  await pass();

  // The props are read only now, after the second page has come, and so show the current rows.
  const ids = list.props.data.map((row: CommunityActivity) => row.data?.post_id);
  expect(ids).toEqual(likes(2, 50).data.map((row) => row.data.post_id));
});

test("a guest's vote, once she has signed in, moves the vote that she had given before", async () => {
  answerGroup(true);
  network.answer('POST posts/1/vote', {});
  network.answer('DELETE posts/1/vote', {});
  await open(poll(1));
  // A guest is led to the sign-in first, and her vote waits until it is done.
  await press('Red');
  expect(openScreens().at(-1)?.name).toBe('QVAuthLandingPage');

  // The feed that is read after the sign-in shows an earlier vote for choice 2, which the guest's
  // copy of the poll lacked.
  const choice = poll(1).choice?.map((one) => ({ ...one, is_voted: one.choice_id === 2 }));
  network.answer(POSTS, { data: [poll(1, { choice })] });
  Constants.isLeavingSignIn = true;
  act(() => void store.dispatch(loginUser({ ...amal, userId: 7 })));
  // The new feed has to arrive before the callback runs the waiting vote. With the guest's old
  // copy no former choice would be known, and the withdrawal of choice 2 would not be sent.
  await pass(100);
  loginCallback();
  await pass(100);
  expect(network.sent('DELETE posts/1/vote')).toEqual([{ choice_id: 2 }]);
  expect(network.sent('POST posts/1/vote')).toEqual([{ choice_id: 1 }]);
});

test("a notice's post opens once", async () => {
  answerGroup(false);
  network.answer('GET posts/9', { data: post(9) });
  Constants.redirect_post_id = '9';
  await open();
  expect(textOf('postBody')).toBe('Post 9');
  // The id is cleared once used, or the next start of the tab would open the same post again.
  expect(Constants.redirect_post_id).toBeNull();
});

test('a video has no player before it is pressed, and none after its screen is left', async () => {
  answerGroup(false);
  network.answer('GET posts/1', { data: post(1) });
  const media = ['video/mp4', 'image', 'image', 'image', 'image'].map((media_type) => ({
    media_type,
    media_url: '/m',
  }));
  await open(post(1, { media }));
  // A function, because the tree has to be searched anew after each press.
  const player = () => screen.UNSAFE_queryByType(VideoView);
  expect(player()).toBeNull();
  fireEvent.press(screen.getByLabelText(/^Play/));
  expect(player()).not.toBeNull();

  // Opening the details leaves the card whose video was playing, so no player may remain on either
  // screen.
  await press('Show all pictures and videos 3+');
  expect(openScreens().at(-1)?.name).toBe('QVPostDetails');
  expect(player()).toBeNull();
});
