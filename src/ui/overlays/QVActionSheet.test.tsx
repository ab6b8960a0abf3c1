import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { onBackButton } from '#/platform/backButton';
import { type ActionSheetOptions, QVActionSheet } from './QVActionSheet';
import { QVActionSheetHost } from './QVActionSheetHost';

jest.mock('#/platform/backButton', () => ({ onBackButton: jest.fn(() => () => {}) }));

const show = (options: ActionSheetOptions) => act(() => QVActionSheet.show(options));
const view = (text: string) => <Text>{text}</Text>;

const ways = {
  hide: () => QVActionSheet.hide(),
  'hide by force': () => QVActionSheet.hide(true),
  'hide as a press handler': () => (QVActionSheet.hide as (event: unknown) => void)({ nativeEvent: {} }),
  'back button': () => jest.mocked(onBackButton).mock.lastCall?.[0](),
  'cancel row': () => fireEvent.press(screen.getByTestId('cancelBtn_actionsheet_btn')),
  backdrop: () => fireEvent.press(screen.getByTestId('hide_action')),
};

beforeEach(() => {
  jest.useFakeTimers();
  render(<QVActionSheetHost />);
});

test.each<[way: keyof typeof ways, options: ActionSheetOptions, closes: boolean]>([
  ['hide', {}, true],
  ['back button', {}, true],
  ['cancel row', {}, true],
  ['backdrop', {}, true],
  ['backdrop', { innerClose: true }, false],
  ['hide', { priority: 1 }, false],
  ['hide as a press handler', { priority: 1 }, false],
  ['back button', { priority: 1 }, false],
  ['cancel row', { priority: 1 }, false],
  ['backdrop', { priority: 1 }, true],
  ['backdrop', { priority: 1, innerClose: true }, false],
  ['hide by force', { priority: 1 }, true],
])('%s with %j closes: %s', (way, options, closes) => {
  const callBackAction = jest.fn();
  show({ customView: view('Sheet'), showCancel: true, callBackAction, ...options });
  act(() => void ways[way]());
  expect(QVActionSheet.isShowing()).toBe(!closes);
  expect(callBackAction).toHaveBeenCalledTimes(closes ? 1 : 0);

  act(() => jest.runOnlyPendingTimers());
  expect(screen.queryByText('Sheet') === null).toBe(closes);
});

test.each([
  { held: -1, next: -1, replaced: true },
  { held: -1, next: -2, replaced: false },
  { held: 0, next: -5, replaced: true },
  { held: 1, next: 0, replaced: false },
  { held: 1, next: 1, replaced: true },
])('a sheet of priority $held replaced by one of $next: $replaced', ({ held, next, replaced }) => {
  const callBackAction = jest.fn();
  show({ customView: view('First'), priority: held, callBackAction });
  show({ customView: view('Second'), priority: next });
  expect(screen.queryByText('Second') !== null).toBe(replaced);
  expect(callBackAction).not.toHaveBeenCalled();
});

test('a sheet that the close callback opens keeps its own settings', () => {
  const second = { customView: view('Second'), priority: 1 };
  show({ customView: view('First'), callBackAction: () => QVActionSheet.show(second) });
  act(() => QVActionSheet.hide());
  act(() => jest.runOnlyPendingTimers());
  act(() => QVActionSheet.hide());
  expect(screen.getByText('Second')).toBeTruthy();
  expect(QVActionSheet.isShowing()).toBe(true);
});

test('offers one row that closes it when it is given nothing to show', () => {
  show({});
  fireEvent.press(screen.getByTestId('agreeBtn_actionsheet_btn'));
  expect(QVActionSheet.isShowing()).toBe(false);
});
