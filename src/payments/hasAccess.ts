import { getMemberInfo } from '#/core/endpoints';

/** Whether money that was paid outside the app has arrived. Only a fresh member record can tell: nothing without one. */
export async function hasAccess(expand: string): Promise<boolean | undefined> {
  const { code, data } = await getMemberInfo({ expand });
  return code === 200 ? Boolean(data?.canAccessService) : undefined;
}
