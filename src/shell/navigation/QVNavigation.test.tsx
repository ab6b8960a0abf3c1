import { act, render, screen } from '@testing-library/react-native';
import { bootstrapLogs } from '#/core/logger';
import {
  getPreStackPage,
  isHalfFilled,
  navigate,
  navigationNavigate,
  navigationReset,
  noteTyping,
  selectTab,
  stackRoutes,
} from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { postConsultation } from '#/core/store/actions';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { speak, store } from '#/testing/app';
import { Hosts } from '#/testing/screen';
import { QVNavigation } from './QVNavigation';
import { routes } from './routes';

const Blank = () => null;
const blanks = ['QVProfileVC', 'QVSubscriptionOverview', 'QVPostDetails', 'QVNewChat', 'QVVoIPPage'];
routes.set({ ...routes.get(), ...Object.fromEntries(blanks.map((name) => [name, () => Blank])) });

type Route = { name: string; params?: object; state?: { index: number; routes: Route[] } };

/** The stack from the bottom up, the tabs by the selected one. */
function shown(): (string | object)[] {
  return (stackRoutes() as Route[]).flatMap(({ name, params, state }) => {
    const tab = state?.routes[state.index];
    const shownRoute = tab ?? { name, params };
    const hasParams = Object.keys(shownRoute.params ?? {}).length > 0;
    return hasParams ? [shownRoute.name, shownRoute.params as object] : [shownRoute.name];
  });
}

function start({ pregnancy = false } = {}) {
  if (pregnancy) speak('ar', 'pregnancy');
  render(<QVNavigation />, { wrapper: Hosts });
}

const rating = { isRatingApp: true };

test.each`
  edition        | tab                    | routes                                                                           | stack
  ${'main'}      | ${'CallDoctorTab'}     | ${undefined}                                                                     | ${['QVCallDoctorTab']}
  ${'main'}      | ${'moreTab'}           | ${[{ name: 'QVProfileVC', params: rating }, { name: 'QVSubscriptionOverview' }]} | ${['QVMenuTab', rating, 'QVSubscriptionOverview']}
  ${'main'}      | ${'CallDoctorTab'}     | ${[{ name: 'HomePage' }, { name: 'QVNewChat' }, { name: 'QVVoIPPage' }]}         | ${['QVCallDoctorTab', 'QVNewChat', 'QVVoIPPage']}
  ${'main'}      | ${'ContentTab'}        | ${[]}                                                                            | ${['QVCallDoctorTab']}
  ${'pregnancy'} | ${'pregnancyLife'}     | ${[{ name: 'QVPregnancyDetails' }]}                                              | ${['QVPregnancyLifeTab']}
  ${'pregnancy'} | ${'QVPregnancyPISTAB'} | ${[{ name: 'QVPregnancyPIS' }, { name: 'QVPostDetails' }]}                       | ${['QVPregnancyPISTAB', 'QVPostDetails']}
  ${'pregnancy'} | ${'moreTab'}           | ${[{ name: 'QVProfileVC' }]}                                                     | ${['QVMenuTab', 'QVProfileVC']}
`('a reset to $tab in the $edition edition shows $stack', ({ edition, tab, routes, stack }) => {
  start({ pregnancy: edition === 'pregnancy' });
  act(() => navigate('QVPostDetails', { post_id: 3 }));
  act(() => navigationReset(tab, { index: 1, routes }));
  expect(shown()).toEqual(stack);
});

