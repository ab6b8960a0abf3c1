import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';

import { useTurns } from '#/platform/pickers/turningWheels';
import { Pressable } from './Pressable';
import { useChangeUnderFinger, useQuestionUnderFinger } from './underFinger';

const taken = jest.fn();

const DAY = 24 * 60 * 60 * 1000;
let days = 0;
// What happened in the test before was long ago.
beforeEach(() => jest.useFakeTimers({ now: ++days * DAY }));

/** Two steps, whose buttons stand in one place. */
function Steps({ hasNewButtons }: { hasNewButtons: boolean }) {
  const [step, setStep] = useState(0);
  useChangeUnderFinger(hasNewButtons || step);
  const next = () => {
    taken(step);
    setStep(step + 1);
  };
  return <Pressable key={hasNewButtons ? step : 0} onPress={next} />;
}

const finger = (pageX?: number) => ({ nativeEvent: { pageX, pageY: pageX && 700 } });
const tap = (pageX?: number) => fireEvent.press(screen.getByRole('button'), finger(pageX));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test.each([
  ['a new button', true],
  ['the next question’s same button', false],
])('the second tap of a double one does not reach %s, however slow it is', (_, hasNewButtons) => {
  render(<Steps hasNewButtons={hasNewButtons} />);
  wait(1000);
  tap(100);
  for (const pause of [100, 150]) {
    wait(pause);
    tap(110);
  }
  expect(taken.mock.calls).toEqual([[0]]);
  wait(100);
  tap(110);
  expect(taken.mock.calls).toEqual([[0], [1]]);
});

/** "Continue", and then "No allergies" in its place. */
function Denial({ isAsked }: { isAsked: boolean }) {
  useQuestionUnderFinger(isAsked);
  return <Pressable key={String(isAsked)} onPress={() => taken(isAsked)} />;
}

test('a second press, however late in its half second, denies no illness that was not read', () => {
  const { rerender } = render(<Denial isAsked={false} />);
  wait(1000);
  tap(100);
  rerender(<Denial isAsked />);
  wait(450);
  tap(100);
  expect(taken.mock.calls).toEqual([[false]]);
  wait(100);
  tap(100);
  expect(taken.mock.calls).toEqual([[false], [true]]);
});

/** Each press removes a row, and the next one moves up to its place. */
function Rows() {
  const [rows, setRows] = useState(['pills', 'drops', 'cream']);
  return rows.map((row) => (
    <Pressable
      key={row}
      onPress={() => {
        taken(row);
        setRows(rows.filter((other) => other !== row));
      }}
    />
  ));
}

test('the second tap of a double one does not reach the row that has moved up', () => {
  render(<Rows />);
  const tapFirst = () => {
    const [first] = screen.getAllByRole('button');
    if (first) fireEvent.press(first, finger(100));
  };
  wait(1000);
  tapFirst();
  wait(250);
  tapFirst();
  expect(taken.mock.calls).toEqual([['pills']]);
  wait(250);
  tapFirst();
  expect(taken.mock.calls).toEqual([['pills'], ['drops']]);
});

test('a quick press elsewhere counts, and any of a screen reader', () => {
  render(<Steps hasNewButtons />);
  wait(1000);
  tap(100);
  tap(300);
  expect(taken).toHaveBeenCalledTimes(2);
  tap();
  expect(taken).toHaveBeenCalledTimes(3);
});

/** A wheel for the weight, and the button that takes it. */
function Weight({
  weight,
  onWheel,
}: {
  weight: number;
  onWheel: (wheel: ReturnType<typeof useTurns>) => void;
}) {
  const wheel = useTurns();
  useEffect(() => onWheel(wheel), [wheel, onWheel]);
  return <Pressable onPress={() => taken(weight)} />;
}

test('a press beside a wheel that still turns takes the value at which it comes to rest', () => {
  const onWheel = jest.fn();
  render(<Weight weight={70} onWheel={onWheel} />);
  const [[wheel]] = onWheel.mock.calls;
  wait(1000);
  wheel.begin();
  tap(100);
  wait(800);
  // Nothing has happened yet, so some press again.
  tap(100);
  expect(taken).not.toHaveBeenCalled();
  wheel.end();
  screen.rerender(<Weight weight={95} onWheel={onWheel} />);
  wait(100);
  expect(taken.mock.calls).toEqual([[95]]);

  wait(1000);
  // A phone that never tells the end.
  wheel.begin();
  tap(100);
  wait(2000);
  expect(taken).toHaveBeenCalledTimes(2);
});
