import { useEffect, useState } from 'react';

import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';

/** Whether the member has asked for a biometric check before the app opens. Until that is read, nothing shows. */
export function useBioLock() {
  const [state, setState] = useState<'unread' | 'locked' | 'open'>('unread');

  useEffect(() => {
    isLockActive().then((active) => {
      if (active) Constants.BIO_AUTH_ACTIVE = true;
      setState(active ? 'locked' : 'open');
    });
  }, []);

  return { state, open: () => setState('open') };
}

async function isLockActive(): Promise<boolean> {
  try {
    return JSON.parse((await keyValue.get('bioAuthSettings')) ?? 'null')?.active === true;
  } catch {
    return false;
  }
}
