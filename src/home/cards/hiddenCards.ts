import { useEffect, useState } from 'react';

import { keyValue } from '#/platform/storage/keyValue';

/** They belong to the phone, and outlive a logout. */
type Mark = 'isPhrBannerHidden' | 'isInterestsBannerHidden';

export const hideForever = (mark: Mark): Promise<void> => keyValue.set(mark, 'true');

/** As it was when the caller appeared. */
export function useIsHidden(mark: Mark): boolean {
  const [isHidden, setIsHidden] = useState(false);
  useEffect(() => void keyValue.get(mark).then((text) => setIsHidden(text === 'true')), [mark]);
  return isHidden;
}
