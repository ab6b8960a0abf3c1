import { serialize } from './queryText';

test.each([
  [
    { expand: 'a,b', filter: { status: 'open' }, ids: [5, 7] },
    'expand=a,b&filter[status]=open&ids[0]=5&ids[1]=7',
  ],
  [{ text: 'حمى & ألم #1 = 50%' }, 'text=حمى & ألم #1 = 50%'],
  [{ cutOff: '😀'.slice(0, 1), whole: '😀' }, 'cutOff=\ufffd&whole=😀'],
  [
    { none: null, off: false, zero: 0, absent: undefined, empty: [], last: '' },
    'none=null&off=false&zero=0&last=',
  ],
  [[{ id: 3 }], '0[id]=3'],
  [undefined, ''],
])('the query of %j', (payload, expected) => {
  const query = serialize(payload);
  expect([...new URLSearchParams(query)].map((pair) => pair.join('=')).join('&')).toBe(expected);
  expect(query).toMatch(/^[\w%=&.!~*'()-]*$/);
});
