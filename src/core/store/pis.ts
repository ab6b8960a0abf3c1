import type { Flag } from '#/core/records/values';
import { slice } from './slice';

/** Whether the member has joined the mothers' group; null while the app has not learnt it. */
type Pis = { joined: Flag | null };

export const pis = slice('pis', { joined: null } as Pis, {
  updateGroupStatus: (_, joined: Flag | null) => ({ joined }),
});

export const { updateGroupStatus } = pis.actions;
