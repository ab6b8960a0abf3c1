import type { Moment } from './moments';
import type { Flag } from './values';

/** The community server's ids are numbers or texts, and a notice names a post by a text either way. */
export type CommunityId = number | string;

export type CommunityGroup = { is_joined?: Flag; member_count?: number; post_count?: number };

export type CommunityAuthor = {
  member_id?: number;
  first_name?: string | null;
  last_name?: string | null;
  image_url?: string | null;
};

export type PostMedia = {
  media_id?: CommunityId;
  /** Some answers give the same id under this name. */
  id?: CommunityId;
  /** Holds "image" or "video". */
  media_type?: string;
  media_url?: string;
};

export type PollChoice = { choice_id: CommunityId; text?: string; vote_count?: number; is_voted?: Flag };

export type CommunityPost = {
  post_id: CommunityId;
  /** A post without words is sent with `false`. */
  caption?: string | false | null;
  /** Some rows hold the post once more, and its words only there. */
  post?: { caption?: string | false | null } | null;
  post_type?: string;
  status?: 'open' | 'closed';
  media?: PostMedia[] | null;
  choice?: PollChoice[] | null;
  liked?: Flag;
  isSaved?: Flag;
  like_count?: number;
  comment_count?: number;
  created_at?: Moment;
  member?: CommunityAuthor | null;
};

/** A comment on a post, or a reply to a comment. */
export type CommunityComment = {
  comment_id: CommunityId;
  caption?: string;
  /** What was just written on this phone has the phone's time in milliseconds. */
  created_at?: Moment | number;
  member?: CommunityAuthor | null;
  /** How many replies the server has. */
  count?: number;
  /** The app's own: the replies that were read or written here. */
  replys?: CommunityComment[];
};

export type CommunityActivity = {
  type: 'JOINED' | 'POSTED' | 'COMMENTED' | 'SAVED_POST' | 'LIKED';
  action_time?: Moment;
  comment_id?: CommunityId;
  /** The post, or a comment, which names its post by `parent_id`. */
  data?: (Partial<CommunityPost> & { comment_id?: CommunityId; parent_id?: CommunityId }) | null;
};
