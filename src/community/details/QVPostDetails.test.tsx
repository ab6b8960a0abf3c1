import { act, fireEvent, screen, within } from '@testing-library/react-native';

import type { CommunityComment, CommunityPost } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { openScreens, pass } from '#/testing/app';
import { amal, comment, joinAsAmal, poll, post, textsOf } from '#/testing/community';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { ScrollingRows } from '#/ui/lists/ScrollingRows';
import { QVPostDetails } from './QVPostDetails';

const refusal = status(422, { message: 'Not now' });

beforeEach(joinAsAmal);

async function open(item: CommunityPost, ...comments: CommunityComment[]): Promise<void> {
  network.answer('GET posts/1', { data: item });
  network.answer('GET comments/post/1', { data: comments });
  await showScreen(QVPostDetails, { post_id: 1, item });
  await pass(100);
}

const behindAlert = { includeHiddenElements: true };
const typed = () => screen.getByTestId('addComment_txt', behindAlert).props.value;

async function send(text: string): Promise<void> {
  // A sheet has left by then.
  await pass(500);
  await fill('addComment_txt', text);
  await press('sendComment');
}

async function choose(row: string, entry: string): Promise<void> {
  await press(`${row}Menu`);
  await press(entry);
}

test.each([
  { answer: status(404, {}), screens: 0, alert: undefined },
  { answer: offline, screens: 1, alert: 'connectionIssue' as const },
])('only a post that is gone closes the screen: $alert', async ({ answer, screens, alert }) => {
  network.answer('GET posts/1', answer);
  network.answer('GET comments/post/1', { data: [] });
  await showScreen(QVPostDetails, { post_id: 1, item: post(1) });
  await pass(100);
  expect(openScreens()).toHaveLength(screens);
  expect(alertText()).toBe(alert && t(alert));
  expect(screen.queryByText(alert ? 'Post 1' : t('post_not_found'), behindAlert)).not.toBeNull();
});

test.each([
  [
    'her open poll',
    poll(1, { member: amal }),
    ['Edit Post', 'End the voting', 'Add to favourites', 'Delete post'],
  ],
  ['her ended poll', poll(1, { member: amal, status: 'closed' }), ['Add to favourites']],
  ["another's saved post", post(1, { isSaved: true }), ['Remove from favourites']],
])('the menu of %s', async (_, item, entries) => {
  await open(item);
  await press('Options of the post');
  expect(textsOf(/^postAction/)).toEqual(entries);
});

test('her comment, standing in for a post that could not be read, is not offered for editing as the post', async () => {
  network.answer('GET posts/1', after(60_000, {}));
  network.answer('GET comments/post/1', { data: [] });
  await showScreen(QVPostDetails, { post_id: 1, item: { caption: 'Mine', member: amal }, callApi: true });
  await press('Options of the post');
  expect(textsOf(/^postAction/)).toEqual(['Add to favourites']);
});

test('a refused deletion keeps the screen', async () => {
  network.answer('DELETE posts/1', refusal);
  await open(post(1, { member: amal }));
  await press('Options of the post');
  await press('Delete post');
  expect([alertText(), openScreens().length]).toEqual(['Not now', 1]);
});

test('a comment goes once, as it was written, and stays in the field if it fails', async () => {
  network.answer('POST comments', after(1000, refusal), after(1000, status(201, { comment_id: 30 })));
  await open(post(1));
  await send('First');
  expect(screen.getByTestId('addComment_txt').props.editable).toBe(false);
  await press('sendComment');
  await pass(1000);
  expect(network.sent('POST comments')).toEqual([{ caption: 'First', post_id: 1 }]);
  expect([alertText(), typed()]).toEqual(['Not now', 'First']);

  await press('OK');
  await press('sendComment');
  await pass(1000);
  expect([typed(), textsOf(/Caption$/)]).toEqual(['', ['First']]);
});

test('a half-written comment waits while she replies to another, and until she comes back', async () => {
  await open(post(1), comment(10));
  await fill('addComment_txt', 'On the whole');
  await press('Reply on the comment');
  expect(typed()).toBe('');
  await fill('addComment_txt', 'To you');
  screen.unmount();
  await open(post(1), comment(10));
  expect(typed()).toBe('On the whole');
  await press('Reply on the comment');
  expect(typed()).toBe('To you');
});

