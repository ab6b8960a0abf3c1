/*
 * Tests the choice controls of this folder by pressing what a user would press and reading back
 * the state announced to screen readers. The entries of QVRadioCheck are also checked directly
 * through validate. The other tests draw a control, press it by its label or test ID, and compare
 * both what it shows and what it reports to its screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';

import { QVCheckBox } from './QVCheckBox';
import { QVGenderSelector, type QVGenderSelectorHandle } from './QVGenderSelector';
import { QVRadioCheck } from './QVRadioCheck';
import { QVRadioList } from './QVRadioList';
import { type RadioEntry, validate } from './radioEntries';

// The tick test moves the clock by hand, so the time between two presses is exact and does not
// depend on the speed of the machine.
beforeEach(() => jest.useFakeTimers());

/**
 * A label that is missing or stands there twice makes getByLabelText throw, so a lost row fails
 * the test and is not taken for one that is off.
 */
const isOn = (label: string) => screen.getByLabelText(label).props.accessibilityState.checked;

describe('QVRadioCheck', () => {
  // With nothing chosen the second entry is switched on; with the first and third both chosen, the
  // first one wins and the third is switched off.
  test.each([
    { given: [false, false, false], on: [false, true, false] },
    { given: [true, false, true], on: [true, false, false] },
  ])('$given starts as $on', ({ given, on }) => {
    const entries = validate(given.map((selected, index) => ({ label: `${index}`, selected })));
    expect(entries.map(({ selected }) => selected)).toEqual(on);
  });

  test('fills in what an entry lacks', () => {
    // Zero counts as missing because validate fills in with "||=". The label is filled first, so
    // the value then takes the label's new text.
    const [entry] = validate<RadioEntry>([{ value: 0 }]);
    expect(entry).toMatchObject({ label: 'You forgot to give label', value: 'You forgot to give label' });
  });

  test('reports a change once, in the records of the screen, and keeps it when the screen is drawn again', () => {
    const onPress = jest.fn();
    // Makes new records at each call. The choice is written into the records, so a shared list
    // would carry it over by itself and the second drawing would prove nothing.
    const entries = () => [{ label: 'Yes' }, { label: 'No' }, { label: 'Later', disabled: true }];
    render(<QVRadioCheck radioButtons={entries()} onPress={onPress} />);
    // "No" is on from the start as the second entry, and "Later" is disabled, so neither press may
    // report anything.
    fireEvent.press(screen.getByLabelText('No'));
    fireEvent.press(screen.getByLabelText('Later'));
    expect(onPress).not.toHaveBeenCalled();
    fireEvent.press(screen.getByLabelText('Yes'));
    const reports = onPress.mock.calls.map(([list]: [RadioEntry[]]) => list.map(({ selected }) => selected));
    expect(reports).toEqual([[true, false, false]]);

    screen.rerender(<QVRadioCheck radioButtons={entries()} onPress={onPress} />);
    expect(isOn('Yes')).toBe(true);
    // Other labels make it another list: the choice of "Yes" is dropped and the second entry,
    // "Never", is on.
    screen.rerender(<QVRadioCheck radioButtons={[{ label: 'Yes' }, { label: 'Never' }]} onPress={onPress} />);
    expect(isOn('Never')).toBe(true);
  });
});

type ConsentProps = { take: (ticked: boolean) => boolean; disabled?: boolean };

/**
 * Stores whatever take returns, so take decides whether the tick stays.
 */
function Consent({ take, disabled }: ConsentProps) {
  const [agrees, setAgrees] = useState(false);
  const change = (ticked: boolean) => setAgrees(take(ticked));
  return <QVCheckBox label="Agree" disabled={disabled} checked={agrees} valueChanged={change} />;
}

// The presses come at 0, 150 and 250 ms. The second is dropped as a repeat; the third counts,
// although only 100 ms lie between them. If ticks are taken, the reports are true, then false; if
// refused, the box is still off and true is reported twice. The last press finds the box disabled.
test.each([true, false])('a tick stays only if the screen takes it: %s', (mayAgree) => {
  const take = jest.fn((ticked: boolean) => ticked && mayAgree);
  const press = (after: number) => {
    act(() => jest.advanceTimersByTime(after));
    fireEvent.press(screen.getByLabelText('Agree'));
  };
  render(<Consent take={take} />);
  press(0);
  expect(isOn('Agree')).toBe(mayAgree);
  // The same press once more.
  press(150);
  press(100);
  screen.rerender(<Consent take={take} disabled />);
  press(250);
  expect(take.mock.calls).toEqual([[true], [!mayAgree]]);
});

test('QVGenderSelector asks for a choice and forgets the complaint once it is made', () => {
  const selector = createRef<QVGenderSelectorHandle>();
  render(<QVGenderSelector ref={selector} selected="" />);
  // Called with false, validate only answers. Called without an argument it also shows the
  // complaint, and a later silent call does not take that away.
  act(() => expect(selector.current?.validate(false)).toBe(false));
  expect(screen.queryByText('requiredField')).toBeNull();
  act(() => expect(selector.current?.validate()).toBe(false));
  act(() => expect(selector.current?.validate(false)).toBe(false));
  expect(screen.getByText('requiredField')).toBeTruthy();

  fireEvent.press(screen.getByTestId('femaleBtn'));
  expect(screen.queryByText('requiredField')).toBeNull();
  expect(selector.current?.value()).toBe('female');
});

test('QVRadioList marks only a value of the same type', () => {
  const onValueChange = jest.fn();
  // The cast widens the values to numbers or strings, so that the text "0" is allowed as a default
  // beside the number 0. It marks no row, and the press reports the number.
  const data = [0, 1].map((value) => ({ value: value as number | string, label: `Row ${value}` }));
  render(<QVRadioList data={data} defaultValue="0" onValueChange={onValueChange} />);
  expect(isOn('Row 0')).toBe(false);
  fireEvent.press(screen.getByLabelText('Row 0'));
  expect(isOn('Row 0')).toBe(true);
  expect(onValueChange.mock.calls).toEqual([[0]]);
});
