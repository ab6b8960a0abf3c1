/*
 * Guards and small answers that the community routes share: a request goes on only for a member of
 * the group or an author, and otherwise ends in `refuse` with a 403.
 */
import type { Context } from 'hono';

import { now } from '../clock';
import { answer, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import type { Author, Community } from './records';

export const thisMoment = (): string => new Date(now()).toISOString();

export const done = (c: Context): Response => answer(c, { success: true });

/** Anybody may read. Whoever writes must belong to the group. */
export function groupMember(c: Context, sessions: Sessions, community: Community): Member {
  const member = sessions.member(c);
  if (!community.joined.has(member.member_id)) {
    refuse(403, text('انضمي إلى المجموعة أولاً.', 'Join the group first.'));
  }
  return member;
}

/**
 * One match is enough, so a caller may pass several writings: deleting a comment passes it
 * together with its post, and the author of either may go on.
 */
export function mustBeAuthor(member: Member, ...written: { member: Author }[]): void {
  if (!written.some((one) => one.member.member_id === member.member_id)) {
    refuse(403, text('يمكنك تغيير ما كتبتِه أنتِ فقط.', 'You can only change what you wrote yourself.'));
  }
}
