export type Box = { x: number; y: number; width: number; height: number };
type Edges = { left?: number; top?: number; right?: number; bottom?: number };

export const grown = (
  { x, y, width, height }: Box,
  { left = 0, top = 0, right = 0, bottom = 0 }: Edges,
): Box => ({
  x: x - left,
  y: y - top,
  width: width + left + right,
  height: height + top + bottom,
});

/** What two boxes share. */
export function common(one: Box, other: Box): Box {
  const [x, y] = [Math.max(one.x, other.x), Math.max(one.y, other.y)];
  const width = Math.min(one.x + one.width, other.x + other.width) - x;
  const height = Math.min(one.y + one.height, other.y + other.height) - y;
  return { x, y, width: Math.max(0, width), height: Math.max(0, height) };
}

/** Whether one box covers another, but for roundings. */
export function holds(outer: Box, inner: Box): boolean {
  const { width, height } = common(outer, inner);
  return width >= inner.width - 1 && height >= inner.height - 1;
}
