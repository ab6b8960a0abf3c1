import { shapeReply } from './replies';
import type { ApiResponse } from './serviceClient';

const read = (body: unknown, request: object = { active: true }) =>
  shapeReply(
    { link: 'rows', method: 'GET', ...request },
    { status: 200, responseHeaders: {}, text: JSON.stringify(body, null, 1) },
  );

test.each([
  [
    'deep in a record',
    { drugs: [{ id: 1, doses: [{}, { id: 2 }] }, null] },
    { drugs: [{ id: 1, doses: [{ id: 2 }] }] },
  ],
  [
    'not from numbers or texts',
    { weights: [70, null, 72], words: ['a', null] },
    { weights: [70, null, 72], words: ['a', null] },
  ],
  ['not from the fields of a row', [{ note: null, more: {} }, null], [{ note: null, more: {} }]],
])('empty rows are dropped: %s', (_, body, data) => {
  expect(read(body)).toHaveProperty('data', data);
});

test('the list of the community server is looked for in its envelope', () => {
  const request = { server: 'PIS', list: true };
  expect(read({ data: [null, { id: 1 }] }, request)).toMatchObject({
    code: 200,
    data: [{ id: 1 }],
    emptyRows: 1,
  });
  expect(read({ data: { id: 1 } }, request)).toEqual({ code: 604 });
});

test.each([
  ['refused', { status: 403, text: '{"message":"No","name":"Forbidden"}' }, { code: 403, message: 'No' }],
  ['not answered', { text: '{"code":408,"message":"lost"}' }, { code: 408, message: 'lost' }],
])('a list that is %s holds no rows, and says why', (_, answer, expected) => {
  const reply = shapeReply(
    { link: 'rows', method: 'GET', active: true, list: true },
    { responseHeaders: {}, ...answer },
  ) as ApiResponse;
  expect(reply).toMatchObject(expected);
  expect(reply.data).toBeUndefined();
});
