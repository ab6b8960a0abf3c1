import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { events } from '#/core/events';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { loginUser, updateNotificationCenterCount, updatePregnancyHomePage } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { bootstrap } from '#/core/theme/theme';
import { QVBottomBar } from './QVBottomBar';

jest.mock('#/core/session/session', () => ({ openAuthFlow: jest.fn() }));
jest.mock('./QVHome', () => ({ QVHome: () => null }));
jest.mock('./QVMenu', () => ({ QVMenu: () => null }));
jest.mock('./QVComingSoon', () => ({ QVComingSoon: () => null }));
jest.mock('#/shell/notifications/QVNotificationCenter', () => ({ QVNotificationCenter: () => null }));

function start() {
  bootstrap();
  const { store } = initReduxStore();
  render(
    <Provider store={store}>
      <NavigationContainer>
        <QVBottomBar />
      </NavigationContainer>
    </Provider>,
  );
  return store;
}

const selectedTab = () => screen.getByRole('tab', { selected: true }).props.accessibilityLabel;
const press = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

beforeEach(() => jest.useFakeTimers());

test("a member's own tab asks a guest to sign in and stays shut until then", () => {
  const store = start();
  press('consultationsTab');
  expect(openAuthFlow).toHaveBeenCalledWith();
  expect(selectedTab()).toBe('tabBarHome');

  act(() => void store.dispatch(loginUser({ userId: 1 })));
  press('consultationsTab');
  expect(selectedTab()).toBe('consultationsTab');
});

test('the badge counts what is unseen', () => {
  const store = start();
  act(() => void store.dispatch(updateNotificationCenterCount(3)));
  expect(screen.getByText('3')).toBeTruthy();
  act(() => void store.dispatch(updateNotificationCenterCount(0)));
  expect(screen.queryByText('0')).toBeNull();
});

test('any screen can open the card of the centre button, and another tab closes it', () => {
  start();
  const isOpen = () => screen.queryByText('consultationsOpenSoon') !== null;
  act(() => events.emit('showCallDocPopUp'));
  expect(isOpen()).toBe(true);
  press('moreTab');
  expect([isOpen(), selectedTab()]).toEqual([false, 'moreTab']);

  fireEvent.press(screen.getByTestId('tabbar_call_doctor'));
  expect(isOpen()).toBe(true);
  fireEvent.press(screen.getByTestId('tabbar_call_doctor'));
  expect([isOpen(), selectedTab()]).toEqual([false, 'moreTab']);
});

test('in the pregnancy edition the first tab turns to the chosen child at once', () => {
  Constants.forcePregnancy = true;
  const store = start();
  expect(selectedTab()).toBe('community');
  act(() => void store.dispatch(updatePregnancyHomePage({ payload: true })));
  expect(screen.getAllByRole('tab')[0]?.props.accessibilityLabel).toBe('profile_list_my_children');
  Constants.forcePregnancy = false;
});
