import { getMemberInfo, updateMemberInfo } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { requireMember } from '#/core/service/incompleteAnswer';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import type { Proven } from './checkProof';

/** Gives a proven account its new password. The answer is its member, or the response that says what went wrong. */
export async function resetPassword(
  { jwt, member }: Proven,
  password: string,
): Promise<{ member: Member } | { failure: ApiResponse }> {
  // Nobody is signed in yet, and each request uses the token up.
  Constants.oneTimeToken = jwt.accessToken;
  const read = requireMember(await getMemberInfo({}));
  const id = read.data?.member_id;
  if (read.code !== 200 || !id) return { failure: read };

  Constants.oneTimeToken = jwt.accessToken;
  const saved = await updateMemberInfo({ password }, id);
  if (saved.code !== 200) return { failure: saved };

  return { member: { ...read.data, userId: member?.id ?? id, msisdn: member?.mobile ?? read.data?.phone } };
}
