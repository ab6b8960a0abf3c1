import { screen } from '@testing-library/react-native';
import type { Navigation } from '#/core/routes';
import { openScreens } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';

import { QVThanksPage } from './QVThanksPage';

test('a choice gets the navigation, and without a note there is none', async () => {
  const onPress = (navigation: Navigation) => navigation.goBack();
  const params = {
    info: { title: 'Sent', subTitle: 'A doctor answers soon', actionsLbl: '' },
    actions: [{ label: 'Main menu', onPress, secondary: true }],
  };
  await showScreen(QVThanksPage, params);
  expect(screen.getAllByText(/./).map((text) => text.props.children)).toEqual([
    'Sent',
    'A doctor answers soon',
    'Main menu',
  ]);
  await press('Main menu');
  expect(openScreens()).toEqual([]);
});
