import { QVVoIPPage } from './QVVoIPPage';

export const callRoutes = { QVVoIPPage: () => QVVoIPPage };
