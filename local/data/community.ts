/*
 * Builds the starting state of a mothers' community: posts, their comments, who has joined, and
 * what waits to be attached to a post. Each call returns new arrays, a new set and a new map, so
 * changes to one state don't reach the next. Only the author objects are shared between calls;
 * altering one would show in every state.
 */
import { now } from '../clock';
import type { Row } from '../query';

type Author = { member_id: number; first_name: string; last_name: string; image_url: string };
/**
 * The fields named here are the ones code can rely on by type; caption, media, status and the rest
 * come in through Row.
 */
export type Post = Row & {
  post_id: number;
  member: Author;
  choice: Choice[];
  comment_count: number;
  like_count: number;
};
/**
 * The count is a stored number and doesn't follow from is_voted, so whoever changes one must see
 * to the other.
 */
export type Choice = { choice_id: number; text: string; vote_count: number; is_voted: boolean };
/**
 * Both post_id and parent_id are optional, so code must not take either for granted.
 */
export type Comment = Row & { comment_id: number; post_id?: number; parent_id?: number; member: Author };

const author = (member_id: number, first_name: string, last_name: string, picture: string): Author => ({
  member_id,
  first_name,
  last_name,
  image_url: `/cdn/faces/${picture}.svg`,
});

const editors = author(1, 'فريق', 'قلفورا', 'woman-doctor-1');
const salma = author(211, 'سلمى', 'ك.', 'woman-4');
const reem = author(212, 'ريم', 'ع.', 'woman-5');

/**
 * Works in milliseconds, 3,600,000 to the hour, and gives an ISO string in UTC.
 */
const hoursAgo = (hours: number) => new Date(now() - hours * 3_600_000).toISOString();

export function sampleCommunity() {
  // The details are spread last and so replace defaults: post 901 gets 88 likes in place of 14.
  // The empty arrays are made anew for every post and can be filled without touching another.
  const post = (
    post_id: number,
    member: Author,
    caption: string,
    hours: number,
    details: Row = {},
  ): Post => ({
    post_id,
    member,
    caption,
    post_type: 'post',
    status: 'open',
    media: [],
    choice: [],
    liked: false,
    isSaved: false,
    like_count: 14,
    comment_count: 0,
    created_at: hoursAgo(hours),
    ...details,
  });

  // Listed from newest to oldest, 5 to 50 hours ago.
  const posts = [
    post(901, editors, 'أهلًا بكنّ في مجتمع الأمهات. اسألن وشاركن، وفريقنا الطبي معكن كل يوم.', 5, {
      like_count: 88,
    }),
    post(902, salma, 'طفلي عمره خمسة أشهر ويستيقظ كل ساعتين، هل مررتن بهذا؟', 9, { comment_count: 2 }),
    post(903, reem, 'ما الاسم الأجمل لطفلة؟', 26, {
      post_type: 'poll',
      choice: [
        { choice_id: 1, text: 'ليان', vote_count: 12, is_voted: false },
        { choice_id: 2, text: 'جود', vote_count: 9, is_voted: false },
      ],
    }),
    post(904, salma, 'غرفة الصغيرة جاهزة أخيرًا!', 50, {
      media: [{ media_id: 1, media_type: 'image/svg', media_url: '/cdn/topics/child-care.svg' }],
    }),
  ];

  // Two comments, both on post 902. Its comment_count of 2 is written by hand and must be kept in
  // step with this list.
  const comments: Comment[] = [
    {
      comment_id: 951,
      post_id: 902,
      member: reem,
      caption: 'نعم، مرت بعد أسبوعين. الصبر مفتاح!',
      created_at: hoursAgo(8),
      count: 0,
    },
    {
      comment_id: 952,
      post_id: 902,
      member: editors,
      caption: 'قفزة نمو شائعة في هذا العمر.',
      created_at: hoursAgo(7),
      count: 0,
    },
  ];

  return {
    posts,
    comments,
    joined: new Set([105]),
    /** Texts of poll options and uploaded media that wait for their post. */
    choices: new Map<number, string>(),
    media: [] as { media_id: number; media_type: string; media_url: string }[],
  };
}
