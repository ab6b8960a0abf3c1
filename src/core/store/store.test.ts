import { analytics } from '#/platform/analytics';
import { crashReports } from '#/platform/crashReports';
import { engagement } from '#/platform/engagement';
import { storage } from '#/platform/fastStore';
import { randomBytes } from '#/platform/random';

jest.mock('#/core/navigation', () => ({ navigate: jest.fn(), navigationReset: jest.fn() }));

test('x', async () => {
  await analytics.logEvent('a', {});
  await crashReports.log('a');
  await engagement.recordEvent('a', {});
  storage.set('a', 'b');
  expect(storage.getString('a')).toBe('b');
  console.log(
    randomBytes(4),
    typeof TextDecoder,
    new TextDecoder().decode(new Uint8Array([65])),
    typeof btoa,
  );
  const { initReduxStore } = require('./store');
  const { store, persistor } = initReduxStore();
  await persistor.restored;
  console.log(store.getState());
});
