import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { QVAwareScrollView } from './QVAwareScrollView';

const device = { os: 'ios' };
jest.mock('#/platform/device', () => ({
  get device() {
    return device;
  },
}));
let setKeyboard: (height: number) => void = () => {};
jest.mock('#/platform/keyboard', () => ({
  onKeyboardHeight(listener: typeof setKeyboard) {
    setKeyboard = listener;
    return () => {};
  },
}));

test.each([
  { os: 'ios', android: false, room: true },
  { os: 'android', android: false, room: false },
  { os: 'android', android: true, room: true },
])('moves up by the height of the keyboard: $os, $android', ({ os, android, room }) => {
  device.os = os;
  const scrollTo = jest.spyOn(ScrollView.prototype as never, 'scrollTo' as never);
  render(<QVAwareScrollView testID="view" android={android} />);
  fireEvent.scroll(screen.getByTestId('view'), { nativeEvent: { contentOffset: { y: 120 } } });
});
