import { getPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { updateCurrentPhr, updatePhr } from '#/core/store/actions';
import type { AppStore } from '#/core/store/store';
import { updateTheCurrentPhr } from './updateTheCurrentPhr';

jest.mock('#/core/endpoints', () => ({ getPhrData: jest.fn() }));

const dispatch = jest.fn();
const read = (phrId: number, options = {}) => {
  let answer = (_: ApiResponse<PhrPerson>) => {};
  jest.mocked(getPhrData).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const done = updateTheCurrentPhr({ phrId, isInProgress: true, ...options });
  return (code: number) => {
    answer({ code, data: { phr_id: phrId } });
    return done;
  };
};

beforeEach(() => {
  Constants.store = { dispatch, getState: () => ({ loggedUser: { userId: 7 } }) } as unknown as AppStore;
});

test('a slow reply does not take the place of the person asked for since', async () => {
  const answerFirst = read(1, { isMe: true });
  const answerSecond = read(2);
  await answerSecond(200);
  await answerFirst(200);
  // The questionnaires were only ever given the first.
  expect(dispatch.mock.calls).toEqual([[updateCurrentPhr({ phr_id: 2 })], [updatePhr({ phr_id: 1 })]]);
});

test('a reply that holds nobody, or somebody else, is not kept', async () => {
  for (const data of [{}, null, { phr_id: 2 }]) {
    jest.mocked(getPhrData).mockResolvedValueOnce({ code: 200, data } as never);
    await updateTheCurrentPhr({ phrId: 1, isMe: true, isInProgress: true });
  }
  expect(dispatch).not.toHaveBeenCalled();
});

test('the caller hears of every outcome', async () => {
  const callback = jest.fn();
  await read(1, { callback })(500);
  await updateTheCurrentPhr({ phrId: undefined, callback });
  expect(callback.mock.calls).toEqual([[{ code: 500, data: { phr_id: 1 } }], []]);
  expect(dispatch).not.toHaveBeenCalled();
});
