import '#/testing/app';
import { consultationTime } from './consultationTime';

/** The server's text for a moment on this computer's clock. */
const sent = (hour: number, minute: number) =>
  new Date(2030, 2, 2, hour, minute).toISOString().slice(0, 19).replace('T', ' ');

test.each([
  [sent(21, 30), true, '02-3-2030', '09:30 - 10:30 PM'],
  [sent(23, 0), true, '02-3-2030', '11:00 PM - 12:00 AM'],
  [sent(0, 0), true, '02-3-2030', '12:00 - 01:00 AM'],
  [sent(21, 5), false, '02-3-2030', '09:05 PM'],
  [undefined, true, '', ''],
])('%s, booked: %s', (moment, isScheduled, date, time) => {
  expect(consultationTime(moment, isScheduled)).toEqual({ date, time });
});
