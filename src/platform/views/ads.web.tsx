import { useEffect, useEffectEvent } from 'react';

import type { AdBannerProps } from './ads';

export type { AdBannerProps } from './ads';

/** No ad network serves the browser app: every banner fails to load. */
export function AdBanner({ onFail }: AdBannerProps) {
  const fail = useEffectEvent(onFail);
  useEffect(() => fail(), []);
  return null;
}
