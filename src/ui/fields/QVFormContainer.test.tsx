import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef } from 'react';
import { Keyboard, ScrollView } from 'react-native';

import { QVButton, type QVButtonHandle } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { QVFormContainer, type QVFormContainerHandle } from './QVFormContainer';

const mockListeners = new Set<(covered: number) => void>();
jest.mock('#/platform/views/keyboard', () => ({
  onKeyboardHeight(listener: () => void) {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
  measureFocusedField() {},
  KeyboardBar: () => null,
}));

function keyboard(covered: number): void {
  for (const listener of mockListeners) listener(covered);
}

const button = createRef<QVButtonHandle>();
const form = createRef<QVFormContainerHandle>();

const draw = (props: ComponentProps<typeof QVFormContainer> = {}) =>
  render(
    <QVFormContainer
      ref={form}
      title="Title"
      fields={[<Text key="field">Field</Text>]}
      actions={[<Text key="link">Link</Text>, <QVButton key="button" ref={button} label="Send" />]}
      {...props}
    />,
  );

const isInFlow = () => {
  for (let view = screen.getByLabelText('Send').parent; view; view = view.parent) {
    if (view.type === ScrollView) return true;
  }
  return false;
};

test('an opening keyboard lifts the actions, and a busy button stays busy on the way', () => {
  draw({ containerType: 'scroll' });
  expect([isInFlow(), form.current?.keyboardVisible()]).toEqual([true, false]);
  act(() => keyboard(300));
  expect([isInFlow(), form.current?.keyboardVisible()]).toEqual([false, true]);

  act(() => button.current?.startLoading());
  act(() => keyboard(0));
  expect(isInFlow()).toBe(true);
  expect(screen.getByLabelText('Send')).toBeBusy();
  act(() => button.current?.stopLoading());
  expect(screen.getByLabelText('Send')).not.toBeBusy();
});

test('in the old design only the buttons stay while the keyboard is open', () => {
  draw({ newDesign: false });
  act(() => keyboard(300));
  expect(screen.queryByLabelText('Link')).toBeNull();
  expect(isInFlow()).toBe(true);
});

test('"auto-detect" scrolls once the content is higher than the form, and takes taps beside it until then', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const onEmptyAreaTouch = jest.fn();
  draw({ containerType: 'auto-detect', onEmptyAreaTouch });
  const scrollView = screen.UNSAFE_getByType(ScrollView);
  const fill = (height: number) => {
    fireEvent(scrollView, 'layout', { nativeEvent: { layout: { height: 600 } } });
    fireEvent(scrollView, 'contentSizeChange', 390, height);
  };
  const tap = () => fireEvent(screen.getByText('Title'), 'responderRelease');

  fill(600);
  expect(scrollView.props.scrollEnabled).toBe(false);
  tap();
  expect([dismiss.mock.calls.length, onEmptyAreaTouch.mock.calls.length]).toEqual([1, 1]);

  fill(601);
  expect(scrollView.props.scrollEnabled).toBe(true);
  tap();
  expect(onEmptyAreaTouch).toHaveBeenCalledTimes(1);
});

test('a form whose keyboard is to stay open still hears a tap', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const onEmptyAreaTouch = jest.fn();
  draw({ containerType: 'view', permenantKeyboard: true, onEmptyAreaTouch });
  fireEvent(screen.getByText('Title'), 'responderRelease');
  expect([dismiss.mock.calls.length, onEmptyAreaTouch.mock.calls.length]).toEqual([0, 1]);
});
