import { isoDay } from '#/core/utils/dates';
import { noteWeight, weighedOn } from '#/phr/shared/measures';
import { pass, signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { forgetReading, recordWeight } from './weight';

/** Of the weight alone. */
const answerReadings = (readings: object[]) =>
  network.answer('GET phr-lab-results', ({ data }) =>
    data?.['filter[qvo_lab.qvo_lab_id]'] === '304' ? readings : [],
  );
const earlier = { qvo_phr_lab_result_id: 1, result: '84', unit: 'كجم', created_at: '2026-03-01 09:05:00' };

beforeEach(async () => {
  await signIn();
  network.answer('GET labs', [
    { qvo_lab_id: 302, labUnit: { unit: 'mg/dL' } },
    { qvo_lab_id: 304, labUnit: { unit: 'kg' } },
  ]);
  network.answer('PUT phrs/14', { phr_id: 14 });
});

test('a weight of an earlier day that is entered later covers no newer one, nor counts as of today', async () => {
  network.answer('GET phrs/14', { phr_id: 14 });
  const older = { result: '80', unit: 'kg', lab_date: '2026-02-01' };
  const inPounds = { ...earlier, qvo_phr_lab_result_id: 3, result: '185', unit: 'lb' };
  answerReadings([inPounds, { ...earlier, ...older, qvo_phr_lab_result_id: 2 }, earlier]);
  await recordWeight(14, older);
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '84' }]);
  expect(weighedOn({ phr_id: 14, weight: '84' })).toBe('2026-03-01');

  // Written into the record, on another phone: nobody knows when.
  network.answer('GET phrs/14', { phr_id: 14, weight: '62.0' });
  await recordWeight(14, older);
  expect(network.sent('PUT phrs/14')).toHaveLength(1);
  expect(weighedOn({ phr_id: 14, weight: '62' })).toBeUndefined();
});

test('readings that cannot be asked for empty no record, and count once the line is back', async () => {
  network.answer('GET phrs/14', { phr_id: 14, weight: '62.0' });
  noteWeight(14, { weight: 62, day: '2026-03-01' });
  network.answer('GET phr-lab-results', offline);
  forgetReading(14, { result: '62', unit: 'kg' });
  await pass(1000);
  const earlierDay = { result: '61', unit: 'kg', lab_date: '2026-03-02' };
  recordWeight(14, earlierDay);
  await pass(1000);
  expect(network.sent('PUT phrs/14')).toEqual([]);
  answerReadings([{ ...earlier, ...earlierDay }]);
  await pass(5000);
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '61' }]);
});

test('a mistyped reading that is deleted gives back the weight that was told before it', async () => {
  network.answer('GET phrs/14', { phr_id: 14, weight: '62.0' });
  for (const weight of ['172.5', '72.5']) {
    await recordWeight(14, { result: weight, unit: 'kg', lab_date: isoDay() });
    network.answer('GET phrs/14', { phr_id: 14, weight });
  }
  answerReadings([earlier]);
  await forgetReading(14, { result: '72.5', unit: 'kg' });
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '172.5' }, { weight: '72.5' }, { weight: '62' }]);
  expect(weighedOn({ phr_id: 14, weight: '62' })).toBeUndefined();
});

test('a weight that was told stays when a reading of the same is deleted', async () => {
  network.answer('GET phrs/14', { phr_id: 14, weight: '84.0' });
  answerReadings([earlier]);
  await recordWeight(14, { result: '84', unit: 'kg', lab_date: '2026-03-01' });
  answerReadings([]);
  await forgetReading(14, { result: '84', unit: 'kg' });
  expect(network.sent('PUT phrs/14')).toEqual([]);
});

test.each([
  ['goes back to the reading before', '48.0', [earlier], [{ weight: '84' }]],
  ['is asked for again without one', 48, [], [{ weight: '' }]],
  ['stays as somebody has changed it since', 85, [earlier], []],
])('the weight of a record whose mistyped reading is deleted %s', async (_, weight, readings, sent) => {
  network.answer('GET phrs/14', { phr_id: 14, weight });
  answerReadings(readings);
  await forgetReading(14, { result: '48', unit: 'mg/dL' });
  await forgetReading(14, { result: '48', unit: 'kg' });
  expect(network.sent('PUT phrs/14')).toEqual(sent);
});

test("a weight that another phone has read off the scales is of that reading's day", async () => {
  network.answer('GET phrs/14', { phr_id: 14, weight: '84.0' });
  const yesterday = { result: '81', unit: 'kg', lab_date: '2026-03-03' };
  answerReadings([
    { ...earlier, ...yesterday, qvo_phr_lab_result_id: 2, created_at: '2026-03-04 06:05:00' },
    earlier,
  ]);
  await recordWeight(14, yesterday);
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '81' }]);
});
