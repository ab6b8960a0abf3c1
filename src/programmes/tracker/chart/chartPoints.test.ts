/*
 * Checks how readings become daily points and how the value axis picks its round steps.
 */
import { momentOf } from '#/core/time/moments';
import { axisMarks, chartPoints } from './chartPoints';

test('a day in Amman is its newest number in the unit of the chart, and the oldest day comes first', () => {
  // Amman is three hours ahead of UTC, so 21:00 on 27 February already counts as the 28th, while
  // 20:59:59 stays on its day. The 4th has only a word and gets no point; on the 2nd the older 6.9
  // steps in for "low".
  const readings = [
    ['2026-03-05 20:59:59', '120'],
    ['2026-03-05 19:00:00', '6.7', 'mmol/L'],
    ['2026-03-05 13:00:00', '180'],
    ['2026-03-04 10:00:00', 'high'],
    ['2026-03-02 20:59:59', 'low'],
    ['2026-03-02 08:00:00', '6.9'],
    ['2026-02-27 21:00:00', '7,25'],
  ].map(([created_at, result = '', unit = 'mg/dL'], id) => ({
    qvo_phr_lab_result_id: -id,
    created_at: momentOf(created_at),
    result,
    unit,
  }));

  expect(
    chartPoints(readings, 'mg/dL').map(({ date, value, readings }) => [date, value, readings.length]),
  ).toEqual([
    ['2026-02-28', 7.25, 1],
    ['2026-03-02', 6.9, 2],
    ['2026-03-05', 120, 2],
  ]);
});

test.each([
  [[112, 152], '0 40 80 120 160 200'],
  [[100], '0 20 40 60 80 100'],
  [[6.9], '0 1.5 3 4.5 6 7.5'],
  [[0.45], '0 0.1 0.2 0.3 0.4 0.5'],
  [[0], '0 1 2 3 4 5'],
])('the axis of %j reads %s', (values, marks) => {
  expect(axisMarks(values).join(' ')).toBe(marks);
});
