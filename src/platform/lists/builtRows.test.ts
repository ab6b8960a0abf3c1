import { type BuiltRows, FIRST_ROWS, nextRows, sum } from './builtRows';

const SCREEN = 800;
const COUNT = 1000;

/** Plays the browser for rows of these heights: takes steps until none is asked for. */
function column(heightOf: (index: number) => number) {
  let built: BuiltRows = FIRST_ROWS;
  const indexes = () =>
    Array.from({ length: built.end - built.before.length }, (_, place) => built.before.length + place);
  const step = (top: number) => {
    const next = nextRows(built, indexes().map(heightOf), COUNT, { top, bottom: top + SCREEN });
    if (next) built = next.rows;
    return next;
  };
  return {
    indexes,
    step,
    room: () => sum(built.before),
    rest(top: number) {
      for (let steps = 0; step(top); steps++) if (steps > 100) throw new Error('It never comes to rest');
    },
  };
}

const uneven = (index: number) => [170.5, 430, 0, 2600, 44][index % 5] ?? 0;

test.each([
  { case: 'low rows', heightOf: () => 44 },
  { case: 'uneven rows', heightOf: uneven },
])(
  'a flick down and up through $case finds them built, in their places, and few at a time',
  ({ heightOf }) => {
    const list = column(heightOf);
    list.rest(0);
    const way = Array.from({ length: 300 }, (_, frame) => frame * 80);
    for (const top of [...way, ...[...way].reverse()]) {
      const had = list.indexes();
      expect(list.step(top)?.isUrgent).toBeFalsy();
      const has = list.indexes();
      expect(has.filter((index) => !had.includes(index)).length).toBeLessThan(8);
      expect(has.length).toBeLessThan(100);
      expect(list.room()).toBe(sum(Array.from({ length: has[0] ?? 0 }, (_, index) => heightOf(index))));
    }
    expect(list.indexes()[0]).toBe(0);
  },
);

test.each([
  { case: 'into the middle', top: 25_000, seen: [500, 516] },
  { case: 'past the last row', top: 60_000, seen: [999, 999] },
])('a jump $case builds at once what shows, and nothing before it', ({ top, seen }) => {
  const list = column(() => 50);
  list.rest(0);
  expect(list.step(top)?.isUrgent).toBe(true);
  expect([list.indexes()[0], list.indexes().at(-1)]).toEqual(seen);
});

test('a reader who overtakes the building gets her rows at once, and keeps those that she sees', () => {
  const list = column(() => 50);
  list.rest(0);
  expect(list.step(2000)?.isUrgent).toBe(true);
  expect(list.indexes()).toEqual(expect.arrayContaining([40, 56]));
});

test('rows that draw nothing do not keep the later ones from showing', () => {
  const list = column((index) => (index < 900 ? 0 : 50));
  list.rest(0);
  expect(list.indexes()).toContain(915);
});
