import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';

import { QVCheckBox, type QVCheckBoxHandle } from './QVCheckBox';
import { QVGenderSelector, type QVGenderSelectorHandle } from './QVGenderSelector';
import { QVRadioCheck } from './QVRadioCheck';
import { QVRadioList, type QVRadioListHandle } from './QVRadioList';
import { type RadioEntry, validate } from './radioEntries';

beforeEach(() => jest.useFakeTimers());

const isOn = (label: string) => screen.getByLabelText(label).props.accessibilityState.checked;

describe('QVRadioCheck', () => {
  test.each([
    { given: [false, false, false], on: [false, true, false] },
    { given: [true, false, true], on: [true, false, false] },
  ])('$given starts as $on', ({ given, on }) => {
    const entries = validate(given.map((selected, index) => ({ label: `${index}`, selected })));
    expect(entries.map(({ selected }) => selected)).toEqual(on);
  });

  test('fills in what an entry lacks', () => {
    const [entry] = validate<RadioEntry>([{ value: 0 }]);
    expect(entry).toMatchObject({ label: 'You forgot to give label', value: 'You forgot to give label' });
  });

  test('reports a change once, in the records of the screen, and keeps it when the screen is drawn again', () => {
    const onPress = jest.fn();
    const entries = () => [{ label: 'Yes' }, { label: 'No' }, { label: 'Later', disabled: true }];
    render(<QVRadioCheck radioButtons={entries()} onPress={onPress} />);
    fireEvent.press(screen.getByLabelText('No'));
    fireEvent.press(screen.getByLabelText('Later'));
    expect(onPress).not.toHaveBeenCalled();
    fireEvent.press(screen.getByLabelText('Yes'));
    const reports = onPress.mock.calls.map(([list]: [RadioEntry[]]) => list.map(({ selected }) => selected));
    expect(reports).toEqual([[true, false, false]]);

    screen.rerender(<QVRadioCheck radioButtons={entries()} onPress={onPress} />);
    expect(isOn('Yes')).toBe(true);
    screen.rerender(<QVRadioCheck radioButtons={[{ label: 'Yes' }, { label: 'Never' }]} onPress={onPress} />);
    expect(isOn('Never')).toBe(true);
  });
});

function Consent({ mayAgree }: { mayAgree: boolean }) {
  const [agrees, setAgrees] = useState(false);
  const take = (ticked: boolean) => setAgrees(ticked && mayAgree);
  return <QVCheckBox label="Agree" disableCheckProps checked={agrees} valueChanged={take} />;
}

describe('QVCheckBox', () => {
  const press = () => fireEvent.press(screen.getByLabelText('Agree'));
  const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

  test('takes one press in 200 ms and tells the screen when its own value has changed', () => {
    const box = createRef<QVCheckBoxHandle>();
    const seen: unknown[] = [];
    const valueChanged = (checked: boolean) => seen.push([checked, box.current?.value()]);
    render(<QVCheckBox ref={box} label="Agree" valueChanged={valueChanged} />);
    press();
    wait(150);
    press();
    wait(100);
    press();
    expect(seen).toEqual([
      [true, true],
      [false, false],
    ]);
  });

  test.each([true, false])('a tick stays only if the screen that rules it takes it: %s', (mayAgree) => {
    render(<Consent mayAgree={mayAgree} />);
    press();
    expect(isOn('Agree')).toBe(mayAgree);
    wait(200);
    press();
    expect(isOn('Agree')).toBe(false);
  });

  test('a press while it is disabled does nothing', () => {
    render(<QVCheckBox label="Agree" disabled />);
    press();
    wait(250);
    screen.rerender(<QVCheckBox label="Agree" />);
    press();
    expect(isOn('Agree')).toBe(true);
  });

  test('customOnClick takes every press, also when the box is disabled', () => {
    const onClick = jest.fn();
    render(<QVCheckBox label="Agree" disabled customOnClick={onClick} />);
    press();
    expect(onClick).toHaveBeenCalledTimes(1);
    expect(isOn('Agree')).toBe(false);
  });

  test.each([
    { disableCheckProps: false, afterOff: true },
    { disableCheckProps: true, afterOff: false },
  ])('the screen always ticks it, and clears it: %j', ({ disableCheckProps, afterOff }) => {
    render(<QVCheckBox label="Agree" disableCheckProps={disableCheckProps} checked={false} />);
    press();
    expect(isOn('Agree')).toBe(true);
    screen.rerender(<QVCheckBox label="Agree" checked={false} />);
    expect(isOn('Agree')).toBe(afterOff);
    screen.rerender(<QVCheckBox label="Agree" checked />);
    expect(isOn('Agree')).toBe(true);
  });
});

test('QVGenderSelector asks for a choice and forgets the complaint once it is made', () => {
  const selector = createRef<QVGenderSelectorHandle>();
  render(<QVGenderSelector ref={selector} selected="" />);
  act(() => expect(selector.current?.validate(false)).toBe(false));
  expect(screen.queryByText('requiredField')).toBeNull();
  act(() => expect(selector.current?.validate()).toBe(false));
  act(() => expect(selector.current?.validate(false)).toBe(false));
  expect(screen.getByText('requiredField')).toBeTruthy();

  fireEvent.press(screen.getByTestId('femaleBtn'));
  expect(screen.queryByText('requiredField')).toBeNull();
  expect(selector.current?.value()).toBe('female');
});

test('QVRadioList marks only a value of the same type, and none once it is cleared', () => {
  const onValueChange = jest.fn();
  let list: QVRadioListHandle | undefined;
  const data = [0, 1].map((value) => ({ value: value as number | string, label: `Row ${value}` }));
  const realRef = (handle: QVRadioListHandle) => {
    list = handle;
    return handle;
  };
  render(<QVRadioList data={data} defaultValue="0" onValueChange={onValueChange} realRef={realRef} />);
  expect(isOn('Row 0')).toBe(false);
  fireEvent.press(screen.getByLabelText('Row 0'));
  expect(isOn('Row 0')).toBe(true);
  act(() => list?.clearState());
  expect(isOn('Row 0')).toBe(false);
  expect(onValueChange.mock.calls).toEqual([[0]]);
  expect(screen.unmount).not.toThrow();
});
