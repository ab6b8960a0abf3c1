import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, View } from 'react-native';

import { QVAwareScrollView } from './QVAwareScrollView';

const device = { os: 'ios' };
// The getter looks up the object at each access, so a case can switch the platform by changing its
// `os`.
jest.mock('#/platform/device', () => ({
  get device() {
    return device;
  },
}));

let keyboard: (height: number) => void = () => {};
// Keeps the listener that the code under test registers, so the test can announce heights itself.
jest.mock('#/platform/keyboard', () => ({
  onKeyboardHeight(listener: typeof keyboard) {
    keyboard = listener;
    return () => {};
  },
}));

test.each([
  { os: 'ios', android: false, room: [300, 340] },
  { os: 'android', android: false, room: [undefined, undefined] },
  { os: 'android', android: true, room: [300, 340] },
])('moves up by the height of an opening keyboard: $os, $android', ({ os, android, room }) => {
  device.os = os;
  render(<QVAwareScrollView testID="view" android={android} />);
  const { scrollTo } = screen.UNSAFE_getByType(ScrollView).instance;
  // The spacer is recognised as the first view with a height directly in its style; undefined
  // means there is none.
  const roomBelow = () =>
    screen.UNSAFE_queryAllByType(View).find(({ props }) => props.style?.height)?.props.style.height;

  fireEvent.scroll(screen.getByTestId('view'), { nativeEvent: { contentOffset: { y: 120 } } });
  act(() => keyboard(300));
  // The scroll goes to an absolute position: 120 already scrolled plus 300 of keyboard gives 420.
  expect(scrollTo.mock.calls).toEqual([[{ y: 420, animated: true }]]);
  const first = roomBelow();
  // Another keyboard of the phone's: the room follows, the content stays.
  act(() => keyboard(340));
  expect([first, roomBelow()]).toEqual(room);
  act(() => keyboard(0));
  expect(roomBelow()).toBeUndefined();
  expect(scrollTo).toHaveBeenCalledTimes(1);
});
