import { engagementProfile } from '#/account/signIn/loginProfile';
import { cleverTapProfileSet } from '#/core/analytics';
import { updateMemberInfo } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { readMember } from '#/core/session/readMember';
import { quietly } from '#/platform/quietly';

type ProfileChanges = {
  first_name?: string;
  last_name?: string;
  gender?: string;
  date_of_birth?: string;
  nationality_id?: number;
  national_id?: string;
  address?: string;
};

/** Saves the member's own profile and reads it back. Answers with what went wrong, if anything did. */
export async function saveProfile(
  changes: ProfileChanges,
  userId: Member['userId'],
): Promise<ApiResponse | undefined> {
  const hasChanges = Object.keys(changes).length > 0;
  const saved = hasChanges ? await updateMemberInfo(changes, userId) : undefined;
  if (saved && saved.code !== 200) return saved;
  const read = await readMember();
  // What is saved stays so, whether or not the member can be read just now.
  if (read.code !== 200 || !read.data) return saved ? undefined : read;

  const member = read.data;
  quietly(() => cleverTapProfileSet({ ...engagementProfile(member), Age: member.age ?? '' }));
  return undefined;
}
