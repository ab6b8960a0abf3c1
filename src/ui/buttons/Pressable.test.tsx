import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';

import { say } from '#/platform/views/screenReader';
import { useTurns } from '#/platform/views/turningWheels';
import '#/testing/app';
import { Pressable } from './Pressable';
import { useChangeUnderFinger } from './underFinger';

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
/** A press that lasts. */
const hold = (pageX: number, time: number) => {
  wait(time);
  const touchHistory = { touchBank: [{ startTimeStamp: 5000, currentTimeStamp: 5000 + time }] };
  const { nativeEvent } = finger(pageX);
  fireEvent.press(screen.getByRole('button'), {
    nativeEvent: { ...nativeEvent, identifier: 0 },
    touchHistory,
  });
};
const tap = (pageX?: number) => fireEvent.press(screen.getByRole('button'), finger(pageX));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test.each([
  ['a new button', true],
  ['the next question’s same button', false],
])('the second tap of a double one does not reach %s, however slow it is', (_, hasNewButtons) => {
  render(<Steps hasNewButtons={hasNewButtons} />);
  wait(1000);
  tap(100);
  for (const pause of [100, 850]) {
    wait(pause);
    tap(110);
  }
  expect(taken.mock.calls).toEqual([[0]]);
  wait(100);
  tap(110);
  expect(taken.mock.calls).toEqual([[0], [1]]);
});

/** A patient to choose, and then an allergy in the same place. */
function Questions() {
  const [isChosen, setIsChosen] = useState(false);
  const [isTicked, setIsTicked] = useState(false);
  if (!isChosen) return <Pressable key="patient" onPress={() => setIsChosen(true)} />;
  return (
    <Pressable accessibilityRole="checkbox" aria-checked={isTicked} onPress={() => setIsTicked(!isTicked)} />
  );
}

test('a finger that comes down twice does not answer the next question, which nobody has read by then', () => {
  render(<Questions />);
  wait(1000);
  tap(100);
  const tick = () => fireEvent.press(screen.getByRole('checkbox'), finger(110));
  for (const pause of [1100, 850]) {
    wait(pause);
    tick();
    expect(screen.getByRole('checkbox')).not.toBeChecked();
  }
  wait(100);
  tick();
  expect(screen.getByRole('checkbox')).toBeChecked();
  // Who has ticked it sees that, and may take it back.
  wait(1100);
  tick();
  expect(screen.getByRole('checkbox')).not.toBeChecked();
});

test('nor does it when each tap is a long one, though the new step has been there for a second by its end', () => {
  render(<Steps hasNewButtons />);
  wait(1000);
  hold(100, 800);
  wait(250);
  hold(110, 800);
  expect(taken.mock.calls).toEqual([[0]]);
  wait(600);
  hold(110, 800);
  expect(taken.mock.calls).toEqual([[0], [1]]);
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

test('the second tap of a double one does not reach the row that has moved up, however slow it is', () => {
  render(<Rows />);
  const tapFirst = () => {
    const [first] = screen.getAllByRole('button');
    if (first) fireEvent.press(first, finger(100));
  };
  wait(1000);
  tapFirst();
  for (const pause of [250, 700]) {
    wait(pause);
    tapFirst();
  }
  expect(taken.mock.calls).toEqual([['pills']]);
  wait(50);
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

test.each([
  ['a tick stays as the first tap has set it', true, 1],
  ['a button that adds one adds two', undefined, 2],
])('of two taps that a slow finger makes: %s', (_, isTicked, times) => {
  render(<Pressable accessibilityRole="button" aria-checked={isTicked} onPress={taken} />);
  wait(1000);
  tap(100);
  wait(850);
  tap(105);
  expect(taken).toHaveBeenCalledTimes(times);
  wait(600);
  tap(105);
  expect(taken).toHaveBeenCalledTimes(times + 1);
});

test('a slow double tap leaves a heart as the first tap has set it', () => {
  const heart = (label: string) => <Pressable accessibilityLabel={label} onPress={taken} />;
  const { rerender } = render(heart('Like'));
  wait(1000);
  tap(100);
  rerender(heart('Take the like back'));
  wait(850);
  tap(105);
  expect(taken).toHaveBeenCalledTimes(1);
  wait(600);
  tap(105);
  expect(taken).toHaveBeenCalledTimes(2);
});

/** As a call does whose "Accept" gives way to "Mute" in the same place. */
function Call() {
  const [isAnswered, setIsAnswered] = useState(false);
  const act = isAnswered ? 'mute' : 'accept';
  const press = () => {
    taken(act);
    setIsAnswered(true);
  };
  return <Pressable accessibilityLabel={act} onPress={press} />;
}

test('a second press of a screen reader does not do what the control has come to do since, which is said', () => {
  render(<Call />);
  wait(1000);
  for (const pause of [0, 700, 700]) {
    wait(pause);
    tap();
  }
  expect(taken.mock.calls).toEqual([['accept'], ['mute']]);
  expect(jest.mocked(say).mock.calls).toEqual([['The button is now: mute']]);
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
