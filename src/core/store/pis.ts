import type { Flag } from '#/core/records/values';
import { keyValue } from '#/platform/storage/keyValue';
import { slice } from './slice';

/** Whether the member has joined the mothers' group; null while the app has not learnt it. */
type Pis = { joined: Flag | null };

export const pis = slice(
  'pis',
  { joined: null } as Pis,
  {
    updateGroupStatus: (state, joined: Flag | null) => ({ ...state, joined }),
    removeGroupStatus: (state) => ({ ...state, joined: null }),
  },
  {
    updateGroupStatus: (joined) => {
      keyValue.set('PISGroupJoined', JSON.stringify(joined));
    },
    removeGroupStatus: () => {
      keyValue.remove('PISGroupJoined');
    },
  },
);

export const { updateGroupStatus, removeGroupStatus } = pis.actions;
