// The other roads pass by finding nothing. These show that there is something that finds.
import { expect, test } from '../fixture';
import { layoutFaults } from '../layout/faults';
import { Layout, loadLayoutEngine } from '../layout/layOut';
import { screens } from '../rig/handset';
import type { Phone } from '../rig/phone';
import type { View } from '../rig/screen';

const planted = () => {
  throw new Error('planted');
};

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
      phone.answer('CleverTapReact.recordEvent', planted);
      phone.exportsOf('src/platform/vendors/engagement.ts').engagement.recordEvent('Opened', {});
    },
    /Swallowed in src\/platform\/quietly.ts: Error: planted/,
  ],
];

test('every kind of fault fails a road', async ({ phone }) => {
  await phone.start();
  for (const [name, plant, found] of faults) {
    const road = async () => {
      await plant(phone);
      await phone.pass(100);
    };
    await expect(road(), name).rejects.toThrow(found);
  }
  phone.answers.clear();
});

test("a socket reaches the local service, and the phone's time passes without waiting", async ({ phone }) => {
  await phone.start();
  const heard: string[] = [];
  const socket = new phone.global.WebSocket('wss://phone');
  socket.onopen = () => socket.send(JSON.stringify({ listens: ['link'] }));
  socket.onmessage = ({ data }: { data: string }) => heard.push(data);
  socket.onclose = ({ code }: { code: number }) => heard.push(`closed ${code}`);
  await phone.pass(1);
  await phone.service.phone.send('link', { url: 'مرحبًا' });

  const before = phone.global.Date.now();
  phone.global.setTimeout(() => socket.close(4000), 3_600_000);
  await phone.pass(3_600_001);
  expect(heard).toEqual(['{"kind":"link","data":{"url":"مرحبًا"}}', 'closed 4000']);
  expect(phone.global.Date.now() - before).toBe(3_600_001);
});

test('a text or a control that has no place on the screen is found', async () => {
  const view = (type: string, sent: object, ...children: View[]): View => ({
    ...{ tag: 1, type, fiber: {}, children, textScale: 1 },
    sent: { fontSize: 14, ...sent },
  });
  const text = (words: string, style: object) => view('RCTText', style, view('RCTRawText', { text: words }));
  const column = (...children: View[]) => view('RCTView', { flex: 1, paddingTop: 44 }, ...children);
  const faultsOf = (...children: View[]) => {
    const layout = new Layout(screens.usual, true, (one) => one.children);
    return layoutFaults(layout.place([column(...children)]), screens.usual);
  };
  await loadLayoutEngine();

  expect(faultsOf(text('مرحباً بك في عيادتك', {}))).toEqual([]);
  expect(faultsOf(text('مرحباً', { width: 10 }))).toEqual([expect.stringMatching(/is wider than its place/)]);
  expect(faultsOf(text('مرحباً بك', { height: 5 }))).toEqual([
    expect.stringMatching(/is higher than its place/),
  ]);
  expect(faultsOf(text('Clock', { position: 'absolute', top: 4 }))).toEqual([
    expect.stringMatching(/stands under the phone's clock/),
  ]);
  const button = view('RCTView', { onClick: true, width: 200, height: 48, marginStart: 250 });
  expect(faultsOf(button)).toEqual([expect.stringMatching(/reaches past the side/)]);
  expect(faultsOf(view('RCTScrollView', { flexDirection: 'row' }, button))).toEqual([]);
  expect(faultsOf(view('RCTView', { height: 790 }), button)).toContainEqual(
    expect.stringMatching(/ends below the screen/),
  );
});
