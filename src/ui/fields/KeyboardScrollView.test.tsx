import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';
import { Text } from '#/ui/text/Text';
import { KeyboardScrollView } from './KeyboardScrollView';

let mockListener: (covered: number) => void = () => {};
let mockField: [top: number, bottom: number] = [0, 0];
jest.mock('#/platform/views/keyboard', () => ({
  onKeyboardHeight(listener: typeof mockListener) {
    mockListener = listener;
    return () => {};
  },
  measureFocusedField: (listener: (top: number, bottom: number) => void) => listener(...mockField),
}));

const KEYBOARD = 300;

test.each([
  { place: 'above the keyboard', top: 200, moved: undefined },
  { place: 'under it', top: 500, moved: 66 },
  // A field that is moved up further would leave the screen at the top.
  { place: 'far above a high button', top: 130, roomBelowField: 900, moved: 20 },
])('a field $place', ({ top, moved, roomBelowField }) => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 360, height: 800, scale: 1, fontScale: 1 });
  render(
    <KeyboardScrollView testID="form" roomBelowField={roomBelowField}>
      <Text>Field</Text>
    </KeyboardScrollView>,
  );
  const { scrollTo } = screen.UNSAFE_getByType(ScrollView).instance;
  fireEvent.scroll(screen.getByTestId('form'), { nativeEvent: { contentOffset: { y: 40 } } });
  mockField = [top, top + 50];
  act(() => mockListener(KEYBOARD));
  expect(scrollTo.mock.calls).toEqual(moved === undefined ? [] : [[{ y: 40 + moved, animated: true }]]);

  // The next field, with the keyboard still open.
  scrollTo.mockClear();
  mockField = [600, 650];
  fireEvent(screen.getByText('Field'), 'focus');
  expect(scrollTo).toHaveBeenCalledTimes(1);
});
