import { signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { forgetWeight } from './weight';

const earlier = { qvo_phr_lab_result_id: 1, result: '84', unit: 'kg', created_at: '2026-03-01 09:05:00' };

test.each([
  ['goes back to the reading before', '48.0', [earlier], [{ weight: '84' }]],
  ['is asked for again without one', 48, [], [{ weight: '' }]],
  ['stays when the readings can not be read', 48, offline, []],
  ['stays as somebody has changed it since', 85, [earlier], []],
])('the weight of a record whose mistyped reading is deleted %s', async (_, weight, readings, sent) => {
  await signIn();
  network.answer('GET phrs/14', { phr_id: 14, weight });
  network.answer('GET labs', [
    { qvo_lab_id: 302, labUnit: { unit: 'mg/dL' } },
    { qvo_lab_id: 304, labUnit: { unit: 'kg' } },
  ]);
  network.answer('GET phr-lab-results', readings);
  network.answer('PUT phrs/14', { phr_id: 14 });
  await forgetWeight(14, { result: '48', unit: 'mg/dL' });
  await forgetWeight(14, { result: '48', unit: 'kg' });
  expect(network.sent('PUT phrs/14')).toEqual(sent);
});
