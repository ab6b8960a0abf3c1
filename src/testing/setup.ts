// Runs before every test file.
import { closeNetwork, fakeFetch as mockFetch } from './network';

jest.mock('#/platform/http', () => ({ ...jest.requireActual('#/platform/http'), httpFetch: mockFetch }));

afterEach(closeNetwork);
