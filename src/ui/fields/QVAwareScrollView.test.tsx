import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, View } from 'react-native';

import { QVAwareScrollView } from './QVAwareScrollView';

let mockKeyboard: (height: number) => void = () => {};
jest.mock('#/platform/views/keyboard', () => ({
  onKeyboardHeight(listener: typeof mockKeyboard) {
    mockKeyboard = listener;
    return () => {};
  },
}));

test('moves up by the height of an opening keyboard, and has room for it', () => {
  render(<QVAwareScrollView testID="view" />);
  const { scrollTo } = screen.UNSAFE_getByType(ScrollView).instance;
  const roomBelow = () =>
    screen.UNSAFE_queryAllByType(View).find(({ props }) => props.style?.height)?.props.style.height;

  fireEvent.scroll(screen.getByTestId('view'), { nativeEvent: { contentOffset: { y: 120 } } });
  act(() => mockKeyboard(300));
  expect(scrollTo.mock.calls).toEqual([[{ y: 420, animated: true }]]);
  expect(roomBelow()).toBe(300);
  // Another keyboard of the phone's: the room follows, the content stays.
  act(() => mockKeyboard(340));
  expect(roomBelow()).toBe(340);
  act(() => mockKeyboard(0));
  expect(roomBelow()).toBeUndefined();
  expect(scrollTo).toHaveBeenCalledTimes(1);
});
