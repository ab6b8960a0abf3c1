import { useEffect, useEffectEvent } from 'react';

import { onBackButton } from '#/platform/backButton';

/** While `active`, the phone's back button calls `onBack` and does nothing else. */
export function useBackButton(active: boolean, onBack: () => void): void {
  const press = useEffectEvent(() => {
    onBack();
    return true;
  });
  useEffect(() => (active ? onBackButton(() => press()) : undefined), [active]);
}
