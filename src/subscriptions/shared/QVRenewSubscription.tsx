import { useEffect } from 'react';

import { pending } from '#/core/pending';

/** Offers to renew a plan whose consultations are used up. */
export function QVRenewSubscription(_props: { ActionSheetStyle?: boolean; source?: string }) {
  useEffect(() => pending('QVRenewSubscription'), []);
  return null;
}
