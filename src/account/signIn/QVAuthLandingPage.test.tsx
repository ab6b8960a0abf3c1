import { act } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { signIn } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';
import { QVAuthLandingPage } from './QVAuthLandingPage';

const joinGroup = () => {};
const openFamily = () => {};

test.each([
  { who: 'Who gives the sign-in up', left: null },
  { who: 'A member', isMember: true, left: joinGroup },
  { who: 'A guest who has pressed a message there and gives it up too', since: openFamily, left: null },
])('$who leaves with the right step waiting', async ({ isMember, since, left }) => {
  Constants.postLoginAction = joinGroup;
  await keyValue.set('subscriptionRedirect', 'a link');
  await showScreen(QVAuthLandingPage, undefined);
  if (isMember) await act(() => signIn({ userId: 7 }));
  if (since) Constants.postLoginAction = since;
  await press(t('back'));
  const isGivenUp = (await keyValue.get('subscriptionRedirect')) === null;
  expect([Constants.postLoginAction, isGivenUp]).toEqual([left, left === null]);
});
