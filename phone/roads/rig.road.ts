// The other roads pass by finding nothing. These show that there is something that finds.
import { expect, test } from '../fixture';
import { layoutFaults } from '../layout/faults';
import { layersOf } from '../layout/layers';
import { Layout, loadLayoutEngine } from '../layout/layOut';
import { screens } from '../rig/handset';
import type { Phone } from '../rig/phone';
import { nameFaults } from '../rig/spoken';
import type { View } from '../rig/view';

/**
 * Throws whenever it is called, so it serves as a timer's callback and as the answer of a native
 * call alike.
 */
const planted = () => {
  throw new Error('planted');
};

/**
 * Each row names a fault, causes it on a running phone and gives the words with which the road
 * must fail. The causes reach into the phone's own globals and modules, so the faults arise where
 * the app's would.
 */
const faults: [name: string, plant: (phone: Phone) => unknown, found: RegExp][] = [
  ['a throw', (phone) => phone.global.setTimeout(planted, 10), /Crash: Error: planted/],
  ['a rejection', (phone) => void phone.global.Promise.reject('planted'), /Unhandled rejection: planted/],
  ['a logged error', (phone) => phone.global.console.error('planted'), /planted/],
  ['an unknown request', (phone) => phone.global.fetch('https://a.test/active/v1/no'), /No operation GET no/],
  [
    'a reported crash',
    (phone) =>
      phone
        .exportsOf('src/platform/vendors/crashReports.ts')
        .crashReports.recordError(new phone.global.Error('planted')),
    /Reported: planted/,
  ],
  [
    "a vendor's failure that the app swallows",
    (phone) => {
      // The native call throws, and the app catches that itself. The row shows that a failure
      // caught in this way still comes to light.
      phone.answer('CleverTapReact.recordEvent', planted);
      phone.exportsOf('src/platform/vendors/engagement.ts').engagement.recordEvent('Opened', {});
    },
    /Swallowed in src\/platform\/quietly.ts: Error: planted/,
  ],
];

test('every kind of fault fails a road', async ({ phone }) => {
  await phone.start();
  for (const [name, plant, found] of faults) {
    // Planting alone may not fail yet: the timer fires after 10 ms, so the phone's time is moved
    // on by 100 within the same promise.
    const road = async () => {
      await plant(phone);
      await phone.pass(100);
    };
    await expect(road(), name).rejects.toThrow(found);
  }
  // The last row leaves behind an answer that throws. It is cleared so that no later call of the
  // app runs into it before the test ends.
  phone.answers.clear();
});

test("a socket reaches the local service, and the phone's time passes without waiting", async ({ phone }) => {
  await phone.start();
  const heard: string[] = [];
  const socket = new phone.global.WebSocket('wss://phone');
  // Tells the service which kinds of news this socket wants; the link sent below is of that kind.
  socket.onopen = () => socket.send(JSON.stringify({ listens: ['link'] }));
  socket.onmessage = ({ data }: { data: string }) => heard.push(data);
  socket.onclose = ({ code }: { code: number }) => heard.push(`closed ${code}`);
  // Lets the socket open and ask for its news before anything is sent.
  await phone.pass(1);
  await phone.service.phone.send('link', { url: 'مرحبًا' });

  const before = phone.global.Date.now();
  // The timer is due after 600,000 ms, ten minutes. Passing one more lets the closing be heard
  // too, and the phone's clock must then have moved by exactly 600,001.
  phone.global.setTimeout(() => socket.close(4000), 600_000);
  await phone.pass(600_001);
  expect(heard).toEqual(['{"kind":"link","data":{"url":"مرحبًا"}}', 'closed 4000']);
  expect(phone.global.Date.now() - before).toBe(600_001);
});

/**
 * Builds a bare view as the layout code expects it. What is sent may replace the font size of 14,
 * and every view has the same tag, so these tests can't tell views apart by it.
 */
const view = (type: string, sent: object, ...children: View[]): View => ({
  ...{ tag: 1, type, fiber: {}, children, textScale: 1 },
  sent: { fontSize: 14, ...sent },
});
const hello = (style: object = {}) => view('RCTText', style, view('RCTRawText', { text: 'مرحباً بك' }));
/**
 * A control of 200 × 44 unless the style says otherwise, which is large enough to raise no fault
 * by itself.
 */
const control = (style: object, ...inside: View[]) =>
  view('RCTView', { onClick: true, width: 200, height: 44, ...style }, ...inside);

/**
 * Lays the views out in one column that fills the screen. Its upper padding of 44 keeps them clear
 * of the clock. The layout engine has to be loaded before a Layout is used.
 */
async function placed(...views: View[]) {
  await loadLayoutEngine();
  const column = view('RCTView', { flex: 1, paddingTop: 44 }, ...views);
  return new Layout(screens.usual, true, (one) => one.children).place([column]);
}

