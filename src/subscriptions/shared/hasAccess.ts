import { readMember } from '#/core/session/readMember';

/** Whether money that was paid outside the app has arrived. Only a fresh member record can tell: nothing without one. */
export async function hasAccess(): Promise<boolean | undefined> {
  const { code, data } = await readMember();
  return code === 200 ? Boolean(data?.canAccessService) : undefined;
}
