// Runs before every test file.
import { closeNetwork, appendFakeFile as mockAppend, fakeFetch as mockFetch } from './network';
import { realtime } from './realtime';

jest.mock('#/platform/http', () => ({
  ...jest.requireActual('#/platform/http'),
  httpFetch: mockFetch,
  appendFile: mockAppend,
}));

afterEach(async () => {
  // A request that is about to leave belongs to this test, not to the next.
  await turn();
  closeNetwork();
});
afterEach(realtime.reset);
