import { trackEvent } from '#/core/analytics';
import {
  closePoll,
  deletePISPost,
  getPostInfo,
  likePosts,
  removeLikePosts,
  removeSavePosts,
  savePosts,
  unVote,
  vote,
} from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import { noteShownAhead } from '#/core/service/ledger';
import { isRefusal, isTaken } from '#/core/service/responses';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { removeItemFromList, updateItemInList } from './listEvents';
import { withVote } from './polls';

/**
 * Runs a step that only members may take, after the gate for anybody else. The step gets the post as it is by then:
 * a guest who signs in on the way may have liked it or voted before.
 */
export type AsMember = (post: CommunityPost, step: (post: CommunityPost) => void) => void;

// Likes, saves and votes show at once. Only a refused vote is taken back: its poll has ended meanwhile.

/** The last request for each deed of a post that is still on its way. */
const underWay = new Map<string, Promise<unknown>>();

/** Each waits for the one before it: a withdrawal that arrived late would take back what came after it. */
async function inTurn<Reply>(deed: 'like' | 'save' | 'vote', id: CommunityId, send: () => Promise<Reply>) {
  const key = `${deed} ${id}`;
  const sending = Promise.resolve(underWay.get(key)).then(send);
  underWay.set(key, sending);
  noteShownAhead('posts', sending);
  const reply = await sending;
  const isLast = underWay.get(key) === sending;
  if (isLast) underWay.delete(key);
  return { reply, isLast };
}

export function setLiked({ post_id, liked, like_count = 0 }: CommunityPost, wanted: boolean): void {
  if (Boolean(liked) === wanted) return;
  updateItemInList({ post_id, liked: wanted, like_count: Math.max(0, like_count + (wanted ? 1 : -1)) });
  inTurn('like', post_id, () => (wanted ? likePosts : removeLikePosts)(post_id));
  if (wanted) trackEvent('like_added');
}

export function setSaved({ post_id, isSaved }: CommunityPost, wanted: boolean): void {
  if (Boolean(isSaved) === wanted) return;
  updateItemInList({ post_id, isSaved: wanted });
  inTurn('save', post_id, () => (wanted ? savePosts : removeSavePosts)({ post_id }));
}

export async function castVote(post: CommunityPost, choice_id: CommunityId): Promise<void> {
  const { post_id, status } = post;
  const choices = post.choice ?? [];
  if (status === 'closed' || choices.find((one) => one.choice_id === choice_id)?.is_voted) return;
  const former = choices.findLast((one) => one.is_voted);
  updateItemInList({ post_id, choice: withVote(choices, choice_id, former) });

  const { reply, isLast } = await inTurn('vote', post_id, async () => {
    if (former) await unVote(post_id, { choice_id: former.choice_id });
    return vote(post_id, { choice_id });
  });
  if (!isLast || !isRefusal(reply.code)) return;
  showAllResponseMessage(reply);
  const { data } = await getPostInfo({ post_id });
  if (data?.choice) updateItemInList({ post_id, choice: data.choice, status: data.status });
}

/** Whether the server has done it. A refusal is shown. */
export async function endPoll({ post_id, choice }: CommunityPost): Promise<boolean> {
  const reply = await closePoll(post_id, { choice_id: choice?.map((one) => one.choice_id) });
  if (isTaken(reply)) updateItemInList({ post_id, status: 'closed' });
  else showAllResponseMessage(reply);
  return isTaken(reply);
}

/** As above. */
export async function deletePost(id: CommunityId): Promise<boolean> {
  const reply = await deletePISPost({ id });
  if (isTaken(reply)) removeItemFromList(id);
  else showAllResponseMessage(reply);
  return isTaken(reply);
}

export function moveToEditPost({ post_id, post_type, caption, media, choice }: CommunityPost): void {
  navigate('QVPISCreatePost', {
    editMode: true,
    id: post_id,
    type: post_type,
    caption: caption || '',
    media,
    choice,
  });
}
