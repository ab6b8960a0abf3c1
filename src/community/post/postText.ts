import type { CommunityAuthor, CommunityPost } from '#/core/records/community';
import type { Member } from '#/core/records/member';
import type { Moment } from '#/core/records/moments';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { timeAgo } from '#/core/time/timeAgo';
import { isStockPicture } from '#/core/utils/people';

/** A post, a comment or a reply. */
type Written = { member?: CommunityAuthor | null };

export function isOwn({ member }: Written, loggedUser: Member | null): boolean {
  // Without an id on either side both are NaN, which equals nothing.
  return Number(member?.member_id ?? Number.NaN) === Number(loggedUser?.member_id ?? loggedUser?.userId);
}

export function isVerified({ member }: Written): boolean {
  return Constants.PIS_VERIFIED_MEMBER_IDS.includes(Number(member?.member_id));
}

/** Mothers write under their initials. Only verified members show their whole name. */
export function getPostUserName(written: Written, full = isVerified(written)): string {
  const first = written.member?.first_name?.trim();
  const last = written.member?.last_name?.trim();
  if (!first || !last) return t('defaultMemberName');
  return full ? `${first} ${last}` : `${[...first][0]} ${[...last][0]}`;
}

export function getPostTime(moment?: Moment | number | null): string | undefined {
  return moment ? timeAgo(moment) : undefined;
}

/** What the member wrote herself shows the picture that she has now. */
export function authorPicture(written: Written, loggedUser: Member | null): string | undefined {
  return chosenPicture(isOwn(written, loggedUser) ? loggedUser?.imageLink : written.member?.image_url);
}

export function chosenPicture(address?: string | null): string | undefined {
  return address && !isStockPicture(address) ? address : undefined;
}

export function captionOf({ caption, post }: Partial<CommunityPost>): string {
  return caption || post?.caption || '';
}
