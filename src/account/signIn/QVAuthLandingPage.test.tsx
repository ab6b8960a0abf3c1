import { act } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';
import { QVAuthLandingPage } from './QVAuthLandingPage';

const joinGroup = () => {};
const openFamily = () => {};

test.each([
  { who: 'Who gives the sign-in up', left: null },
  { who: 'A member', isMember: true, left: joinGroup },
  { who: 'A guest who has asked for something else since', since: openFamily, left: openFamily },
])('$who leaves with the right step waiting', async ({ isMember, since, left }) => {
  Constants.postLoginAction = joinGroup;
  await showScreen(QVAuthLandingPage, undefined);
  if (isMember) await act(() => signIn({ userId: 7 }));
  if (since) Constants.postLoginAction = since;
  await press(t('back'));
  expect(Constants.postLoginAction).toBe(left);
});
