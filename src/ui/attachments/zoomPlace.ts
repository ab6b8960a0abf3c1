export type Point = { x: number; y: number };
/** How large a picture is shown, and how far it has been moved from the middle of its room. */
type ZoomPlace = Point & { scale: number };
export type Room = { middle: Point; width: number; height: number };

export const WHOLE: ZoomPlace = { scale: 1, x: 0, y: 0 };
const LARGEST = 4;
const CLOSE_UP = 2.5;

/** The place after the fingers have moved: what lay under them stays under them. */
export function followFingers(place: ZoomPlace, before: Point[], now: Point[], room: Room): ZoomPlace {
  const scale = Math.min(Math.max((place.scale * spanOf(now)) / spanOf(before), 1), LARGEST);
  const [from, to] = [middleOf(before), middleOf(now)];
  const along = (side: 'x' | 'y') =>
    to[side] - room.middle[side] - ((from[side] - room.middle[side] - place[side]) * scale) / place.scale;
  return within(room, { scale, x: along('x'), y: along('y') });
}

/** After a double tap: the whole picture, or a close-up of what was tapped. */
export function toggleZoom(place: ZoomPlace, tapped: Point, room: Room): ZoomPlace {
  if (place.scale > 1) return WHOLE;
  const along = (side: 'x' | 'y') => (room.middle[side] - tapped[side]) * (CLOSE_UP - 1);
  return within(room, { scale: CLOSE_UP, x: along('x'), y: along('y') });
}

/** The picture never leaves an edge of its room. */
function within({ width, height }: Room, { scale, x, y }: ZoomPlace): ZoomPlace {
  const inside = (way: number, length: number) => {
    const most = (length * (scale - 1)) / 2;
    return Math.min(Math.max(way, -most), most);
  };
  return { scale, x: inside(x, width), y: inside(y, height) };
}

function middleOf(fingers: Point[]): Point {
  const mean = (side: 'x' | 'y') => fingers.reduce((sum, finger) => sum + finger[side], 0) / fingers.length;
  return { x: mean('x'), y: mean('y') };
}

/** The distance between two fingers. One finger has none that could change. */
function spanOf([one, other]: Point[]): number {
  return one && other ? Math.max(Math.hypot(one.x - other.x, one.y - other.y), 1) : 1;
}
