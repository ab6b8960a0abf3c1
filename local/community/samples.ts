/*
 * Builds the community that a world starts with, from the texts in `writings`. Each text becomes a
 * post by its place in the list, which decides its id, age, likes and, where no author is named,
 * its author. `lastId` is shared by comments, media and options, so the order in which they are
 * made decides their ids. Times are counted back from `now()`, so the samples keep their age
 * whenever they are built.
 */
import { now } from '../clock';
import type { Member } from '../types';
import {
  type Author,
  authorOf,
  type Comment,
  type Community,
  type Medium,
  newPost,
  type Post,
} from './records';
import { type Remark, standingThreads, type Writing, writings } from './writings';

const FIRST_POST_ID = 901;
const HOUR = 3_600_000;

const author = (member_id: number, name: string, picture: string): Author => {
  // Only the first two words of the name are used; a missing one becomes empty text.
  const [first_name = '', last_name = ''] = name.split(' ');
  return { member_id, first_name, last_name, image_url: `/cdn/${picture}.svg` };
};

/** The one verified member. */
const team = author(1, 'فريق بيمو', 'faces/woman-doctor-1');
const mothers = [
  author(211, 'سلمى كمال', 'faces/woman-4'),
  author(212, 'ريم عادل', 'faces/woman-5'),
  author(213, 'دانة الحربي', 'avatars/qvo-female'),
  author(214, 'مريم يوسف', 'faces/woman-6'),
  author(215, 'آية ناصر', 'faces/woman-7'),
  author(216, 'جنى سالم', 'faces/woman-8'),
  author(217, 'رغد فارس', 'faces/woman-9'),
];
/**
 * Goes round the seven mothers: turn 8 gives index 1, and comment 2001 gives index 6.
 */
const mother = (turn: number): Author => mothers[turn % mothers.length] ?? team;

const hoursAgo = (hours: number): string => new Date(now() - hours * HOUR).toISOString();

/** Huda belongs to the group, and has written, liked and saved in it. The other sample members have yet to join. */
export function sampleCommunity(huda: Member): Community {
  let lastId = 2000;
  const comments: Comment[] = [];

  const mediumOf = (name: string): Medium =>
    name === 'video'
      ? { media_id: ++lastId, media_type: 'video/webm', media_url: '/cdn/videos/tour.webm' }
      : { media_id: ++lastId, media_type: 'image/svg+xml', media_url: `/cdn/topics/${name}.svg` };

  function addRemarks(post_id: number, remarks: Remark[], hours: number): void {
    remarks.forEach((remark, place) => {
      // Spreads the remarks evenly between now and the post: two remarks on a post 6 hours old are
      // 2 and 4 hours old.
      const age = (hours * (place + 1)) / (remarks.length + 1);
      // The id that the first words of this remark are about to get. The words after them all
      // answer that one, not each other.
      const replyTo = lastId + 1;
      [remark].flat().forEach((words, turn) => {
        const comment_id = ++lastId;
        // A star marks the team's words and is cut off. The fourth remark is otherwise Huda's.
        comments.push({
          comment_id,
          post_id,
          ...(turn > 0 && { replyTo }),
          member: words.startsWith('*') ? team : place === 3 ? authorOf(huda) : mother(comment_id),
          caption: words.replace('*', ''),
          created_at: hoursAgo(turn > 0 ? (age * turn) / 4 : age),
        });
      });
    });
  }

  function postFrom(
    { by, caption, media = [], poll = {}, isClosed, remarks = [] }: Writing,
    place: number,
  ): Post {
    // Place 0 gives post 901, 2 hours old, and place 3 gives 904, 23 hours old, so the list runs
    // from newest to oldest.
    const post_id = FIRST_POST_ID + place;
    const hours = 2 + place * 7;
    addRemarks(post_id, remarks, hours);
    // `otherLikes` falls between 11 and 70: place 2 gives 11 + 74 % 60 = 25.
    return newPost({
      post_id,
      member: by === 'team' ? team : by === 'huda' ? authorOf(huda) : mother(place),
      caption,
      status: isClosed ? 'closed' : 'open',
      media: media.map(mediumOf),
      choices: Object.entries(poll).map(([text, otherVotes]) => ({ choice_id: ++lastId, text, otherVotes })),
      otherLikes: 11 + ((place * 37) % 60),
      created_at: hoursAgo(hours),
    });
  }

  const posts = [...writings, ...standingThreads].map(postFrom);
  // Each mark must be younger than its post: post 8 is 58 hours old and was saved 20 hours ago.
  posts[1]?.likes.set(huda.member_id, hoursAgo(1));
  posts[8]?.saves.set(huda.member_id, hoursAgo(20));
  posts[12]?.saves.set(huda.member_id, hoursAgo(50));

  // The pools take in what the sample posts use, or else an edit that names their present options
  // or media would be refused.
  return {
    posts,
    comments,
    joined: new Set([huda.member_id]),
    choices: posts.flatMap((post) => post.choices),
    media: posts.flatMap((post) => post.media),
    reports: [],
  };
}
