/*
 * These tests drive the Apple and Facebook logins with the vendor modules mocked, so a vendor's
 * answer is whatever a test queues for it. What follows from that answer is observed from outside:
 * the stored value, the calls on the navigation stub, the recorded requests and the text of the
 * alert. The Apple test is one story in three sign-ins, in which the second depends on what the
 * first has stored.
 */
import { act } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { appleSignIn } from '#/platform/signIn/appleSignIn';
import { facebookSignIn } from '#/platform/signIn/facebookSignIn';
import { keyValue } from '#/platform/storage/keyValue';
import { network, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { appleLogin, facebookLogin } from './socialLogin';

jest.mock('#/platform/signIn/appleSignIn', () => ({ appleSignIn: jest.fn() }));
jest.mock('#/platform/signIn/facebookSignIn', () => ({ facebookSignIn: jest.fn() }));
jest.mock('#/platform/signIn/googleSignIn', () => ({ googleSignIn: jest.fn() }));

const navigation = { navigate: jest.fn(), getState: () => ({ routes: [] }), dispatch() {} };
const context = { startLoading: jest.fn(), stopLoading: jest.fn(), navigation };
const account = {
  id: 'a1',
  token: 'first',
  email: 'sara@example.com',
  firstName: 'Sara',
  lastName: 'Haddad',
};

test('Apple names its user once; later sign-ins use that with the new token', async () => {
  // The service does not know the account, so all that is known of it goes to the screen that makes one.
  network.answer('POST members/login', status(422));
  // Queued for one call, so the next sign-in has to bring an answer of its own.
  jest.mocked(appleSignIn).mockResolvedValueOnce(account);
  await appleLogin(context);
  // What is stored outlives the sign-in, and the token must not be in it.
  expect(await keyValue.get('appleLogin')).not.toContain('first');

  // Same id, new token, empty names: the expected call below therefore mixes 'second' from this
  // answer with Sara's names from storage.
  jest
    .mocked(appleSignIn)
    .mockResolvedValueOnce({ id: 'a1', token: 'second', email: '', firstName: '', lastName: '' });
  await appleLogin(context);
  expect(navigation.navigate).toHaveBeenLastCalledWith(
    'QVAccountSureVC',
    expect.objectContaining({
      accessToken: 'second',
      email: 'sara@example.com',
      firstName: 'Sara',
      lastName: 'Haddad',
    }),
  );

  // An answer with an email of its own wins over the stored names, so nothing of Sara may reach
  // the screen here.
  const husband = { id: 'b1', token: 'his', email: 'omar@example.com', firstName: 'Omar', lastName: 'Saleh' };
  jest.mocked(appleSignIn).mockResolvedValueOnce(husband);
  await appleLogin(context);
  const { id: userId, token: accessToken, ...names } = husband;
  expect(navigation.navigate).toHaveBeenLastCalledWith(
    'QVAccountSureVC',
    expect.objectContaining({ userId, accessToken, ...names }),
  );
});

test('Facebook is asked again without a token, but not for ever', async () => {
  // Not limited to one call: every try gets an account without a token, and the loop has to end by
  // itself.
  jest.mocked(facebookSignIn).mockResolvedValue({ ...account, token: '' });
  await facebookLogin(context);
  expect(facebookSignIn).toHaveBeenCalledTimes(3);
  expect(context.stopLoading).toHaveBeenCalledTimes(3);
  // Without a token the login never gets as far as asking the service.
  expect(network.requests).toEqual([]);
});

test('who closes the window of Apple hears nothing, and who has no line that it failed', async () => {
  await show();
  jest.mocked(appleSignIn).mockResolvedValueOnce(null);
  await appleLogin(context);
  expect(alertText()).toBeUndefined();
  jest.mocked(appleSignIn).mockRejectedValueOnce(new Error('Ended'));
  // The alert changes what is mounted, so the call runs inside act before the text is read.
  await act(() => appleLogin(context));
  expect(alertText()).toBe(t('wrongAlert'));
});
