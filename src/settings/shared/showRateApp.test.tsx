/*
 * Checks when the rating sheet appears and where its answers lead. A stored number limits the
 * prompts for members, and a stored state ends the question that is put to anybody. A good face
 * leads on to the store's review, a poor one to a form that is sent to the service. Store review,
 * links and network are replaced, so the tests that need them set their answers before they open
 * the sheet.
 */
import { act } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { keyValue } from '#/platform/storage/keyValue';
import { storeReview } from '#/platform/vendors/storeReview';
import { pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showNewRateApp, showRateApp } from './showRateApp';

jest.mock('#/platform/vendors/storeReview', () => ({
  storeReview: { isAvailable: jest.fn(), request: jest.fn() },
}));

const props = { loggedUser: { userId: 7 } };
/**
 * The thanks are a modal kept in the store, apart from the action sheet, so the two are checked
 * separately.
 */
const isThanked = () => Boolean(store.getState().general.modalView);

// An ordinary prompt uses up one, from '2' to '1'. At '0' the sheet stays away and close is
// called, unless enforce shows it and leaves the number alone.
test.each([
  { stored: '2', enforce: false, isShown: true, left: '1' },
  { stored: '0', enforce: false, isShown: false, left: '0' },
  { stored: '0', enforce: true, isShown: true, left: '0' },
])('with $stored prompts left and enforce $enforce', async ({ stored, enforce, isShown, left }) => {
  const close = jest.fn();
  await keyValue.set('rateShow', stored);
  await show();
  await act(() => showRateApp({ enforce, props, close }));
  expect([QVActionSheet.isShowing(), close.mock.calls.length, await keyValue.get('rateShow')]).toEqual([
    isShown,
    isShown ? 0 : 1,
    left,
  ]);
});

test('the second "later" ends the prompts', async () => {
  await show();
  for (const state of ['RemindMe', 'Finished']) {
    await act(() => showNewRateApp());
    await press('Remind me later');
    expect(await keyValue.get('newRateAppState')).toBe(state);
  }
  await act(() => showNewRateApp());
  expect(QVActionSheet.isShowing()).toBe(false);
});

// pages counts openings of the store's page: one when the review request fails, none when it works
// or when reviews are not available at all.
test.each([
  { isMember: true, isAvailable: true, works: true, pages: 0 },
  { isMember: false, isAvailable: true, works: false, pages: 1 },
  { isMember: true, isAvailable: false, works: false, pages: 0 },
])('a good face leads to the store: %j', async ({ isMember, isAvailable, works, pages }) => {
  jest.mocked(storeReview.isAvailable).mockResolvedValue(isAvailable);
  jest.mocked(storeReview.request).mockResolvedValue(works);
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  if (isMember) await signIn();
  await show();
  await act(() => showNewRateApp());
  await press('Good');
  await press('Add your rate');
  expect(openURL).toHaveBeenCalledTimes(pages);
  expect([isThanked(), await keyValue.get('newRateAppState')]).toEqual(
    isMember ? [false, null] : [true, 'Finished'],
  );
});

test('a poor face asks why, and thanks only once the service has the answer', async () => {
  network.answer('GET app-ratings/reasons', [{ reason_id: 4 }, { reason_id: 5 }]);
  network.answer('POST app-ratings', status(403, { message: 'Not now' }), {});
  await signIn();
  await show();
  await act(() => showRateApp({ enforce: true, props }));
  // Submitting without a reason sends no rating, which keeps both answers above for the submits
  // that follow.
  for (const name of ['low', 'btn_rateAppSubmit', 'btn_rateAppSubmit']) await press(name);
  expect(network.sent('GET app-ratings/reasons')).toEqual([]);

  await fill('rateAppReason', 'Slow');
  await press('btn_rateAppSubmit');
  expect([alertText(), isThanked(), QVActionSheet.isShowing()]).toEqual(['Not now', false, true]);

  act(() => QVAlert.hide());
  await pass(1000);
  await press('btn_rateAppSubmit');
  // Index 1 is the second attempt, after the 403. The low face scores 2, and of the listed reasons
  // 4 and 5 only 4 is sent.
  expect(network.sent('POST app-ratings')[1]).toEqual({
    member_id: 7,
    score: 2,
    other_reason_text: 'Slow',
    reason_ids: [4],
  });
  expect([isThanked(), QVActionSheet.isShowing()]).toEqual([true, false]);
});