test('what a message names opens above its tab, and above a form that may be half filled in', () => {
  start();
  act(() => navigationNavigate('QVMenuTab', { name: 'QVPostDetails', params: { post_id: 3 } }));
  expect(shown()).toEqual(['QVMenuTab', 'QVPostDetails', { post_id: 3 }]);
  act(() => navigationNavigate('QVContentTab', { name: 'QVNewChat' }));
  const form = ['QVMenuTab', 'QVPostDetails', { post_id: 3 }, 'QVNewChat'];
  expect(shown()).toEqual(form);
  for (const post_id of [4, 5]) {
    act(() => navigationNavigate('QVCallDoctorTab', { name: 'QVPostDetails', params: { post_id } }));
    expect(shown()).toEqual([...form, 'QVPostDetails', { post_id }]);
  }
  noteTyping();
  act(() => navigationNavigate('QVCallDoctorTab', { name: 'QVPostDetails', params: { post_id: 6 } }));
  const typed = [...form, 'QVPostDetails', { post_id: 5 }];
  expect(shown()).toEqual([...typed, 'QVPostDetails', { post_id: 6 }]);
  expect(isHalfFilled()).toBe(true);
  act(() => navigationNavigate('QVMenuTab', { name: 'QVNewChat' }));
  expect(shown()).toEqual(['QVMenuTab', 'QVNewChat']);
  expect(isHalfFilled()).toBe(false);

  // The navigator reports a tab of the other edition, and stays where it is.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  act(() => selectTab('QVCallDoctorTab'));
  act(() => navigationNavigate('QVPregnancyToolsTab', { name: 'QVNewChat' }));
  expect(shown()).toEqual(['QVCallDoctorTab', 'QVNewChat']);
});

test('opening a screen that lies deeper in the stack goes back to it', () => {
  start();
  act(() => navigate('QVPostDetails', { post_id: 3 }));
  act(() => navigate('QVNewChat'));
  act(() => navigate('QVPostDetails', { post_id: 4 }));
  expect(shown()).toEqual(['QVCallDoctorTab', 'QVPostDetails', { post_id: 4 }]);
});

test('nothing happens before the navigator exists', () => {
  Constants.navigator = undefined;
  navigationReset('moreTab');
  navigationNavigate('QVMenuTab', { name: 'QVNewChat' });
  navigate('QVNewChat');
});

test.each([
  ['QVMyCart', 1],
  ['QVProductDetails', 2],
  ['HomePage', 4],
  ['QVNewChat', 3],
] as const)('to leave %s behind takes %i steps back', (name, count) => {
  const routes = ['HomePage', 'QVSearch', 'QVProductDetails', 'QVMyCart'].map((name) => ({ name }));
  expect(getPreStackPage({ getState: () => ({ routes }) }, name)).toBe(count);
});

test('each change of the screen is logged, without the secrets of its parameters', () => {
  Constants.ProductionMode = false;
  bootstrapLogs();
  start();
  Constants.logTrack = [];
  act(() =>
    navigate('QVNewChat', {
      page: 1,
      accessToken: 'SECRET',
      url: 'https://a.example/r/SECRET?token=SECRET',
    } as object),
  );
  act(() => navigationNavigate('QVMenuTab', { name: 'QVPostDetails', params: { post_id: 3 } }));

  const log = Constants.logTrack.filter(({ type }) => type === 'screen');
  expect(log.map(({ from, to }) => [from, to])).toEqual([
    ['HomePage', 'QVNewChat'],
    ['QVNewChat', 'QVPostDetails'],
  ]);
  expect(log[0]?.params).toMatchObject({ page: 1 });
  expect(JSON.stringify(log)).not.toContain('SECRET');
});

test('the waiting doctor floats over inner screens, not over the tabs', () => {
  const isShown = () =>
    screen.UNSAFE_queryAllByType(QVWaitingDoctorBanner).some(({ props }) => props.innerPages);
  start();
  act(() => void store.dispatch(postConsultation({ id: 5, reached: 'sent', chat: {} })));
  expect(isShown()).toBe(false);
  act(() => navigate('QVPostDetails', { post_id: 3 }));
  expect(isShown()).toBe(true);
  act(() => navigate('QVNewChat', { id: 5 }));
  expect(isShown()).toBe(false);
  act(() => navigationReset('CallDoctorTab'));
  expect(isShown()).toBe(false);
});
