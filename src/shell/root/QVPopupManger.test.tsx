import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { updatePopupView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, pass, store } from '#/testing/app';
import { alertText, press, show } from '#/testing/screen';
import { QVPopupManger } from './QVPopupManger';

const shownKey = () => store.getState().popup.popupView.key;

test('an added child is shown until the mother goes to its pages or back', async () => {
  const phr = { first_name: 'Lana', gender: 'female' };
  store.dispatch(updatePopupView({ key: 'childAdded', props: { phr } }));
  await show(<QVPopupManger />);
  expect(screen.getByText(/Lana/)).toBeTruthy();
  expect(screen.getByTestId('ic_girl_new')).toBeTruthy();

  await press(t('congratulationBtnText'));
  expect(store.getState().general.childPage).toEqual({ payload: true });
  expect([shownKey(), screen.queryByText(/Lana/)]).toEqual([null, null]);
});

test('the banner that an earlier version has left leads to the plans, once', async () => {
  Constants.COUNTRY_CODE = 'JO';
  store.dispatch(updatePopupView({ key: 'subscriptionBanner' }));
  await show(<QVPopupManger />);
  await press('Talk to a doctor now');
  expect([openScreens().at(-1)?.name, shownKey()]).toEqual(['QVSubscriptionOverview', null]);
});

test('a popup that this version does not know shows nothing', async () => {
  store.dispatch(updatePopupView({ key: 'other' as never }));
  await show(<QVPopupManger />);
  await pass();
  expect(screen.queryByRole('button')).toBeNull();
  expect(alertText()).toBeUndefined();
});
