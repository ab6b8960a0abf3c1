import { screen } from '@testing-library/react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { t } from '#/core/text/translate';
import { type TrackingStatus, trackingPermission } from '#/platform/vendors/trackingPermission';
import { pass, tracked } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { QVTrackingPermissionPopup } from './QVTrackingPermissionPopup';

jest.mock('#/platform/vendors/trackingPermission', () => ({
  trackingPermission: { status: jest.fn(), request: jest.fn() },
}));

/** Shows the explanation where it is due, and answers the phone's question with `answer`. */
async function start(before: TrackingStatus, answer: TrackingStatus = before) {
  jest.mocked(trackingPermission.status).mockResolvedValue(before);
  jest.mocked(trackingPermission.request).mockImplementation(async () => {
    jest.mocked(trackingPermission.status).mockResolvedValue(answer);
  });
  await show(<QVTrackingPermissionPopup />);
  const isExplained = screen.queryByText(t('continue')) !== null;
  if (isExplained) await press(t('continue'));
  await pass(2000);
  screen.unmount();
  return isExplained;
}

beforeEach(() => {
  const deepLink = encodeURIComponent('https://go.example.com/app?campaign=spring');
  QVBridge.getInitialLink = jest.fn((tell) => tell(`https://store.example.com/?deep_link_id=${deepLink}`));
});

test('explains once, and follows the install link of who allows it', async () => {
  expect(await start('not-determined', 'authorized')).toBe(true);
  expect(tracked('Campaign Tracked')).toMatchObject([{ campaign: 'spring' }]);
  expect(await start('denied')).toBe(false);
});

test('leaves the install link alone when tracking is refused or was settled before', async () => {
  expect(await start('not-determined', 'denied')).toBe(true);
  expect(await start('authorized')).toBe(false);
  expect(QVBridge.getInitialLink).not.toHaveBeenCalled();
});
