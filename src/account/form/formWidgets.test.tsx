/*
 * Renders three small widgets on their own and checks what a user or a screen reader gets from
 * them: the dots of a stepper, the line of an inline error, and a link with words before it. The
 * error line is driven through its ref handle, as a form would do it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { QVStepper } from '#/account/shared/QVStepper';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVInlineError, type QVInlineErrorHandle } from './QVInlineError';

// A single step draws no dots at all, and an index equal to the count, such as 2 of 2, marks each
// step as done.
test.each([
  [1, 0, []],
  [2, 1, ['step_done', 'step_current']],
  [3, 0, ['step_current', 'step_ahead', 'step_ahead']],
  [2, 2, ['step_done', 'step_done']],
])('%i steps, of which the one at %i is current', (count, index, dots) => {
  render(<QVStepper count={count} index={index} />);
  // The query must be one that returns an empty list, since `getAll` would throw for the row
  // without dots.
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
  // The first `undefined` comes from the effect that runs on mount, before any error was set; the
  // last one comes from `clear`.
  expect(onError.mock.calls).toEqual([[undefined], ['Wrong'], [undefined]]);
});

test('a link is read with the words before it, and pressed by any of them', () => {
  const onPress = jest.fn();
  render(<QVPlainButton preLabel="I agree to the" label="terms of use" onPress={onPress} />);
  expect(screen.getByLabelText('I agree to the terms of use')).toBeTruthy();
  // Only one word of the label is pressed, yet the whole link answers, and just once.
  fireEvent.press(screen.getByText(' terms'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
