// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { act } from '@testing-library/react-native';

import { biometrics } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { handleOpenURL } from '#/shell/links/handleOpenURL';
import { handleNotification } from '#/shell/notifications/handleNotification';
import { QVRoot } from '#/shell/root/QVRoot';
import { openScreens, pass, startWith } from '#/testing/app';
import { network } from '#/testing/network';
import { show } from '#/testing/screen';
import { canRoute } from './canRoute';
import { featureRoutes, shellViews } from './featureRoutes';
import { laterViews } from './laterViews';
import { hasFeatureRoutes, routes } from './routes';

jest.mock('#/platform/vendors/push', () => {
  const listen = () => () => {};
  return {
    push: { initial: async () => null, subscribe() {}, register: listen, onMessage: listen, onTap: listen },
  };
});

jest.mock('#/platform/views/videoView', () => ({ VideoView: () => null }));

const shellRoutes = routes.get();
const bringRoutes = () =>
  act(async () => {
    routes.set({ ...shellRoutes, ...featureRoutes, QVAuthLandingPage: () => () => null });
    laterViews.set({ Service: shellViews.Service });
    hasFeatureRoutes.set(true);
  });

beforeEach(() => {
  network.answer('GET banners', []);
  canRoute.set('nothing');
  routes.set(shellRoutes);
  hasFeatureRoutes.set(false);
});

describe.each([
  ['a link', () => handleOpenURL({ url: 'qelvoraUser://?deepLinkTarget=QVPHRFamilyList' })],
  ['a message', () => handleNotification({ redirect_to: 'addNewChild' })],
])('%s at the start', (_, arrive) => {
  test('waits for screens that come late', async () => {
    arrive();
    await show(<QVRoot showOpenAuth />);
    await pass(10_000);
    await bringRoutes();
    await pass();
    expect(openScreens()).toMatchObject([{ name: 'QVAuthLandingPage' }]);
  });

  test('waits for the lock', async () => {
    let recognise = (_result: 'passed') => {};
    jest.spyOn(biometrics, 'sensor').mockResolvedValue('face');
    jest.spyOn(biometrics, 'check').mockReturnValue(new Promise((resolve) => (recognise = resolve)));
    await keyValue.set('bioAuthSettings', '{"seen":true,"active":true}');
    await bringRoutes();
    arrive();
    await show(<QVRoot showOpenAuth />);
    await pass(10_000);
    expect(openScreens()).toEqual([]);
    await act(async () => recognise('passed'));
    await pass();
    expect(openScreens()).toMatchObject([{ name: 'QVAuthLandingPage' }]);
  });
});

test('an unfinished consultation goes on once its screens exist, also under the lock', async () => {
  jest.spyOn(biometrics, 'sensor').mockResolvedValue('face');
  jest.spyOn(biometrics, 'check').mockResolvedValue('dismissed');
  await keyValue.set('bioAuthSettings', '{"seen":true,"active":true}');
  startWith({ consultation: { medium: 'Chat', questionBody: 'I have a headache' } });
  await show(<QVRoot showOpenAuth />);
  await pass(10_000);
  await bringRoutes();
  await pass();
  expect(openScreens()).toMatchObject([{ name: 'QVAuthLandingPage' }]);
});
