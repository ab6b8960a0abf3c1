import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Keyboard, ScrollView } from 'react-native';

import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { QVFormContainer } from './QVFormContainer';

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

const draw = (props: ComponentProps<typeof QVFormContainer> = {}) =>
  render(
    <QVFormContainer
      title="Title"
      fields={[<Text key="field">Field</Text>]}
      actions={<QVButton label="Send" />}
      {...props}
    />,
  );

const isInFlow = () => {
  for (let view = screen.getByLabelText('Send').parent; view; view = view.parent) {
    if (view.type === ScrollView) return true;
  }
  return false;
};

test('an opening keyboard lifts the actions', () => {
  draw({ containerType: 'scroll' });
  expect(isInFlow()).toBe(true);
  act(() => keyboard(300));
  expect(isInFlow()).toBe(false);

  act(() => keyboard(0));
  expect(isInFlow()).toBe(true);
});

test('"auto-detect" scrolls once the content is higher than the form, and takes taps beside it until then', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  draw({ containerType: 'auto-detect' });
  const scrollView = screen.UNSAFE_getByType(ScrollView);
  const fill = (height: number) => {
    fireEvent(scrollView, 'layout', { nativeEvent: { layout: { height: 600 } } });
    fireEvent(scrollView, 'contentSizeChange', 390, height);
  };
  const tap = () => fireEvent(screen.getByText('Title'), 'responderRelease');

  fill(600);
  expect(scrollView.props.scrollEnabled).toBe(false);
  tap();
  expect(dismiss).toHaveBeenCalledTimes(1);

  fill(601);
  expect(scrollView.props.scrollEnabled).toBe(true);
  tap();
  expect(dismiss).toHaveBeenCalledTimes(1);
});
