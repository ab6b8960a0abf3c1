import { setPhrData, setPregnancy, updateMemberInfo } from '#/core/endpoints';
import { saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import type { AppStore } from '#/core/store/store';
import { saveNewProfile } from './saveNewProfile';

jest.mock('#/core/session/tokens', () => ({ saveJWT: jest.fn() }));
jest.mock('#/core/endpoints', () => ({
  updateMemberInfo: jest.fn(),
  setPhrData: jest.fn(),
  setPregnancy: jest.fn(),
}));

const jwt = { accessToken: 'access', refreshToken: 'refresh' };
const account = { jwt, userId: 7, msisdn: '962 790000099', phrId: 70, first_name: 'Amal', last_name: '' };
const profile = { gender: 'female', birthDate: '2000-02-01', lastPeriod: '2026-01-05' };
const steps = { updateMemberInfo, setPhrData, setPregnancy };
const dispatch = jest.fn();

beforeEach(() => {
  Constants.store = { dispatch } as unknown as AppStore;
  const data = { phrPregnancy: { status: 'active' } };
  for (const step of Object.values(steps)) jest.mocked(step).mockResolvedValue({ code: 200, data } as never);
});
afterEach(() => {
  Constants.forcePregnancy = false;
});

const calls = () =>
  Object.entries(steps)
    .filter(([, step]) => jest.mocked(step).mock.calls.length > 0)
    .map(([name]) => name);

test.each([
  { edition: 'main', isPregnant: undefined, sent: ['updateMemberInfo'] },
  { edition: 'pregnancy', isPregnant: 'no', sent: ['updateMemberInfo', 'setPhrData'] },
  { edition: 'pregnancy', isPregnant: 'yes', sent: ['updateMemberInfo', 'setPhrData', 'setPregnancy'] },
] as const)('$edition edition, pregnant: $isPregnant', async ({ edition, isPregnant, sent }) => {
  Constants.forcePregnancy = edition === 'pregnancy';
  expect(await saveNewProfile(account, { ...profile, isPregnant })).toBeUndefined();
  expect(saveJWT).toHaveBeenCalledWith(jwt);
  expect(calls()).toEqual(sent);
  const told = { first_name: 'Amal', gender: 'female', date_of_birth: '2000-02-01' };
  expect(updateMemberInfo).toHaveBeenCalledWith(told, 7);
  expect(dispatch).toHaveBeenCalledTimes(isPregnant === 'yes' ? 1 : 0);
});

test.each(['updateMemberInfo', 'setPhrData', 'setPregnancy'] as const)(
  'a refused %s ends it there',
  async (name) => {
    Constants.forcePregnancy = true;
    const refusal = { code: 422, data: [{ message: 'No' }] };
    jest.mocked(steps[name]).mockResolvedValue(refusal as never);
    expect(await saveNewProfile(account, { ...profile, isPregnant: 'yes' })).toBe(refusal);
    expect(calls().at(-1)).toBe(name);
    expect(dispatch).not.toHaveBeenCalled();
  },
);
