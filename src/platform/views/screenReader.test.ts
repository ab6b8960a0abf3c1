import { AccessibilityInfo, type HostInstance } from 'react-native';

import { pass } from '#/testing/app';
import { noteControl, notePress, whereFocusIs } from './screenReader';

const led = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');

/** What is drawn, in its order. */
let drawn: string[];

/** As React Native gives a view. */
const viewOf = (name: string): HostInstance =>
  ({
    name,
    get isConnected() {
      return drawn.includes(name);
    },
    compareDocumentPosition: (other: { name: string }) =>
      drawn.indexOf(name) < drawn.indexOf(other.name) ? 4 : 2,
  }) as unknown as HostInstance;

const ROWS = ['back', 'delete 1', 'edit 1', 'delete 2', 'edit 2', 'add'];

test.each([
  ['a row', ['delete 1', 'edit 1'], 'delete 1', 'edit 2'],
  ['the last row', ['delete 2', 'edit 2'], 'delete 2', 'add'],
  ['the last control', ['add'], 'add', 'edit 2'],
])(
  'who has %s taken away goes on from its place, and never at what deletes',
  async (_, gone, pressed, next) => {
    drawn = ROWS;
    const views = new Map(ROWS.map((name) => [name, viewOf(name)]));
    const [here, behind] = [{ isFocused: () => true }, { isFocused: () => false }];
    const leave = new Map(
      [...views].map(([name, view]) => [name, noteControl(view, here, name.startsWith('delete'))]),
    );
    noteControl(viewOf('of the screen behind'), behind);
    notePress(views.get(pressed) as HostInstance);
    const askedAbout = whereFocusIs();
    led.mockClear();

    for (const name of gone) leave.get(name)?.();
    drawn = ROWS.filter((name) => !gone.includes(name));
    await pass(900);
    // A second press would be one of the next control.
    expect(led).not.toHaveBeenCalled();
    await pass(200);
    expect(led.mock.calls).toEqual([[views.get(next), 'focus']]);

    // A notice that had opened over the row closes only now.
    askedAbout();
    await pass(1100);
    expect(led.mock.lastCall).toEqual([views.get(next), 'focus']);
    for (const name of drawn) leave.get(name)?.();
  },
);

test('who has left for another screen is not called back by a control that goes', async () => {
  drawn = ['back', 'send'];
  const [back, send] = [viewOf('back'), viewOf('send')];
  const left = { isFocused: () => false };
  noteControl(back, left);
  const leave = noteControl(send, left);
  notePress(send);
  led.mockClear();
  leave();
  drawn = ['back'];
  await pass(1100);
  expect(led).not.toHaveBeenCalled();
});

test('a control that was pressed and does something else since calls nobody back', async () => {
  drawn = ['cart', 'next'];
  const cart = viewOf('cart');
  const here = { isFocused: () => true };
  const turn = noteControl(cart, here);
  notePress(cart);
  led.mockClear();
  turn();
  const leave = noteControl(cart, here, true);
  await pass(1100);
  expect(led).not.toHaveBeenCalled();
  leave();
});

test('who closes a notice over the screen is back where they were, unless that is behind another screen', async () => {
  drawn = ['save', 'close'];
  const [save, close] = [viewOf('save'), viewOf('close')];
  let isFocused = true;
  noteControl(save, { isFocused: () => isFocused });
  for (const calls of [[[save, 'focus']], []]) {
    const leave = noteControl(close);
    notePress(save);
    notePress(close);
    led.mockClear();
    leave();
    drawn = ['save'];
    await pass(1100);
    expect(led.mock.calls).toEqual(calls);
    isFocused = false;
  }
});
