import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { Constants } from '#/core/settings/constants';
import { updatePopupView } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { bootstrap } from '#/core/theme/theme';
import { WindowHost } from '#/ui/overlays/OwnWindow';
import { QVPopupManger } from './QVPopupManger';

test('an added child is shown until the mother goes to its pages or back', () => {
  jest.useFakeTimers();
  bootstrap();
  const { store } = initReduxStore();
  Constants.store = store;
  const phr = { first_name: 'Lana', gender: 'female' };
  store.dispatch(updatePopupView({ key: 'childAdded', props: { phr } }));
  render(
    <Provider store={store}>
      <QVPopupManger />
      <WindowHost />
    </Provider>,
  );
  expect(screen.getByText('added_X1 Lana added_X2')).toBeTruthy();
  expect(screen.getByTestId('ic_girl_new')).toBeTruthy();

  fireEvent.press(screen.getByText('congratulationBtnText'));
  expect(store.getState().general.childPage).toEqual({ payload: true });
  expect(store.getState().popup.popupView.key).toBeNull();
  expect(screen.queryByText('added_X1 Lana added_X2')).toBeNull();
});
