import type { PermissionName } from './permissions';

export type { PermissionName } from './permissions';

/** A browser asks by itself, when it comes to the deed. */
export const permissions = {
  ask: async (_name: PermissionName): Promise<boolean> => true,
  openSettings: async (): Promise<void> => {},
};
