/*
 * Checks the chat's text and time helpers, mostly through tables of inputs and expected results,
 * without drawing a screen.
 */
import '#/testing/app';

import { formateDate, secondsToTime } from './chatTime';
import { directed, linkIn, plainText, processMessagesList } from './messages';

test('of messages with one id, as a number or as its text, the newest stays', () => {
  // The texts are the places 0 to 4. "17" at place 2 repeats 17 at place 0, and the second
  // undefined repeats the first, so 0, 1 and 3 stay. The list runs newest first.
  const list = [17, 'b', '17', undefined, undefined].map((msgId, place) => ({ msgId, msg: `${place}` }));
  expect(processMessagesList(list).map(({ msg }) => msg)).toEqual(['0', '1', '3']);
});

test.each([
  ['one\\ntwo<br/>three', 'one\ntwo\nthree'],
  ['<b>x</b>&nbsp;', 'x'],
  ['call me if it is <70 or >180', 'call me if it is <70 or >180'],
])('%j is shown as %j', (text, shown) => {
  expect(plainText(text)).toBe(shown);
});

// "5.30" has no ending made of letters, and "intent" is not a web scheme. In the last row the
// match begins at "document.body", as no "//" follows the colon.
test.each([
  ['thanks.ok', 'https://thanks.ok'],
  ['read http://a.example.com/flu?x=1, then rest', 'http://a.example.com/flu?x=1'],
  ['اقرأ example.health/flu، ثم ارتح', 'https://example.health/flu'],
  ['it is 5.30 now', undefined],
  ['intent://evil.com/pay', undefined],
  ['javascript:alert(document.body)', 'https://document.body'],
])('the link in %j is %j', (text, link) => {
  expect(linkIn(text)).toBe(link);
});

// In the third row one Arabic word meets four Latin ones: twice 1 is less than 4, so the text runs
// left to right.
test.each([
  ['Panadol حبة كل 8 ساعات', 'rtl', '\u200FPanadol حبة كل 8 ساعات'],
  ['رقمي +962 79 000 0001', 'rtl', 'رقمي \u200E+962 79 000 0001\u200E'],
  ['بنادول is what I take', 'ltr', '\u200Eبنادول is what I take'],
  ['القراءات:\n120/80', 'rtl', 'القراءات:\n\u200F120/80'],
  ['120/80', 'ltr', '120/80'],
])('%j reads %s', (text, direction, drawn) => {
  expect(directed(text)).toEqual({ direction, text: drawn });
});

test.each([
  [0, 0, 0, 0],
  [3725, 1, 2, 5],
  [119.4, 0, 2, 0],
])('%d seconds are %d:%d:%d', (seconds, h, m, s) => {
  expect(secondsToTime(seconds)).toEqual({ h, m, s });
});

test.each([
  ['2024-05-01 21:05:00', '9:05 PM'],
  ['', '8:07 AM'],
  ['no date', '8:07 AM'],
])('the time of %j is %s', (date, time) => {
  // An empty or unreadable date falls back to this time.
  jest.setSystemTime(new Date(2024, 4, 2, 8, 7));
  expect(formateDate(date)).toBe(time);
});