test('a reply and a deletion find their comments after the rows have moved', async () => {
  network.answer('DELETE comments/{id}', after(5000, {}));
  network.answer(
    'POST comments',
    status(201, { comment_id: 30 }),
    after(6000, status(201, { comment_id: 40 })),
  );
  network.answer('GET comments/20/replies', { data: [] });
  await open(post(1, { member: amal, comment_count: 2 }), comment(10), comment(20));

  await press('comment_0Menu');
  expect(textsOf(/^postAction/)).toEqual(['Delete comment']);
  await press('Delete comment');
  await send('New');
  fireEvent.press(within(screen.getByTestId('comment_2')).getByText('Reply on the comment'));
  await send('Answer');
  network.answer('GET comments/post/{id}', {
    data: [comment(30, { caption: 'New', member: amal }), comment(20, { count: 1 })],
  });
  await pass(6000);

  expect(network.sent('POST comments')).toEqual([
    { caption: 'New', post_id: 1 },
    { caption: 'Answer', comment_id: 20 },
  ]);
  expect(textsOf(/Caption$/)).toEqual(['New', 'Comment 20', 'Answer']);
  expect(textsOf(/^commentCount/)).toEqual(['2 comments']);
  expect(screen.queryByTestId('commentBanner')).toBeNull();
});

test('a comment that somebody has deleted goes when she answers it, though she reads further down', async () => {
  const gone = status(404, { message: 'No such comment' });
  network.answer('GET comments/20/replies', gone);
  network.answer('POST comments', gone);
  await open(post(1), comment(10), comment(20));
  const scrolled = { nativeEvent: { contentOffset: { y: 900 } } };
  act(() => screen.UNSAFE_getByType(ScrollingRows).props.onScroll(scrolled));
  fireEvent.press(within(screen.getByTestId('comment_1')).getByText('Reply on the comment'));
  await send('Answer');
  expect([alertText(), typed()]).toEqual(['No such comment', 'Answer']);
  expect(textsOf(/Caption$/)).toEqual(['Comment 10']);
});

test('a failed edit keeps its text, and a reply chosen after it never overwrites what was being edited', async () => {
  network.answer('GET comments/10/replies', { data: [comment(11, { member: amal })] });
  network.answer('PUT comments/11', refusal, {});
  network.answer('POST comments', status(201, { comment_id: 12 }));
  await open(post(1), comment(10, { count: 1 }));
  await press('Show the replies');
  // Another mother's comment, under another's post.
  expect(screen.queryByTestId('comment_0Menu')).toBeNull();

  await choose('reply_0', t('editComment'));
  expect(typed()).toBe('Comment 11');
  await send('Better');
  await press('OK');
  expect(typed()).toBe('Better');
  network.answer('GET comments/10/replies', { data: [comment(11, { member: amal, caption: 'Better' })] });
  await press('sendComment');
  expect([typed(), ...textsOf(/^reply.*Caption/)]).toEqual(['', 'Better']);

  await choose('reply_0', t('editComment'));
  await press('Reply on the comment');
  await send('More');
  expect(textsOf(/^reply.*Caption/)).toEqual(['More', 'Better']);
});

test('a reply goes alone, or with the comment that it answers while it is being edited', async () => {
  const replies = [11, 12].map((id) => comment(id, { member: amal }));
  network.answer('GET comments/10/replies', offline, { data: replies });
  network.answer('DELETE comments/{id}', {});
  await open(post(1), comment(10, { count: 1, member: amal }));
  await press('Show the replies');
  expect(alertText()).toBe(t('connectionIssue'));
  await press('OK');
  await press('Show the replies');
  await choose('reply_1', 'Delete comment');
  expect(textsOf(/Caption$/)).toEqual(['Comment 10', 'Comment 11']);
  await choose('reply_0', t('editComment'));
  await choose('comment_0', 'Delete comment');
  expect(network.sent('DELETE comments/{id}')).toMatchObject([{ id: 12 }, { id: 10 }]);
  expect(screen.queryByTestId('commentBanner')).toBeNull();
});
