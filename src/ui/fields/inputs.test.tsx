/*
 * Renders the form fields and drives them through both of their doors, the handle behind a ref and
 * the events of typing or sliding, then checks what each holds and what its screen is told. The
 * last test goes further: a small form with an action that takes 9 seconds shows which controls
 * stop taking input while it runs.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';

import { pass } from '#/testing/app';
import { fill, press, showScreen } from '#/testing/screen';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { useAction } from '#/ui/hooks/useAction';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVPlainInput, type QVPlainInputHandle } from './QVPlainInput';
import { QVSlider, type QVSliderHandle } from './QVSlider';
import { QVTextField } from './QVTextField';

test('a plain input tells of what is typed and of `change`, not of what its screen sets', () => {
  const onChange = jest.fn();
  const input = createRef<QVPlainInputHandle>();
  render(<QVPlainInput ref={input} testID="input" onChange={onChange} />);
  act(() => {
    // Both calls fall into one `act`, so `add` has to build on the 5 that `set` has just left,
    // before a redraw. It joins text and does not sum: 5 and 0 give "50".
    input.current?.set(5);
    input.current?.add(0);
  });
  expect(screen.getByTestId('input').props.value).toBe('50');
  act(() => input.current?.clear());
  expect(input.current?.get()).toBe('');
  expect(onChange).not.toHaveBeenCalled();

  act(() => input.current?.change(7));
  fireEvent.changeText(screen.getByTestId('input'), '78');
  // `change` hands its argument on as it came, the number 7, while typing reports a string.
  expect(onChange.mock.calls).toEqual([[7], ['78']]);
  expect(input.current?.get()).toBe('78');
});

test('a slider takes only values within its ends, and tells of those that are slid to', () => {
  const onValueChange = jest.fn();
  const slider = createRef<QVSliderHandle>();
  render(
    <QVSlider
      ref={slider}
      testID="slider"
      minimumValue={45}
      maximumValue={220}
      onValueChange={onValueChange}
    />,
  );
  const after = (value: string | number) => {
    act(() => slider.current?.updateValue(value));
    return slider.current?.get();
  };
  expect(slider.current?.get()).toBe(0);
  // 300 and 10 lie outside 45 to 220 and leave the 100 in place. "180 cm" counts as 180. A 0 is no
  // refusal like the 10: it leads to the minimum, 45.
  expect([100, 300, 10, '180 cm', 0, 'none'].map(after)).toEqual([100, 100, 100, 180, 45, 45]);
  expect(onValueChange).not.toHaveBeenCalled();

  fireEvent(screen.getByTestId('slider', { includeHiddenElements: true }), 'valueChange', 110);
  fireEvent(screen.getByTestId('slider', { includeHiddenElements: true }), 'slidingComplete', 120);
  expect(onValueChange.mock.calls).toEqual([[110], [120]]);
  expect(slider.current?.get()).toBe(120);
});

test('an address takes the digits of an Arabic keyboard, and no unseen marks', () => {
  const onChangeText = jest.fn();
  render(<QVTextField testID="address" keyboardType="email-address" onChangeText={onChangeText} />);
  // The text begins with a right-to-left mark, which has no width and would go unnoticed in an
  // address.
  fireEvent.changeText(screen.getByTestId('address'), '\u200Fsara٢٠@example.com');
  expect(onChangeText.mock.lastCall?.[0]).toBe('sara20@example.com');
});

const sent: unknown[] = [];

function Reply() {
  const [text, setText] = useState('');
  const [isUrgent, setIsUrgent] = useState(false);
  const [send] = useAction(async () => {
    // Ends the action at once, so an empty reply neither reaches `sent` nor keeps the form closed.
    if (!text) return;
    sent.push([text, isUrgent]);
    await new Promise((resolve) => setTimeout(resolve, 9000));
  });
  return (
    <>
      <QVTextField testID="reply" value={text} onChangeText={setText} />
      <QVCheckBox testID="urgent" label="Urgent" checked={isUrgent} valueChanged={setIsUrgent} />
      <QVSearchBar3 testID="search" />
      <QVButton label="Send" onPress={send} />
    </>
  );
}

test('a form that is on its way takes no change, and one that only found a field empty stays open', async () => {
  // The reply field and the search bar's input, in this order: [false, true] means that only the
  // reply is closed.
  const areOpen = () => ['reply', 'search_txt'].map((id) => screen.getByTestId(id).props.editable);
  await showScreen(Reply);
  await press('Send');
  expect(areOpen()).toEqual([true, true]);

  await fill('reply', 'I take aspirin');
  await press('Send');
  expect(areOpen()).toEqual([false, true]);
  // Pressed during the 9 seconds, so the tick must not take: the second entry in `sent` still has
  // false.
  await press('urgent');
  await pass(9000);
  expect(areOpen()).toEqual([true, true]);
  await press('Send');
  // The entry is pushed before the wait, so the second one is there without another `pass`.
  expect(sent).toEqual([
    ['I take aspirin', false],
    ['I take aspirin', false],
  ]);
});
