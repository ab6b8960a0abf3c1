import { configureStore } from '@reduxjs/toolkit';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { updateModalView } from '#/core/store/actions';
import { rootReducer } from '#/core/store/reducer';
import { QVRoot } from './QVRoot';

const mockText = (text: string) => <Text>{text}</Text>;
jest.mock('#/shell/navigation/QVNavigation', () => ({ QVNavigation: () => mockText('The screens') }));
jest.mock('#/shell/start/QVApiStartUp', () => ({ QVApiStartUp: () => null }));
jest.mock('#/shell/notifications/QVNotificationManager', () => ({ QVNotificationManager: () => null }));
jest.mock('#/shell/links/useOpenedLinks', () => ({ useOpenedLinks: () => {} }));

test('a view over the whole screen keeps screen readers from what it covers', async () => {
  // The state holds views, which the checks of a test store would go through.
  const store = configureStore({
    reducer: rootReducer,
    middleware: (standard) => standard({ serializableCheck: false, immutableCheck: false }),
  });
  render(
    <Provider store={store}>
      <QVRoot showOpenAuth />
    </Provider>,
  );
  expect(await screen.findByText('The screens')).toBeVisible();
  act(() => void store.dispatch(updateModalView(mockText('Update the app'))));
  expect(screen.getByText('Update the app')).toBeVisible();
  expect(screen.queryByText('The screens')).toBeNull();
  act(() => void store.dispatch(updateModalView(null)));
  expect(screen.getByText('The screens')).toBeVisible();
});
