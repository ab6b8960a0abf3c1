import { followFingers, type Room, toggleZoom, WHOLE } from './zoomPlace';

const room: Room = { middle: { x: 100, y: 200 }, width: 200, height: 400 };
const at = (x: number, y: number) => ({ x, y });

test.each([
  {
    what: 'grows around the fingers',
    place: WHOLE,
    before: [at(140, 200), at(160, 200)],
    now: [at(130, 200), at(170, 200)],
    after: { scale: 2, x: -50, y: 0 },
  },
  {
    what: 'is never smaller than its room',
    place: { scale: 2, x: 50, y: 0 },
    before: [at(100, 100), at(100, 300)],
    now: [at(100, 190), at(100, 210)],
    after: WHOLE,
  },
  {
    what: 'follows one finger, as far as its edge',
    place: { scale: 2, x: 0, y: 0 },
    before: [at(50, 50)],
    now: [at(350, 80)],
    after: { scale: 2, x: 100, y: 30 },
  },
  {
    what: 'stays in place while it is whole',
    place: WHOLE,
    before: [at(50, 50)],
    now: [at(90, 90)],
    after: WHOLE,
  },
])('the picture $what', ({ place, before, now, after }) => {
  expect(followFingers(place, before, now, room)).toEqual(after);
});

test('a double tap shows what it touched, and the next one the whole again', () => {
  const close = toggleZoom(WHOLE, at(120, 200), room);
  expect(close).toEqual({ scale: 2.5, x: -30, y: 0 });
  expect(toggleZoom(close, at(0, 0), room)).toEqual(WHOLE);
});
