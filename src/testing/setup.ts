// Runs before every test file.
import { closeNetwork, appendFakeFile as mockAppend, fakeFetch as mockFetch } from './network';
import { realtime } from './realtime';

jest.mock('#/platform/http', () => ({
  ...jest.requireActual('#/platform/http'),
  httpFetch: mockFetch,
  appendFile: mockAppend,
}));

afterEach(closeNetwork);
afterEach(realtime.reset);
