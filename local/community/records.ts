/*
 * Holds the shapes of the community's data and turns them into what a reader gets. Likes, saves
 * and votes are stored as maps by member id, and the record functions work out counts and the
 * reader's own marks anew at each call, so no total has to be kept in step. Comments and replies
 * share one list, which `commentsOf` and `repliesTo` divide by `replyTo`.
 */
import { refuse, text } from '../reply';
import type { Member } from '../types';

/**
 * A copy made at the time of writing: a member who changes her name later keeps the old one on
 * what she wrote before.
 */
export type Author = { member_id: number; first_name: string; last_name: string; image_url: string };
export type Medium = { media_id: number; media_type: string; media_url: string };

/** `otherVotes` and `otherLikes` come from mothers who are none of the sample members. */
type Choice = { choice_id: number; text: string; otherVotes: number };

export type Post = {
  post_id: number;
  member: Author;
  caption: string;
  /**
   * Readers get to see it only on a post with options.
   */
  status: 'open' | 'closed';
  media: Medium[];
  choices: Choice[];
  otherLikes: number;
  /** When each member liked or saved it, by her id. */
  likes: Map<number, string>;
  saves: Map<number, string>;
  /** Each member's choice. */
  votes: Map<number, number>;
  /**
   * An ISO time in UTC, so that sorting as text is sorting by time.
   */
  created_at: string;
};

export type Comment = {
  comment_id: number;
  post_id: number;
  /** The comment that it answers. */
  replyTo?: number;
  member: Author;
  caption: string;
  created_at: string;
};

export type Community = {
  /** The newest first, as are the comments. */
  posts: Post[];
  comments: Comment[];
  /**
   * Ids of the members who belong to the group; writing depends on it.
   */
  joined: Set<number>;
  /** Every poll option and every uploaded medium, also those that no post names yet. */
  choices: Choice[];
  /**
   * Posts hold these same objects, found by id, and not copies of them.
   */
  media: Medium[];
  reports: { member_id: number; body: string }[];
};

export const authorOf = (member: Member): Author => ({
  member_id: member.member_id,
  first_name: member.first_name,
  last_name: member.last_name,
  image_url: member.imageLink ?? '/cdn/avatars/qvo-female.svg',
});

export function newPost(
  fields: Pick<Post, 'post_id' | 'member' | 'caption' | 'created_at'> & Partial<Post>,
): Post {
  // Made anew at each call, or else all posts would share one set of likes and votes.
  const untouched = { otherLikes: 0, likes: new Map(), saves: new Map(), votes: new Map() };
  // The given fields come last and win over the defaults, even a field given as undefined.
  return { status: 'open', media: [], choices: [], ...untouched, ...fields };
}

export const postOf = (community: Community, id: unknown): Post =>
  community.posts.find((post) => post.post_id === Number(id)) ??
  refuse(404, text('هذا المنشور غير موجود.', 'There is no such post.'));

/**
 * Replies are left out, so with three comments and two replies a post has a `comment_count` of 3.
 */
export const commentsOf = (community: Community, post: Post): Comment[] =>
  community.comments.filter((one) => one.post_id === post.post_id && one.replyTo === undefined);

export const repliesTo = (community: Community, comment: Comment): Comment[] =>
  community.comments.filter((one) => one.replyTo === comment.comment_id);

/** A post as one reader sees it. */
export function postRecord(community: Community, post: Post, reader?: Member) {
  const { post_id, member, caption, status, media, created_at } = post;
  // A guest is looked up as 0, which finds no mark as long as no member has that id.
  const readerId = reader?.member_id ?? 0;
  const votes = [...post.votes.values()];
  // An option with 12 `otherVotes` and two members' votes shows 14.
  const choice = post.choices.map(({ choice_id, text, otherVotes }) => ({
    choice_id,
    text,
    vote_count: otherVotes + votes.filter((id) => id === choice_id).length,
    is_voted: post.votes.get(readerId) === choice_id,
  }));
  // Having options is what makes a post a poll: without them, `status` and `choice` are left out.
  return {
    post_id,
    member,
    caption,
    media,
    ...(choice.length > 0 ? { post_type: 'poll', status, choice } : { post_type: 'post' }),
    liked: post.likes.has(readerId),
    isSaved: post.saves.has(readerId),
    like_count: post.otherLikes + post.likes.size,
    comment_count: commentsOf(community, post).length,
    created_at,
  };
}

export function commentRecord(community: Community, comment: Comment) {
  const { comment_id, member, caption, created_at } = comment;
  return { comment_id, member, caption, created_at, count: repliesTo(community, comment).length };
}

/** All that a member has done, the latest first. `kind` is what the list's filter calls it. */
export function activitiesOf(community: Community, member: Member) {
  const { member_id } = member;
  // Each post offers up to three deeds. One that she has not done has false or undefined for its
  // time and is filtered out before a record is built.
  const onPosts = community.posts.flatMap((post) =>
    [
      { kind: 'posts', type: 'POSTED', action_time: post.member.member_id === member_id && post.created_at },
      { kind: 'likes', type: 'LIKED', action_time: post.likes.get(member_id) },
      { kind: 'saved_posts', type: 'SAVED_POST', action_time: post.saves.get(member_id) },
    ]
      .filter(({ action_time }) => action_time)
      .map((deed) => ({ ...deed, data: postRecord(community, post, member) })),
  );
  const comments = community.comments
    .filter((comment) => comment.member.member_id === member_id)
    .map((comment) => ({
      kind: 'comments',
      type: 'COMMENTED',
      action_time: comment.created_at,
      data: { ...commentRecord(community, comment), parent_id: comment.post_id },
    }));
  // Sorts a new array, so the order of the stored posts and comments stays as it is.
  return [...onPosts, ...comments].sort((a, b) => String(b.action_time).localeCompare(String(a.action_time)));
}
