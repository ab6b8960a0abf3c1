// Runs before every test file.
import { closeNetwork, fakeFetch as mockFetch } from './network';
import { realtime } from './realtime';

jest.mock('#/platform/http', () => ({ ...jest.requireActual('#/platform/http'), httpFetch: mockFetch }));
jest.mock('#/platform/realtime', () => require('./realtime'));

afterEach(closeNetwork);
afterEach(realtime.reset);
