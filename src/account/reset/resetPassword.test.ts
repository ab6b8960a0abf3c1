import { getMemberInfo, updateMemberInfo } from '#/core/endpoints';
import { saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { resetPassword } from './resetPassword';

jest.mock('#/core/endpoints', () => ({ getMemberInfo: jest.fn(), updateMemberInfo: jest.fn() }));
jest.mock('#/core/session/tokens', () => ({ saveJWT: jest.fn() }));

const jwt = { accessToken: 'access', refreshToken: 'refresh' };
const proven = { jwt, member: { id: 7, mobile: '962790000001' } };
const tokens: unknown[] = [];

/** Each request takes the token and leaves none. */
const answering = (response: object) => async () => {
  tokens.push(Constants.oneTimeToken);
  Constants.oneTimeToken = undefined;
  return response;
};

const read = { code: 200, data: { member_id: 7, name: 'Sara' } };
const refused = { code: 422, data: [{ message: 'Too weak' }] };

test('both requests go out as the proven account, at every try', async () => {
  jest.mocked(getMemberInfo).mockImplementation(answering(read));
  jest.mocked(updateMemberInfo).mockImplementationOnce(answering(refused));
  jest.mocked(updateMemberInfo).mockImplementationOnce(answering({ code: 200 }));

  expect(await resetPassword(proven, 'weak12')).toEqual({ failure: refused });
  expect(saveJWT).not.toHaveBeenCalled();

  const member = { member_id: 7, name: 'Sara', userId: 7, msisdn: '962790000001' };
  expect(await resetPassword(proven, 'strong12')).toEqual({ member });
  expect(updateMemberInfo).toHaveBeenLastCalledWith({ password: 'strong12' }, 7);
  expect(tokens).toEqual(['access', 'access', 'access', 'access']);
  expect(saveJWT).toHaveBeenCalledWith(jwt);
});

test.each([
  [{ code: 500, message: 'Down' }, 'Down'],
  [{ code: 200, data: {} }, 'wrongAlert'],
  [{ code: 200, data: { message: 'Blocked' } }, 'Blocked'],
])('%j has no member, so no password is sent anywhere', async (response, message) => {
  jest.mocked(getMemberInfo).mockResolvedValue(response as never);
  expect(await resetPassword(proven, 'strong12')).toMatchObject({ failure: { message } });
  expect(updateMemberInfo).not.toHaveBeenCalled();
});
