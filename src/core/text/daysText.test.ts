/*
 * Checks in both languages that the Arabic two has its ending after a preposition and that 103
 * counts like 3.
 */
import { speak } from '#/testing/app';
import { daysText } from './daysText';

test.each([
  [1, 'يوم واحد', '1 Day'],
  [2, 'يومين', '2 days'],
  [10, '10 أيام', '10 days'],
  ['14', '14 يوماً', '14 days'],
  [103, '103 أيام', '103 days'],
])('%s days', (days, arabic, english) => {
  speak('ar');
  expect(daysText(days)).toBe(arabic);
  speak('en');
  expect(daysText(days)).toBe(english);
});
