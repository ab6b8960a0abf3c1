// Runs before every test file.
import { setImmediate as turn } from 'node:timers/promises';

import { closeNetwork, fakeFetch as mockFetch, keepFile as mockKeepFile } from './network';
import { realtime } from './realtime';

jest.mock('#/platform/network/http', () => {
  const real = jest.requireActual<typeof import('#/platform/network/http')>('#/platform/network/http');
  const appendFile: typeof real.appendFile = (form, key, file) => {
    mockKeepFile(form, key, file);
    return real.appendFile(form, key, file);
  };
  return { ...real, appendFile, httpFetch: mockFetch };
});

jest.mock('#/platform/network/realtime', () => require('./realtime'));
jest.mock('#/platform/cipher', () => require('./cipher'));

// Said after a while, by when a test may be over.
jest.mock('#/platform/views/screenReader', () => ({
  ...jest.requireActual('#/platform/views/screenReader'),
  say: jest.fn(),
}));

afterEach(async () => {
  // A request that is about to leave belongs to this test, not to the next.
  await turn();
  closeNetwork();
});
afterEach(realtime.reset);
