import { crashReports } from '#/platform/crashReports';

import { events } from './events';

test('each listener hears an event once, also beside one that fails or leaves', () => {
  const report = jest.spyOn(crashReports, 'recordError');
  const broken = new Error('broken screen');
  const heard: string[] = [];
  const leave = events.on<string>('refreshInbox', (payload) => {
    heard.push(`first ${payload}`);
    leave();
    throw broken;
  });
  events.on<string>('refreshInbox', (payload) => heard.push(`second ${payload}`));
  events.emit('refreshInbox', 'a');
  events.emit('refreshInbox', 'b');
  events.emit('another');
  expect(heard).toEqual(['first a', 'second a', 'second b']);
  expect(report.mock.calls).toEqual([[broken]]);
});
