import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { QVStepper } from '#/account/shared/QVStepper';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVInlineError, type QVInlineErrorHandle } from './QVInlineError';

test.each([
  [1, 0, []],
  [2, 1, ['step_done', 'step_current']],
  [3, 0, ['step_current', 'step_ahead', 'step_ahead']],
  [2, 2, ['step_done', 'step_done']],
])('%i steps, of which the one at %i is current', (count, index, dots) => {
  render(<QVStepper count={count} index={index} />);
  expect(screen.queryAllByTestId(/^step_/).map(({ props }) => props.testID)).toEqual(dots);
});

test('an error line keeps its place free, and tells of each change', () => {
  const error = createRef<QVInlineErrorHandle>();
  const onError = jest.fn();
  render(<QVInlineError ref={error} height={34} onError={onError} />);
  expect(screen.root).toHaveStyle({ height: 34 });
  act(() => error.current?.set('Wrong'));
  expect(screen.getByRole('alert')).toHaveTextContent('Wrong');
  act(() => error.current?.clear());
  expect(screen.root).toHaveStyle({ height: 34 });
  expect(onError.mock.calls).toEqual([[undefined], ['Wrong'], [undefined]]);
});

test('a link is read with the words before it, and does nothing while it is disabled', () => {
  const onPress = jest.fn();
  const link = (disabled: boolean) => (
    <QVPlainButton preLabel="I agree to the" label="terms of use" onPress={onPress} disabled={disabled} />
  );
  render(link(true));
  fireEvent.press(screen.getByLabelText('I agree to the terms of use'));
  expect(onPress).not.toHaveBeenCalled();
  screen.unmount();
  render(link(false));
  fireEvent.press(screen.getByText(' terms'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
