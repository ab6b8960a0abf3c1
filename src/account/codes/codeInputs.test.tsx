/*
 * Drives two code inputs on a fake clock through text changes, focus events and a ref handle, and
 * reads their state back through `shown`, which joins the cells into one string. The first suite
 * checks what reaches `onFilled` after time has run on, and that a press empties one box. The
 * second checks the older input, where a press also empties the cells that follow, and its
 * callbacks are checked without moving the clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';

import { bootstrap } from '#/core/theme/theme';
import { QVConfirmationCode } from './QVConfirmationCode';
import { QVPinCodeBoxes, type QVPinCodeBoxesHandle } from './QVPinCodeBoxes';

// `advanceTimersByTime` needs the fake clock; with it 2000 ms pass at once.
jest.useFakeTimers();
beforeEach(bootstrap);

/**
 * An empty cell becomes a dot, so that its position stays visible: six boxes with the third one
 * empty read "12.456".
 */
const shown = (name: string) =>
  screen
    .getAllByTestId(new RegExp(name))
    .map((cell) => cell.props.value || '.')
    .join('');

describe('the boxes of a code', () => {
  const box = (index: number) => screen.getByTestId(`container_digit_${index}`);
  // One mock serves the whole block, so the exact call list below holds only while calls are
  // cleared between tests.
  const onFilled = jest.fn();
  const boxes = createRef<QVPinCodeBoxesHandle>();
  beforeEach(() => {
    render(<QVPinCodeBoxes ref={boxes} digits={6} onFilled={onFilled} />);
  });

  // The pasted case mixes Arabic words, a right-to-left mark, Arabic-Indic digits and a blank. It
  // still has to give 123456 from the first box on, although the paste goes into the last.
  test.each([
    ['typed into the first', () => fireEvent.changeText(box(0), '123456')],
    ['pasted into the last, with its text', () => fireEvent.changeText(box(5), 'رمزك هو \u200F١٢٣ ٤٥٦')],
    ['received from outside', () => boxes.current?.fillBoxes('123 456', 0)],
    [
      'typed digit by digit',
      () => [...'123456'].forEach((digit, index) => void fireEvent.changeText(box(index), digit)),
    ],
  ])('a code that is %s is handed on once', (_, fill) => {
    // `void` makes the callback return nothing, so `act` stays synchronous whatever `fill`
    // returns.
    act(() => void fill());
    expect(shown('container_digit')).toBe('123456');
    act(() => jest.advanceTimersByTime(2000));
    // One call with one argument, an array of six single characters, even when the digits came in
    // six separate changes.
    expect(onFilled.mock.calls).toEqual([[['1', '2', '3', '4', '5', '6']]]);
  });

  test('a part of a code fills one box, and a press on a box empties only that one', () => {
    act(() => boxes.current?.fillBoxes('123456', 0));
    act(() => jest.advanceTimersByTime(2000));
    fireEvent(box(2), 'focus');
    expect(shown('container_digit')).toBe('12.456');
    // Two characters are neither one digit nor a whole code: the 9 stays in the third box and the
    // 8 does not spill over the 4.
    fireEvent.changeText(box(2), '98');
    expect(shown('container_digit')).toBe('129456');
    act(() => jest.advanceTimersByTime(2000));
    expect(onFilled).toHaveBeenLastCalledWith(['1', '2', '9', '4', '5', '6']);
  });
});

describe('the older code input', () => {
  const cell = (index: number) => screen.getByTestId(`enter_digit_${index}`);
  const type = (code: string) => {
    [...code].forEach((character, index) => void fireEvent.changeText(cell(index), character));
  };
  test('a press on a cell empties it and those after it; only one or all characters count', () => {
    const onFulfill = jest.fn();
    const onCodeChange = jest.fn();
    render(<QVConfirmationCode codeLength={4} onFulfill={onFulfill} onCodeChange={onCodeChange} />);
    type('1234');
    expect(onFulfill.mock.calls).toEqual([['1234']]);
    fireEvent(cell(2), 'focus');
    expect(shown('enter_digit')).toBe('12..');
    expect(onCodeChange).toHaveBeenLastCalledWith('12');
    // Neither two characters nor an empty text changes a cell here, so the row still reads "12..".
    fireEvent.changeText(cell(2), '98');
    fireEvent.changeText(cell(1), '');
    expect(shown('enter_digit')).toBe('12..');
    // With its blanks trimmed this is a full code of four, so it replaces the whole row although
    // it arrives in the third cell.
    fireEvent.changeText(cell(2), ' 5678 ');
    expect(shown('enter_digit')).toBe('5678');
    expect(onFulfill).toHaveBeenLastCalledWith('5678');
  });
});
