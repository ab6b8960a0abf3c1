import { updateMemberInfo } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** Saves details of the member's account, and tells whether that worked. */
export async function saveMember(details: object): Promise<boolean> {
  const response = await updateMemberInfo(details, currentMember()?.userId);
  if (response.code !== 200) showAllResponseMessage(response);
  // They are saved, so nobody needs to wait for a read that fails.
  else await readMember();
  return response.code === 200;
}