/**
 * Each row breaks one rule of layout and gives the words of its fault. The area for a finger
 * includes the hitSlop on both sides: 200 + 2 + 2 = 204 wide and 36 + 2 + 2 = 40 high, which is
 * still too low.
 */
const misplaced: [fault: RegExp, ...View[]][] = [
  [/is wider than its place/, hello({ width: 10 })],
  [/is higher than its place/, hello({ height: 5 })],
  [
    /loses its end in larger letters/,
    view('RCTView', { width: 80 }, { ...hello({ numberOfLines: 1 }), textScale: 2 }),
  ],
  [/is cut by what holds it/, view('RCTView', { height: 5, overflow: 'hidden' }, hello())],
  [/lies over "مرحباً بك"/, hello(), hello({ marginTop: -15 })],
  [/stands under the phone's clock/, hello({ position: 'absolute', top: 4 })],
  [/reaches past the side/, control({ marginStart: 250 })],
  [/is too small for a finger: 204 × 40/, control({ height: 36, hitSlop: 2 })],
  [/ends below the screen/, view('RCTView', { height: 790 }), control({})],
  [/leaves too little to scroll in/, view('RCTScrollView', { height: 60 }, view('RCTView', { height: 500 }))],
];

test('a text or a control that has no place on the screen is found', async () => {
  const faultsOf = async (...views: View[]) =>
    layoutFaults(await placed(...views), { os: 'ios', size: screens.usual, isRtl: true });
  // Two shapes that must raise no fault: a row wider than the screen that scrolls sideways, and a
  // low wheel that snaps into place. Its control is only 38 high, less than the 40 that is too
  // small elsewhere.
  const row = view('RCTScrollView', { flexDirection: 'row' }, control({ width: 900 }));
  const wheel = view('RCTScrollView', { height: 70, snapToOffsets: [0] }, control({ height: 38 }));
  // The views in good order come first; otherwise a check that complains of everything would pass
  // the loop below.
  expect(await faultsOf(hello(), control({}), row, wheel)).toEqual([]);
  for (const [fault, ...views] of misplaced) {
    // A misplaced view may break further rules as well, so the expected fault only has to be among
    // those found.
    expect(await faultsOf(...views)).toContainEqual(expect.stringMatching(fault));
  }
});

test('what a screen reader reaches under a layer is found, however the layer was opened', async () => {
  const whole = { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 };
  // Fills the whole screen and is placed last, so it lies over whatever is passed as below.
  const cover = view('RCTView', { ...whole, backgroundColor: 0x80000000 }, control({}));
  // Each platform has its own property for hiding a view with all it contains, so both are set.
  const hidden = { accessibilityElementsHidden: true, importantForAccessibility: 'no-hide-descendants' };
  const reached = async (...below: View[]) =>
    layersOf(await placed(...below, cover), screens.usual).map((layer) => layer.reached.length);
  // One number for each layer, counting what can still be reached beneath it: 1 for an open
  // control, 0 for a hidden one. With nothing below, the cover does not count as a layer and the
  // list is empty.
  expect(await reached(control({}))).toEqual([1]);
  expect(await reached(view('RCTView', hidden, control({})))).toEqual([0]);
  expect(await reached()).toEqual([]);
});

test('a control that says nothing, or the same as its neighbour, is found', async () => {
  const faultsOf = async (...texts: View[]) =>
    nameFaults(await placed(...texts.map((text) => control({ testID: 'next' }, text))), 'android', true);
  expect(await faultsOf(hello())).toEqual([]);
  // The text is still drawn, but it is kept from the reader, and so the control around it is left
  // without a name.
  expect(await faultsOf(hello({ importantForAccessibility: 'no' }))).toEqual(['"next" has no spoken name']);
  // Two controls next to each other with the same words give one fault for the pair, not one for
  // each.
  expect(await faultsOf(hello(), hello())).toEqual([expect.stringMatching('two side by side')]);

  const label = view('RCTView', { nativeID: 'label', accessibilityLabel: 'العمر' });
  const field = (sent: object) =>
    view('AndroidTextInput', { testID: 'age', accessibilityLabel: 'العمر', height: 48, ...sent });
  // On Android the field's own label counts only while the field is empty. With 40 typed in it no
  // longer does, and the field needs accessibilityLabelledBy, which points to the nativeID of the
  // view that names it.
  const faultsOfField = async (sent: object) => nameFaults(await placed(label, field(sent)), 'android', true);
  expect(await faultsOfField({ text: '' })).toEqual([]);
  expect(await faultsOfField({ text: '40' })).toEqual(['"العمر" has no spoken name']);
  expect(await faultsOfField({ text: '40', accessibilityLabelledBy: 'label' })).toEqual([]);
});
