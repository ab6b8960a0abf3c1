import { Constants } from '#/core/constants';
import { routeOptions } from './routeOptions';
import { routes } from './routes';
import { optionsOfRoute } from './screenOptions';
import { mainTabs, pregnancyTabs } from './tabs';

jest.mock('#/platform/badge', () => ({ setBadge: jest.fn() }));

test('every screen that a feature lists is one of the table, and loads', () => {
  expect(Object.keys(routeOptions)).toHaveLength(191);
  for (const [name, load] of Object.entries(routes)) {
    expect(routeOptions).toHaveProperty(name);
    expect([name, typeof load()]).toEqual([name, 'function']);
  }
  const tabs = [...mainTabs(true), ...mainTabs(false), ...pregnancyTabs(true), ...pregnancyTabs(false)];
  for (const { name, screen } of tabs) expect([name, typeof screen()]).toEqual([name, 'function']);
});

test('a title follows the edition', () => {
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('flowOverView_family_members');
  Constants.forcePregnancy = true;
  expect(optionsOfRoute('QVPHRFamilyList').title).toBe('profile_list_my_children');
  Constants.forcePregnancy = false;
});
