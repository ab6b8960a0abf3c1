import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { QVThanksPage } from './QVThanksPage';

jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));

test('a choice gets the navigation, and without a note there is none', () => {
  const navigation = { setOptions: jest.fn() };
  const onPress = jest.fn();
  const params = {
    info: { title: 'Sent', subTitle: 'A doctor answers soon', actionsLbl: '' },
    actions: [{ label: 'Main menu', onPress, secondary: true }],
  };
  const props = { navigation, route: { key: '', name: '', params } };
  render(<QVThanksPage {...(props as unknown as ComponentProps<typeof QVThanksPage>)} />);
  fireEvent.press(screen.getByRole('button', { name: 'Main menu' }));
  expect(onPress).toHaveBeenCalledWith(navigation);
  expect(screen.getAllByText(/./).map((text) => text.props.children)).toEqual([
    'Sent',
    'A doctor answers soon',
    'Main menu',
  ]);
});
