import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';

import { QVPlainInput, type QVPlainInputHandle } from './QVPlainInput';
import { QVSlider, type QVSliderHandle } from './QVSlider';

test('a plain input tells of what is typed and of `change`, not of what its screen sets', () => {
  const onChange = jest.fn();
  const input = createRef<QVPlainInputHandle>();
  render(<QVPlainInput ref={input} testID="input" onChange={onChange} />);
  act(() => {
    input.current?.set(5);
    input.current?.add(0);
  });
  expect(screen.getByTestId('input').props.value).toBe('50');
  act(() => input.current?.clear());
  expect(input.current?.get()).toBe('');
  expect(onChange).not.toHaveBeenCalled();

  act(() => input.current?.change(7));
  fireEvent.changeText(screen.getByTestId('input'), '78');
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
  expect([100, 300, 10, '180 cm', 0, 'none'].map(after)).toEqual([100, 100, 100, 180, 45, 45]);
  expect(onValueChange).not.toHaveBeenCalled();

  fireEvent(screen.getByTestId('slider', { includeHiddenElements: true }), 'valueChange', 110);
  fireEvent(screen.getByTestId('slider', { includeHiddenElements: true }), 'slidingComplete', 120);
  expect(onValueChange.mock.calls).toEqual([[110], [120]]);
  expect(slider.current?.get()).toBe(120);
});
