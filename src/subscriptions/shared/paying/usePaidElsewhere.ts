import { useEffect, useEffectEvent, useRef } from 'react';

import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { useReturn } from '#/ui/hooks/useReturn';

/**
 * For a plan that is paid outside the app. The member is read at each return, and once they have access, that is told. A
 * call or a message may have opened another screen by then, and goes first.
 */
export function usePaidElsewhere(navigation: Navigation, onPaid: () => void): void {
  const hasAccess = useAppSelector(({ loggedUser }) => Boolean(loggedUser?.canAccessService));
  const hadAccess = useRef(hasAccess);
  const waits = useRef(false);
  const tell = useEffectEvent(() => {
    waits.current = !navigation.isFocused();
    if (!waits.current) onPaid();
  });
  useEffect(() => {
    if (hasAccess && !hadAccess.current) tell();
    hadAccess.current = hasAccess;
  }, [hasAccess]);
  useReturn(navigation, () => waits.current && tell());
}
