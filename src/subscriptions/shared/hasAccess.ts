import { readMember } from '#/core/session/readMember';

/**
 * Whether the member may use the paid services by now, as after a payment outside the app. Only a fresh record can
 * tell: nothing without one.
 */
export async function hasAccess(): Promise<boolean | undefined> {
  const { code, data } = await readMember();
  return code === 200 ? Boolean(data?.canAccessService) : undefined;
}
