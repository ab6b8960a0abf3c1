/*
 * Declares the requests of the community: groups, posts, polls, comments and their replies. They
 * go to the community server under the subject of posts, apart from the report at the end, which
 * goes to the main API. Creating a post or a comment also says how to find it again in a fresh
 * list, by its author and caption.
 */
import type {
  CommunityActivity,
  CommunityComment,
  CommunityGroup,
  CommunityId,
  CommunityPost,
  PostMedia,
} from '#/core/records/community';
import type { Unread } from '#/core/records/values';
import { currentMember } from '#/core/session/currentMember';
import { api, community } from './endpoint';
import { once, unconfirmed } from './once';

/**
 * Several writes wrap what they made in `result`, which may be missing.
 */
type Made<Result> = { result?: Result };

/**
 * `as const` keeps the literal type from which a row works out its arguments. With it the id comes
 * first, as in `likePosts(5)`; rows without it take the id from the payload, as in `getPostInfo({
 * post_id: 5 })`.
 */
const idFirst = { args: 'id, payload' } as const;

export const getPISGroups = community.get('groups/{groupId}', idFirst)<CommunityGroup>;
export const joinPISGroup = community.post('groups/{groupId}/join', idFirst)<Unread>;
export const leavePISGroup = community.post('groups/{groupId}/leave', idFirst)<Unread>;

export const getPISPosts = community.list('posts/group/{groupId}', idFirst)<CommunityPost>;
export const getMyActivitiesPosts = community.list('activities')<CommunityActivity>;
export const getSavedPosts = community.list('posts/saved')<CommunityPost>;

export const getPostInfo = community.get('posts/{post_id}')<CommunityPost>;
const isMine = ({ member }: CommunityPost | CommunityComment) =>
  member?.member_id === currentMember()?.member_id;
export const createPostPIS = once(
  community.post('posts')<Made<CommunityPost>>,
  ({ group_id }: { group_id: CommunityId; caption: string | boolean }) =>
    getPISPosts(group_id, { limit: 10, skip: 1 }),
  (posts, { caption }) => {
    // A post without a caption may hold an empty string or nothing, and both turn into `false` to
    // match a sent `false`. A sent 'Hi' fits just a post that says 'Hi'.
    const result = posts.find((one) => isMine(one) && (one.caption || false) === caption);
    // Wrapped like the server's own answer, so the caller reads a found post in the same way as a
    // new one.
    return result && { result };
  },
  { name: 'createPostPIS', idOf: (post) => post.post_id },
);
export const updatePostPIS = community.put('posts/{id}')<Made<CommunityPost>>;
/**
 * The path ends in the id, so a 404 is turned into a 204: a post that is already gone counts as
 * deleted. `removeLikePosts` ends in `/like` and keeps its 404.
 */
export const deletePISPost = community.delete('posts/{id}')<Unread>;
export const likePosts = community.post('posts/{postId}/like', idFirst)<Unread>;
export const removeLikePosts = community.delete('posts/{postId}/like', idFirst)<Unread>;
export const savePosts = community.post('posts/{post_id}/save')<Unread>;
export const removeSavePosts = community.delete('posts/{post_id}/save')<Unread>;
export const uploadMediaPIS = community.post('media/upload', {
  args: 'payload, file',
  fileKey: 'attachment',
})<PostMedia>;

export const createChoice = community.post('choices')<Made<CommunityId[]>>;
export const vote = community.post('posts/{postId}/vote', idFirst)<Unread>;
export const unVote = community.delete('posts/{postId}/vote', idFirst)<Unread>;
export const closePoll = community.put('posts/{postId}/close-poll', idFirst)<Unread>;

export const getPISComments = community.list('comments/post/{id}')<CommunityComment>;
/**
 * The payload comes first here, the other way round from `idFirst`.
 */
export const getReply = community.list('comments/{commentId}/replies', {
  args: 'payload, id',
})<CommunityComment>;
/**
 * With a `comment_id` the text is a reply, so it is looked for among that comment's replies;
 * otherwise among the comments of the post. Just ten entries are read in either case.
 */
export const addPISComments = once(
  community.post('comments')<{ comment_id: CommunityId }>,
  ({ post_id, comment_id }: { post_id?: CommunityId; comment_id?: CommunityId; caption: string }) =>
    comment_id
      ? getReply({ limit: 10, skip: 0 }, comment_id)
      : getPISComments({ id: post_id, limit: 10, skip: 0 }),
  (comments, { caption }) => comments.find((one) => isMine(one) && one.caption === caption),
  { name: 'addPISComments', idOf: (comment) => comment.comment_id, apartBy: ['post_id', 'comment_id'] },
);
export const updatePISComments = community.put('comments/{id}')<Unread>;
export const deletePISComments = community.delete('comments/{id}')<Unread>;

export const reportPIS = unconfirmed(api.post('pregnancies/pis-report-issue')<Unread>, 'reportNotConfirmed');
