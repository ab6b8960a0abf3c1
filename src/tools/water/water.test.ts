/*
 * Pins the water calculator's arithmetic, its reading of typed weights and the outline of its
 * wave, with exact values worked out beforehand.
 */
import { nextTick, WavePath } from './WavePath';
import { calculateWater, readWeight, waterLevel } from './water';

// Two kilograms need 0.06 litres, a share of 0.0067. Being under 0.1, it is averaged with 0.1 to
// 0.0533.
test.each([
  [70, 0.71, 2.81, 0.3122],
  [70, 0, 2.1, 0.2333],
  [100, 0, 3, 0.3333],
  [200, 1.42, 7.42, 0.8244],
  [2, 0, 0.06, 0.0533],
])(
  '%d kg and %d litres for activity need %d litres, which fill %d of the glass',
  (kg, more, litres, level) => {
    expect(calculateWater(kg, more)).toBe(litres);
    expect(waterLevel(litres)).toBeCloseTo(level, 4);
  },
);

// Text within the maximum stays as typed, Arabic digits included. The minimum is not applied here,
// so 1 passes.
test.each([
  ['٧٠', '٧٠', 70],
  ['250', '200', 200],
  ['1', '1', 1],
  ['7x', '7x', 7],
  ['x', '', 0],
])('typing "%s" shows "%s" and counts as %d kg', (typed, text, value) => {
  expect(readWeight(typed)).toEqual({ text, value });
});

test('a still wave is a flat edge, and a moving one passes through its points', () => {
  expect(WavePath(2, 0, 10).getPoints(0, 100, 5).build(100, 50)).toBe(
    'M 0 5 C 25 5 25 5 50 5 C 75 5 75 5 100 5 L 100 50 L 0 50 Z',
  );
  // A quarter turn from point to point: the baseline, the deepest dip, the baseline.
  const quarterTurns = WavePath(2, 50 * Math.PI, 10);
  expect(quarterTurns.getPoints(0, 100, 5).build(100, 50)).toBe(
    'M 0 5 C 25 25 25 25 50 15 C 75 5 75 5 100 5 L 100 50 L 0 50 Z',
  );
  // A tick past the end starts again at 0.
  expect([0, 800.1].map(nextTick)).toEqual([0.1, 0]);
});
