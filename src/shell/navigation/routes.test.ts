// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { routeOptions } from '#/core/routeOptions';
import { Constants } from '#/core/settings/constants';
import { loadFeatureRoutes, routes } from './routes';
import { optionsOfRoute } from './screenOptions';

test('every route has its screen', async () => {
  await loadFeatureRoutes();
  expect(Object.keys(routes.get()).sort()).toEqual(Object.keys(routeOptions).sort());
});

test('a title follows the edition', () => {
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('flowOverView_family_members');
  Constants.forcePregnancy = true;
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('profile_list_my_children');
  Constants.forcePregnancy = false;
});
