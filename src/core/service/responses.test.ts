import { getErrorMsg } from './responses';

test.each([
  ['a missing sign-in', { code: 704, message: 'x' }, ''],
  ['a list of messages', { code: 422, data: [{ message: 'A' }, { field: 'b' }, { message: 'C' }] }, 'A\n\nC'],
  ['a list beside other texts', { code: 422, message: [{ message: 'A' }], msg: 'B' }, 'A'],
  ['the texts in their order', { code: 500, message: 'C', msg: 'B', errorMessage: 'A' }, 'A'],
  ['messages by field', { code: 400, message: { name: 'A', email: 'B' } }, 'A\nB\n'],
  ['a time-out', { data: { code: 408, message: 'connectionIssue : Failed to fetch' } }, 'connectionIssue'],
  ['a 200 that was not the answer hoped for', { code: 200, data: [{ message: 'a row' }] }, 'errorOccurred'],
  ['a failure without a text', { code: 500, data: {}, baseURL: 'phrs' }, 'errorOccurred'],
  ['a reply that is no JSON', { code: 604 }, 'errorOccurred'],
  ['a file that is refused unread', { code: 413 }, 'fileTooLarge'],
  ['no reply', undefined, 'errorOccurred'],
])('%s', (_, response, text) => {
  expect(getErrorMsg(response)).toBe(text);
});
