/*
 * Checks the reset of a password against a simulated network: which requests go out, with which
 * token and body, and what the caller gets back. A second group of cases covers the comparison of
 * the typed number with that of the account found.
 */
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { tokenPair } from '#/testing/app';
import { network, status } from '#/testing/network';
import { isOfAnother } from './checkProof';
import { resetPassword } from './resetPassword';

const jwt = tokenPair();
const proven = { jwt, member: { id: 7, mobile: '962790000001' } };
const READ = 'GET members/current-info';
const SAVE = 'PUT members/7';

test('both requests go out as the proven account, at every try', async () => {
  const refusal = [{ message: 'Too weak' }];
  network.answer(READ, { member_id: 7, name: 'Sara' });
  // The answers are used in turn: the first save is refused with 422 and the second succeeds.
  network.answer(SAVE, status(422, refusal), {});

  expect(await resetPassword(proven, 'weak12')).toMatchObject({ failure: { code: 422, data: refusal } });

  const member = { member_id: 7, name: 'Sara', userId: 7, msisdn: '962790000001' };
  expect(await resetPassword(proven, 'strong12')).toEqual({ member });
  expect(network.sent(SAVE)).toEqual([{ password: 'weak12' }, { password: 'strong12' }]);
  const bearers = network.requests.map(({ headers }) => headers.Authorization);
  // Two tries with one read and one save each make four requests. Each must carry the token, which
  // shows that it is set anew before every request.
  expect(bearers).toEqual(Array(4).fill(`Bearer ${jwt.accessToken}`));
});

// Even a 200 counts as a failure when the answer holds no member id. The list of operations proves
// that the save never went out.
test.each([
  [500, { message: 'Down' }, 'Down'],
  [200, {}, t('wrongAlert')],
  [200, { message: 'Blocked' }, 'Blocked'],
])('%i %j has no member, so no password is sent anywhere', async (code, body, message) => {
  network.answer(READ, status(code, body));
  const outcome = await resetPassword(proven, 'strong12');
  expect('failure' in outcome && getErrorMsg(outcome.failure)).toBe(message);
  expect(network.operations()).toEqual([READ]);
});

// For "0790000001" the leading zero is dropped, and 962790000001 ends with 790000001, so it is the
// same owner. It does not end with 966790000001, so that one is refused. Without a number there is
// nothing to compare.
test.each([
  ['962 790000001', '962790000001', false],
  ['962 790000001', '0790000001', false],
  ['962 790000001', undefined, false],
  ['962 790000001', '966790000001', true],
])('whoever typed %s, and was taken for the owner of %s, is refused: %s', (typed, mobile, expected) => {
  expect(isOfAnother({ jwt, member: { mobile } }, typed)).toBe(expected);
});
