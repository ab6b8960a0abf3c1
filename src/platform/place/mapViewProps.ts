import type { Ref } from 'react';

import type { Position } from '#/platform/place/positionAnswer';

export type MapHandle = { moveTo(position: Position): void };

/** The map fills its parent. */
export type MapProps = {
  ref?: Ref<MapHandle>;
  /** Its centre when it is first drawn. */
  start?: Position;
  /** Of the loading indicator. */
  color: string;
  /** A picture of the place, which can't be moved. */
  isFixed?: boolean;
  onReady?: () => void;
  onPhonePosition?: (position: Position) => void;
  /** The user has begun to move the map. */
  onDrag?: () => void;
  /** Also after the map's own moves, and once when it is first drawn. */
  onRest?: (centre: Position) => void;
};
