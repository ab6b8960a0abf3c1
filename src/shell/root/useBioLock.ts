import { useEffect, useState } from 'react';

import { isLockOn } from '#/settings/shared/bioLock';

/** Whether the member has asked for a biometric check before the app opens. Until that is read, nothing shows. */
export function useBioLock() {
  const [state, setState] = useState<'unread' | 'locked' | 'open'>('unread');

  useEffect(() => {
    isLockOn().then((isOn) => setState(isOn ? 'locked' : 'open'));
  }, []);

  return { state, open: () => setState('open') };
}
