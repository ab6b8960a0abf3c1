type Point = { x: number; y: number };

const LAST_TICK = 800;

/** The tick of the frame after this one. */
export const nextTick = (tick: number): number => (tick > LAST_TICK ? 0 : tick + 0.1);

/** A wave of `maxPoints` curves, whose points lie up to `delta` below its baseline. */
export function WavePath(maxPoints: number, speed: number, delta: number) {
  return {
    /** `factor` is the moment, `height` the baseline. */
    getPoints(factor: number, width: number, height: number) {
      const pointAt = (place: number): Point => ({
        x: (place / maxPoints) * width,
        y: delta * Math.sin(((factor + place) * speed) / 100) ** 2 + height,
      });
      return {
        /** The outline, closed by the lower corners of a surface of this size. */
        build: (right: number, bottom: number): string =>
          `${upperEdge(pointAt, maxPoints)} L ${right} ${bottom} L 0 ${bottom} Z`,
      };
    },
  };
}

function upperEdge(pointAt: (place: number) => Point, curves: number): string {
  const [first, second] = [pointAt(0), pointAt(1)];
  let control = { x: (second.x - first.x) / 2, y: 2 * second.y - first.y };
  let path = `M ${first.x} ${first.y}`;
  for (let place = 1; place <= curves; place++) {
    const { x, y } = pointAt(place);
    path += ` C ${control.x} ${control.y} ${control.x} ${control.y} ${x} ${y}`;
    // Mirrored through the point, so that the next curve leaves it without a corner.
    control = { x: 2 * x - control.x, y: 2 * y - control.y };
  }
  return path;
}
