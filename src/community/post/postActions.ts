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
import { isRefusal, isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { removeItemFromList, updateItemInList } from './listEvents';
import { withVote } from './polls';

/**
 * Runs a step that only members may take, after the gate for anybody else. The step gets the post as it is by then:
 * a guest who signs in on the way may have liked it or voted before.
 */
export type AsMember = (post: CommunityPost, step: (post: CommunityPost) => void) => void;

// Likes, saves and votes show at once. Only a refused vote is taken back: its poll has ended meanwhile.

/** What a deed makes of a post, whether or not the post that was read has it already. */
type Deed = (post: CommunityPost) => Partial<CommunityPost>;

/** The last of each kind for a post that is still on its way. */
const underWay = new Map<string, { deed: Deed; sending: Promise<unknown> }>();

const kinds = ['like', 'save', 'vote'] as const;
type Kind = (typeof kinds)[number];
const keyOf = (kind: Kind, id: CommunityId) => `${kind} ${id}`;

/** A post that was just read, with what the member has done to it and the server doesn't have yet. */
export function withDeeds(read: CommunityPost): CommunityPost {
  let post = read;
  for (const kind of kinds) {
    const deed = underWay.get(keyOf(kind, post.post_id))?.deed;
    if (deed) post = { ...post, ...deed(post) };
  }
  return post;
}

/** Each waits for the one before it: a withdrawal that arrived late would take back what came after it. */
async function act(kind: Kind, post: CommunityPost, deed: Deed, send: () => Promise<ApiResponse>) {
  const { post_id } = post;
  updateItemInList({ post_id, ...deed(post) });
  const key = keyOf(kind, post_id);
  const sending = Promise.resolve(underWay.get(key)?.sending).then(send);
  underWay.set(key, { deed, sending });
  const reply = await sending;
  // A member who is reading further down keeps her rows, and would go on seeing it.
  if (reply.code === 404) removeItemFromList(post_id);
  const isLast = underWay.get(key)?.sending === sending;
  if (isLast) underWay.delete(key);
  return { reply, isLast };
}

export function setLiked(post: CommunityPost, liked: boolean): void {
  if (Boolean(post.liked) === liked) return;
  const deed: Deed = ({ liked: isLiked, like_count = 0 }) =>
    Boolean(isLiked) === liked ? {} : { liked, like_count: Math.max(0, like_count + (liked ? 1 : -1)) };
  act('like', post, deed, () => (liked ? likePosts : removeLikePosts)(post.post_id));
  if (liked) trackEvent('like_added');
}

export function setSaved(post: CommunityPost, isSaved: boolean): void {
  if (Boolean(post.isSaved) === isSaved) return;
  const { post_id } = post;
  act(
    'save',
    post,
    () => ({ isSaved }),
    () => (isSaved ? savePosts : removeSavePosts)({ post_id }),
  );
}

export async function castVote(post: CommunityPost, choice_id: CommunityId): Promise<void> {
  const { post_id, status } = post;
  const votedIn = ({ choice }: CommunityPost) => choice?.findLast((one) => one.is_voted);
  const former = votedIn(post);
  if (status === 'closed' || former?.choice_id === choice_id) return;
  const deed: Deed = (read) =>
    votedIn(read)?.choice_id === choice_id
      ? {}
      : { choice: withVote(read.choice ?? [], choice_id, votedIn(read)) };

  const { reply, isLast } = await act('vote', post, deed, async () => {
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

export const moveToEditPost = (post: CommunityPost) => navigate('QVPISCreatePost', editOf(post));

/** What the form of a post holds of it. */
export const editOf = ({ post_id, post_type, caption, media, choice }: CommunityPost) =>
  ({ editMode: true, id: post_id, type: post_type, caption: caption || '', media, choice }) as const;
