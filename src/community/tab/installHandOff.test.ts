/*
 * Plays an arriving install link against scripted answers, with a mock in place of the function
 * that opens the target. Taking the link signs the guest in and stores the target, and a later
 * call of `routeWaitingHandOff` opens it. The cases check that this happens once, and not after a
 * refusal, for another campaign or for a signed-in member.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { HAND_OFF_CAMPAIGN } from '#/core/links/handOff';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { signIn, store, tokenPair } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { routeWaitingHandOff, takeInstallHandOff } from './installHandOff';

const READ = 'GET members/current-info';
const RECORD = { phr_id: '12', redirectTo: 'moreTab' };

const opened = jest.fn();
beforeEach(() => {
  // `mockClear` returns the mock itself, so this line both empties its calls and installs it.
  upward.openLinkedRecord = opened.mockClear();
});

function arrive(campaign = HAND_OFF_CAMPAIGN): Promise<void> {
  // Decodes to the token `secret` and the two fields of `RECORD`.
  Constants.adjustData = { campaign, creative: 'accessTokenX.XsecretY.Yphr_idX.X12Y.YredirectToX.XmoreTab' };
  return takeInstallHandOff(Constants.navigator as unknown as Navigation);
}

test('a guest is signed in by the token, which is never stored, and the next start opens the target once', async () => {
  network.answer(READ, { member_id: 7, name: 'Amal', jwt: tokenPair() }, { member_id: 7 });
  await show();
  await arrive();
  expect(alertText()).toContain('Continue as Amal?');
  expect(store.getState().loggedUser).toBeNull();
  await press('Yes');

  // The token serves only to read the member.
  expect(network.requests[0]?.headers.Authorization).toContain('secret');
  expect(store.getState().loggedUser).toMatchObject({ member_id: 7 });
  const stored = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  expect(JSON.stringify([stored, Constants.adjustData])).not.toContain('secret');
  expect(opened).not.toHaveBeenCalled();

  // The first call removes the stored target and opens it, the second finds nothing stored, and
  // the repeated link is stopped by the mark that the first opening left.
  await routeWaitingHandOff();
  await routeWaitingHandOff();
  await arrive();
  expect(opened.mock.calls).toEqual([[RECORD]]);
});

test('a refused token leaves nothing for a later sign-in to open', async () => {
  network.answer(READ, status(401, { message: 'No' }));
  await arrive();
  // Imitates a later successful sign-in. The target is stored only once a member has been read, so
  // after the 401 nothing waits.
  await keyValue.set('autoLoginFromRedirect', 'Done');
  await routeWaitingHandOff();

  expect(store.getState().loggedUser).toBeNull();
  expect(opened).not.toHaveBeenCalled();
});

test('another campaign signs nobody in, and a signed-in member is not replaced', async () => {
  await arrive('spring');
  await signIn();
  await arrive();
  // Both arrivals end before the member is read, so neither uses up its token.
  expect(network.requests).toEqual([]);
  expect(opened).not.toHaveBeenCalled();
});
