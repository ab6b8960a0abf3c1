/*
 * Sends the details under the current member's userId and, on code 200, copies names and email to
 * the store. The result is false both for a failed request, which shows its response, and for a
 * member who changed during the wait, which shows nothing.
 */
import { updateMemberInfo } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Details = { first_name: string; last_name: string; email?: string; password?: string; address?: string };

/** Saves details of the member's account, and tells whether that worked. */
export async function saveMember(details: Details): Promise<boolean> {
  // Taken before the request, so that the member can be compared once the reply is there.
  const isSameMember = rememberMember();
  const response = await updateMemberInfo(details, currentMember()?.userId);
  if (response.code !== 200) {
    showAllResponseMessage(response);
    return false;
  }
  // Without this check the reply for one member could overwrite the stored fields of another who
  // signed in meanwhile.
  if (!isSameMember()) return false;
  // Password and address stay out of the store. Empty names or an empty email are skipped below,
  // so they do not replace stored values.
  const { first_name, last_name, email } = details;
  Constants.store?.dispatch(
    updateUserField({
      ...(first_name && { first_name }),
      ...(last_name && { last_name }),
      ...(email && { email }),
    }),
  );
  return true;
}
