import { useEffect, useEffectEvent, useRef } from 'react';

import { useAppSelector } from '#/core/store/store';

/** For a plan that is paid outside the app. The member is read at each return, and once they have access, that is told. */
export function usePaidElsewhere(onPaid: () => void): void {
  const hasAccess = useAppSelector(({ loggedUser }) => Boolean(loggedUser?.canAccessService));
  const hadAccess = useRef(hasAccess);
  const tell = useEffectEvent(onPaid);
  useEffect(() => {
    if (hasAccess && !hadAccess.current) tell();
    hadAccess.current = hasAccess;
  }, [hasAccess]);
}
