// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { routeOptions } from '#/core/routeOptions';
import { Constants } from '#/core/settings/constants';
import { loadFeatureRoutes, routes } from './routes';
import { optionsOfRoute } from './screenOptions';

test('every screen that a feature lists has its options', async () => {
  await loadFeatureRoutes();
  expect(Object.keys(routeOptions)).toEqual(expect.arrayContaining(Object.keys(routes.get())));
});

test('a title follows the edition', () => {
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('flowOverView_family_members');
  Constants.forcePregnancy = true;
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('profile_list_my_children');
  Constants.forcePregnancy = false;
});
