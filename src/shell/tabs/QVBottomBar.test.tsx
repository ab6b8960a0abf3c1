import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { events } from '#/core/events';
import {
  addPregnancy,
  keepLoss,
  loginUser,
  updateNotificationCenterCount,
  updatePregnancyHomePage,
} from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { QVBottomBar } from './QVBottomBar';

const start = () =>
  show(
    <NavigationContainer>
      <QVBottomBar />
    </NavigationContainer>,
  );

const selectedTab = () => screen.getByRole('tab', { selected: true }).props.accessibilityLabel;
const pressTab = (key: string) => fireEvent.press(screen.getByRole('tab', { name: t(key) }));

test("a member's own tab asks a guest to sign in and stays shut until then", async () => {
  await start();
  pressTab('consultationsTab');
  expect(openScreens()).toEqual([{ name: 'QVAuthLandingPage' }]);
  expect(selectedTab()).toBe(t('tabBarHome'));

  act(() => void store.dispatch(loginUser({ userId: 1 })));
  await pass(1000);
  pressTab('consultationsTab');
  expect(selectedTab()).toBe(t('consultationsTab'));
});

test('the badge counts what is unseen', async () => {
  await start();
  act(() => void store.dispatch(updateNotificationCenterCount(3)));
  expect(screen.getByText('3')).toBeTruthy();
  act(() => void store.dispatch(updateNotificationCenterCount(0)));
  expect(screen.queryByText('0')).toBeNull();
});

test('any screen can open the card of the centre button, and another tab closes it', async () => {
  await start();
  const isOpen = () => screen.getByTestId('tabbar_call_doctor').props.accessibilityState.expanded;
  act(() => events.emit('showCallDocPopUp'));
  expect(isOpen()).toBe(true);
  pressTab('moreTab');
  expect([isOpen(), selectedTab()]).toEqual([false, t('moreTab')]);

  await press('tabbar_call_doctor');
  expect(isOpen()).toBe(true);
  await press('tabbar_call_doctor');
  expect([isOpen(), selectedTab()]).toEqual([false, t('moreTab')]);
});

test('in the pregnancy edition the first tab turns to the chosen child at once', async () => {
  speak('ar', 'pregnancy');
  await start();
  expect(selectedTab()).toBe(t('community'));
  act(() => void store.dispatch(updatePregnancyHomePage({ payload: true })));
  expect(screen.getAllByRole('tab')[0]?.props.accessibilityLabel).toBe(t('profile_list_my_children'));
});

test('its first tab is the home to a woman who has lost her child, until another pregnancy runs', async () => {
  speak('ar', 'pregnancy');
  await signIn({ gender: 'female' });
  store.dispatch(keepLoss(true));
  await start();
  const first = () => screen.getAllByRole('tab')[0]?.props.accessibilityLabel;
  expect(first()).toBe(t('tabBarHome'));
  act(() => void store.dispatch(addPregnancy({ id: 5 })));
  expect(first()).toBe(t('pregnancyTabbarJurney'));
});
