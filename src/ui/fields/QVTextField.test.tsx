import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef, useState } from 'react';
import { Text } from 'react-native';

import { say } from '#/platform/views/screenReader';
import { QVActionSheetHost } from '#/ui/overlays/QVActionSheetHost';
import { DateWheel } from './DateWheel';
import { QVTextField, type QVTextFieldHandle } from './QVTextField';

beforeEach(() => jest.useFakeTimers());
// What is still to be said would hold back the next test's words.
afterEach(() => act(() => jest.runOnlyPendingTimers()));

const onChangeText = jest.fn();
let field: QVTextFieldHandle;

function draw(props: ComponentProps<typeof QVTextField>) {
  const ref = createRef<QVTextFieldHandle>();
  const view = render(
    <>
      <QVTextField ref={ref} placeholder="Field" onChangeText={onChangeText} {...props} />
      <QVActionSheetHost />
    </>,
  );
  field = ref.current as QVTextFieldHandle;
  return view;
}

const type = (text: string) => fireEvent.changeText(screen.getByTestId('Field'), text);
const openPicker = () => fireEvent.press(screen.getByTestId('Field'));
const turnTo = (date: Date) => fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', date);
function saveDate(): string {
  fireEvent.press(screen.getByTestId('save_date'));
  return field.value();
}
const error = () => screen.queryByRole('alert')?.props.children ?? '';
const digits = { regex: '^[0-9]+$', msg: 'Digits only' };
const short = { regex: /^.{0,3}$/g, msg: 'Too long' };

test.each([
  { text: '١٢٣', rules: [digits], problem: '' },
  { text: '1,5', rules: [{ regex: '^1\\.5$', msg: 'A point' }], problem: '' },
  { text: '1٫5', rules: [{ regex: '^1\\.5$', msg: 'A point' }], problem: '' },
  { text: '', mandatory: true, rules: [digits], problem: 'requiredField' },
  { text: ' ', mandatory: true, rules: [], problem: '' },
  { text: '', rules: [digits], problem: 'Digits only' },
  { text: 'abcd', rules: [short, digits], problem: 'Too long' },
  { text: 'abc', rules: [short, digits], problem: 'Digits only' },
])('"$text" shows "$problem"', ({ text, mandatory, rules, problem }) => {
  draw({ mandatory, regex: rules, defaultValue: text });
  // Twice, since a pattern of the caller's can keep its place from one test to the next.
  for (const _ of [1, 2]) {
    act(() => expect(field.validate()).toBe(problem === ''));
    expect(error()).toBe(problem);
  }
  expect(field.value()).toBe(text);
});

test('typing clears an error once the text is right, and never raises one', () => {
  draw({ regex: [digits] });
  type('a');
  expect(error()).toBe('');
  act(() => expect(field.validate(false)).toBe(false));
  expect(error()).toBe('');

  fireEvent(screen.getByTestId('Field'), 'blur');
  expect(error()).toBe('Digits only');
  type('b');
  expect(error()).toBe('Digits only');
  type('1');
  expect(error()).toBe('');
});

test('takes over the text that its screen imposes, but not an empty one', () => {
  const { rerender } = render(<QVTextField value="a" onChangeText={onChangeText} testID="Field" />);
  expect(onChangeText).not.toHaveBeenCalled();
  rerender(<QVTextField value="b" onChangeText={onChangeText} testID="Field" />);
  expect(onChangeText.mock.calls).toEqual([['b', expect.anything()]]);
  rerender(<QVTextField value="" onChangeText={onChangeText} testID="Field" />);
  expect(screen.getByTestId('Field').props.value).toBe('b');

  // Typing draws the field alone, which imposes nothing.
  rerender(<QVTextField value="c" testID="Field" />);
  type('typed');
  expect(screen.getByTestId('Field').props.value).toBe('typed');
});

function DigitsOnly() {
  const [number, setNumber] = useState('');
  return (
    <QVTextField testID="Field" value={number} onChangeText={(text) => setNumber(text.replace(/\D/g, ''))} />
  );
}

