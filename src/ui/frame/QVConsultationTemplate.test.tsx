/*
 * Opens the frame as a screen and leaves it in several ways, to see which of them run its back
 * action and which close the screen. Each result is a pair, calls of `backAction` and screens
 * still open: [1, 1] means the frame took the step over, [0, 0] that it let it through.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { goBack, navigate, popToTop } from '#/core/navigation';
import { device } from '#/platform/device';
import { openScreens } from '#/testing/app';
import { pressBack, showScreen } from '#/testing/screen';
import { QVConsultationTemplate } from './QVConsultationTemplate';

const backAction = jest.fn();
const Step = () => <QVConsultationTemplate backAction={backAction} />;

const swipe = () =>
  fireEvent(
    screen.UNSAFE_root.findAll(({ type }) => String(type) === 'RNSScreen').at(-1) as never,
    'nativeDismissCancelled',
    {
      nativeEvent: { dismissCount: 1 },
    },
  );

// The frame holds back a swipe on iOS only.
beforeEach(() => jest.replaceProperty(device, 'os', 'ios'));

test.each([
  ['the back key', pressBack, true],
  ['a swipe', swipe, true],
  ['the app’s own step back', () => act(goBack), false],
  ['its return to the tabs', () => act(popToTop), false],
])('%s', async (_, leave, isTheScreensMatter) => {
  await showScreen(Step);
  await leave();
  expect([backAction.mock.calls.length, openScreens().length]).toEqual(isTheScreensMatter ? [1, 1] : [0, 0]);
});

test('a frame under another screen leaves the back key to that one', async () => {
  await showScreen(Step);
  // The back key closes this upper screen, which leaves one open and `backAction` uncalled.
  act(() => navigate('QVPHRFamilyList'));
  await pressBack();
  expect([backAction.mock.calls.length, openScreens().length]).toEqual([0, 1]);
});
