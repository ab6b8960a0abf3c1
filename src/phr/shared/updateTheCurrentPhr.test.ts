import { pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { updateTheCurrentPhr } from './updateTheCurrentPhr';

beforeEach(() => signIn());

test('a slow reply does not take the place of the person asked for since', async () => {
  network.answer('GET phrs/1', after(1000, { phr_id: 1 }));
  network.answer('GET phrs/2', { phr_id: 2 });
  updateTheCurrentPhr({ phrId: 1, isInProgress: true, forQuestionnaires: true });
  updateTheCurrentPhr({ phrId: 2, isInProgress: true });
  await pass(1000);
  // The questionnaires were only ever given the first.
  expect(store.getState().phrData).toEqual({ inProgressPHR: { phr_id: 2 }, phr: { phr_id: 1 } });
});

test.each([{}, null, { phr_id: 2 }])('a reply that holds %j is not kept', async (body) => {
  const before = store.getState();
  network.answer('GET phrs/1', body);
  await updateTheCurrentPhr({ phrId: 1, forQuestionnaires: true, isInProgress: true });
  expect(store.getState()).toBe(before);
});

test('the caller hears of every outcome', async () => {
  const before = store.getState();
  const callback = jest.fn();
  network.answer('GET phrs/1', status(500, { phr_id: 1 }));
  await updateTheCurrentPhr({ phrId: 1, isInProgress: true, callback });
  await updateTheCurrentPhr({ phrId: undefined, callback });
  expect(callback.mock.calls).toMatchObject([[{ code: 500, data: { phr_id: 1 } }], []]);
  expect(store.getState()).toBe(before);
});
