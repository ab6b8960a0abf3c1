import { events } from './events';

test('each listener hears an event once, also beside one that fails or leaves', () => {
  jest.useFakeTimers();
  const heard: string[] = [];
  const leave = events.on<string>('refreshInbox', (payload) => {
    heard.push(`first ${payload}`);
    leave();
    throw new Error('broken screen');
  });
  events.on<string>('refreshInbox', (payload) => heard.push(`second ${payload}`));
  events.emit('refreshInbox', 'a');
  events.emit('refreshInbox', 'b');
  events.emit('another');
  expect(heard).toEqual(['first a', 'second a', 'second b']);
  // The error is reported, only later.
  expect(() => jest.runAllTimers()).toThrow('broken screen');
});
