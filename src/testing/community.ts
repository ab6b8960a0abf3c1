import { screen } from '@testing-library/react-native';

import type { CommunityComment, CommunityPost } from '#/core/records/community';
import { signIn, startWith } from './app';
import { network } from './network';

/** The member whom `signIn` brings, and another. */
export const amal = { member_id: 7, first_name: 'Amal', last_name: 'Zaidan' };
export const hala = { member_id: 8, first_name: 'Hala', last_name: 'Nasser' };

export function post(post_id: number, fields: Partial<CommunityPost> = {}): CommunityPost {
  return { post_id, caption: `Post ${post_id}`, member: hala, like_count: 3, comment_count: 0, ...fields };
}

/** An open poll of the choices 1 "Red" and 2 "Blue". */
export function poll(post_id: number, fields: Partial<CommunityPost> = {}): CommunityPost {
  const choice = [
    { choice_id: 1, text: 'Red', vote_count: 1 },
    { choice_id: 2, text: 'Blue', vote_count: 7 },
  ];
  return post(post_id, { post_type: 'poll', status: 'open', choice, ...fields });
}

export function comment(comment_id: number, fields: Partial<CommunityComment> = {}): CommunityComment {
  return { comment_id, caption: `Comment ${comment_id}`, member: hala, count: 0, ...fields };
}

export function answerGroup(is_joined: boolean): void {
  network.answer('GET groups/{id}', { is_joined, member_count: 900, post_count: 120 });
}

/** Begins as a signed-in member of the group. */
export async function joinAsAmal(): Promise<void> {
  await signIn(amal);
  startWith({ pis: { joined: true } });
  answerGroup(true);
}

/** In the order of their test ids, since a list's rows don't stand in the tree as they show. Also behind an alert. */
export function textsOf(testID: RegExp): string[] {
  const found = screen.queryAllByTestId(testID, { includeHiddenElements: true });
  return found
    .sort((a, b) => a.props.testID.localeCompare(b.props.testID))
    .map(({ props }) => props.accessibilityLabel ?? props.children);
}
