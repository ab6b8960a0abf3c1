/*
 * Checks the date and clock text of a consultation, including hours that cross midnight.
 */
import { momentOf } from '#/core/time/moments';
import '#/testing/app';
import { consultationTime } from './consultationTime';

/**
 * Months count from 0, so 2 is March.
 */
const sent = (hour: number, minute: number) => momentOf(new Date(2030, 2, 2, hour, minute));

// 23:00 to 00:00 changes halves, so both ends carry a mark.
test.each([
  [sent(21, 30), true, '02-3-2030', '09:30 - 10:30 PM'],
  [sent(23, 0), true, '02-3-2030', '11:00 PM - 12:00 AM'],
  [sent(0, 0), true, '02-3-2030', '12:00 - 01:00 AM'],
  [sent(21, 5), false, '02-3-2030', '09:05 PM'],
  [undefined, true, '', ''],
])('%s, booked: %s', (moment, isScheduled, date, time) => {
  expect(consultationTime(moment, isScheduled)).toEqual({ date, time });
});
