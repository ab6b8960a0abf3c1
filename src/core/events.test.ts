import { crashReports } from '#/platform/vendors/crashReports';

import { events } from './events';

test('each listener hears an event once, also beside one that fails or leaves', () => {
  const report = jest.spyOn(crashReports, 'recordError');
  const broken = new Error('broken screen');
  const heard: string[] = [];
  const leave = events.on('handleAutoLogin', (payload) => {
    heard.push(`first ${payload}`);
    leave();
    throw broken;
  });
  events.on('handleAutoLogin', (payload) => heard.push(`second ${payload}`));
  events.emit('handleAutoLogin', 'a');
  events.emit('handleAutoLogin', 'b');
  events.emit('lineIsBack');
  expect(heard).toEqual(['first a', 'second a', 'second b']);
  expect(report.mock.calls).toEqual([[broken]]);
});
