import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { QVBridge } from '#/bridge/QVBridge';
import { extractInstallURL } from '#/core/analytics';
import { bootstrap } from '#/core/theme/theme';
import { keyValue } from '#/platform/keyValue';
import { type TrackingStatus, trackingPermission } from '#/platform/trackingPermission';
import { QVTrackingPermissionPopup } from './QVTrackingPermissionPopup';

jest.mock('#/core/analytics', () => ({ extractInstallURL: jest.fn() }));
jest.mock('#/platform/trackingPermission', () => ({
  trackingPermission: { status: jest.fn(), request: jest.fn() },
}));

/** Shows the explanation where it is due, and answers the phone's question with `answer`. */
async function start(before: TrackingStatus, answer: TrackingStatus = before) {
  jest.mocked(trackingPermission.status).mockResolvedValue(before);
  jest.mocked(trackingPermission.request).mockImplementation(async () => {
    jest.mocked(trackingPermission.status).mockResolvedValue(answer);
  });
  jest.useFakeTimers();
  const { unmount } = render(<QVTrackingPermissionPopup />);
  await act(() => jest.advanceTimersByTimeAsync(0));
  const button = screen.queryByTestId('btn_continue');
  if (button) fireEvent.press(button);
  await act(() => jest.advanceTimersByTimeAsync(2000));
  unmount();
  jest.useRealTimers();
  return button !== null;
}

beforeAll(bootstrap);
beforeEach(async () => {
  await keyValue.remove('permissionAsked');
  await keyValue.remove('initialLink');
  const deepLink = encodeURIComponent('https://go.example.com/app?campaign=spring');
  QVBridge.getInitialLink = jest.fn((tell) => tell(`https://store.example.com/?deep_link_id=${deepLink}`));
});

test('explains once, and follows the install link of who allows it', async () => {
  expect(await start('not-determined', 'authorized')).toBe(true);
  expect(extractInstallURL).toHaveBeenCalledWith('https://go.example.com/app?campaign=spring');
  expect(await start('denied')).toBe(false);
});

test('leaves the install link alone when tracking is refused or was settled before', async () => {
  expect(await start('not-determined', 'denied')).toBe(true);
  expect(await start('authorized')).toBe(false);
  expect(QVBridge.getInitialLink).not.toHaveBeenCalled();
});
