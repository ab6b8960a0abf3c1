import { renderHook } from '@testing-library/react-native';
import { pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { Hosts } from '#/testing/screen';
import { updateTheCurrentPhr, useCurrentPhr } from './updateTheCurrentPhr';

beforeEach(() => signIn());

test('a slow reply does not take the place of the person asked for since', async () => {
  network.answer('GET phrs/1', after(1000, { phr_id: 1 }));
  network.answer('GET phrs/2', { phr_id: 2 });
  const { result, rerender } = renderHook(useCurrentPhr, { initialProps: 1, wrapper: Hosts });
  rerender(2);
  await pass(1000);
  expect(result.current.data).toEqual({ phr_id: 2 });
});

test.each([{}, null, { phr_id: 2 }, status(500, { phr_id: 1 })])(
  'a reply that holds %j is not kept',
  async (body) => {
    const before = store.getState();
    network.answer('GET phrs/1', body);
    await updateTheCurrentPhr({ phrId: 1 });
    expect(store.getState()).toBe(before);
  },
);
