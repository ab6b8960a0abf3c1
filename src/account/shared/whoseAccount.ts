import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { inOwnDirection } from '#/core/text/asWritten';
import { listed } from '#/core/text/listed';
import { leftToRight } from '#/ui/text/leftToRight';
import { shownPhone } from './phones';

/** A phone that was handed on, or is shared, may still be signed in with another's account. */
export function whoseAccount({ myPhr, phone, email }: Member = currentMember() ?? {}): string {
  return inOwnDirection(listed([myPhr?.name, shownPhone(phone) || leftToRight(email || '')]));
}
