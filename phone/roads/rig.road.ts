// The other roads pass by finding nothing. These show that there is something that finds.
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';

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