test('a screen can turn down what is typed, as often as it is typed', () => {
  render(<DigitsOnly />);
  const shown = ['1', '1x', '1x', '12', ''].map((text) => {
    type(text);
    return screen.getByTestId('Field').props.value;
  });
  expect(shown).toEqual(['1', '1', '1', '12', '']);
});

test('a screen reads the new text while it is told of the change', () => {
  draw({ onChangeText: (text, changed) => onChangeText(text, changed.value()) });
  act(() => field.onChangeText('filled'));
  expect(onChangeText).toHaveBeenCalledWith('filled', 'filled');
  act(() => field.clear());
  expect(field.value()).toBe('');
  expect(onChangeText).toHaveBeenCalledTimes(1);
});

test('a list field offers its entries in a sheet', () => {
  draw({ type: 'list', list: ['0.5', '1', '1.5'] });
  fireEvent.press(screen.getByTestId('Field'));
  expect(screen.getByTestId('cancelBtn_actionsheet_btn')).toBeTruthy();
  fireEvent.press(screen.getByText('1.5'));
  expect(field.value()).toBe('1.5');
  expect(onChangeText).toHaveBeenCalledWith('1.5', expect.anything());
});

test.each([
  { props: { type: 'date' }, saved: '2024-03-09', shown: '09-03-2024' },
  { props: { type: 'time' }, saved: '19:05:00', shown: '07:05 PM' },
] as const)('a picked moment is kept as $saved, shown as $shown, and its field opens there', (row) => {
  const { props, saved, shown } = row;
  draw({ datepicker: true, ...props });
  openPicker();
  turnTo(new Date(2024, 2, 9, 19, 5));
  expect(saveDate()).toBe(saved);
  expect(screen.getByTestId('Field')).toHaveTextContent(shown, { exact: false });

  jest.advanceTimersByTime(1000);
  openPicker();
  expect(saveDate()).toBe(saved);
});

test.each([
  ['nothing', undefined, '2024-03-09'],
  ['a day that is no longer offered', '2019-03-09', '2024-02-29'],
])('a press on the header takes what the wheels show, where the field has %s', (_, defaultValue, shown) => {
  draw({ type: 'date', defaultValue, minDate: new Date(2024, 1, 29), maxDate: new Date(2024, 2, 9) });
  openPicker();
  expect(saveDate()).toBe(shown);
  jest.advanceTimersByTime(1000);
  openPicker();
  turnTo(new Date(2024, 2, 5));
  expect(saveDate()).toBe('2024-03-05');
});

function Visit() {
  const [visit, setVisit] = useState({ day: '', advice: '' });
  return (
    <>
      <QVTextField testID="Field" type="date" onChangeText={(day) => setVisit({ ...visit, day })} />
      <QVTextField testID="advice" onChangeText={(advice) => setVisit({ ...visit, advice })} />
      <Text>{`${visit.day}: ${visit.advice}`}</Text>
      <QVActionSheetHost />
    </>
  );
}

test('a picked day joins what the screen has got since the picker was opened', () => {
  render(<Visit />);
  openPicker();
  fireEvent.changeText(screen.getByTestId('advice'), 'Come fasting');
  turnTo(new Date(2024, 2, 9));
  fireEvent.press(screen.getByTestId('save_date'));
  expect(screen.getByText('2024-03-09: Come fasting')).toBeTruthy();
});

test('a picker that is closed without a choice changes nothing', () => {
  draw({ datepicker: true });
  fireEvent.press(screen.getByTestId('Field'));
  fireEvent.press(screen.getByTestId('hide_action'));
  expect(field.value()).toBe('');
  expect(onChangeText).not.toHaveBeenCalled();
});

test('each refused press says again what is missing', () => {
  draw({ mandatory: true });
  for (const times of [1, 2]) {
    act(() => void field.validate());
    act(() => void jest.advanceTimersByTime(1000));
    expect(say).toHaveBeenCalledTimes(times);
  }
});
