import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';

/**
 * Whether the member may use the paid services by now, as after a payment outside the app. Only a fresh record can
 * tell: nothing without one.
 */
export async function hasAccess(): Promise<boolean | undefined> {
  const isSameMember = rememberMember();
  const { code, data } = await readMember();
  return code === 200 && isSameMember() ? Boolean(data?.canAccessService) : undefined;
}
