import { useEffect, useEffectEvent } from 'react';

import type { DeliveryCity } from '#/core/records/store';
import type { Position } from '#/platform/place/positionAnswer';
import { type FoundAddress, findAddress } from '#/store/shared/geocoding';

/** Looks a position up once the cities are known. An answer for an earlier position is not told. */
export function useFoundAddress(
  position: Position | null | undefined,
  cities: DeliveryCity[] | undefined,
  onFound: (address: FoundAddress) => void,
): void {
  const tellFound = useEffectEvent(onFound);
  useEffect(() => {
    if (!position || !cities?.length) return;
    let isLatest = true;
    findAddress(position, cities).then((found) => isLatest && found && tellFound(found));
    return () => {
      isLatest = false;
    };
  }, [position, cities]);
}
