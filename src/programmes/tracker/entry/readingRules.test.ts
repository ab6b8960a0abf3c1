import { DIASTOLIC, readNumber, readPressure, SYSTOLIC } from './readingRules';

const lab = { qvo_lab_id: 1, name: 'Sugar' };

test.each([
  [{ min_result: 70, max_result: 180 }, ['70', '180', '102.5'], ['65', '69.9', '180.1', '']],
  [{ min_result: '4.5', max_result: '10' }, ['4.5', '9'], ['4.4', '11']],
  [
    { min_result: 0, max_result: 5 },
    ['0', '9999', '.5', '6.90'],
    ['.', '6.', '1.2.3', '-5', '1e2', '1 7', '12345'],
  ],
])('with %j, %j are sent as typed and %j are not', (range, taken, refused) => {
  const read = (typed: string) => readNumber(typed, { ...lab, ...range });
  expect(taken.map(read)).toEqual(taken);
  expect(refused.filter((typed) => read(typed) !== undefined)).toEqual([]);
});

test('Arabic digits and every decimal mark go out as the server reads them', () => {
  expect(['١٢٠', '٦٫٩', '6,9', '٦،٩'].map((typed) => readNumber(typed, lab))).toEqual([
    '120',
    '6.9',
    '6.9',
    '6.9',
  ]);
  expect(readNumber('110,5 ', lab)).toBe('110.5');
  expect(readPressure('١٢٠ ', SYSTOLIC)).toBe('120');
});

test.each([
  [SYSTOLIC, ['60', '300'], ['59', '301', '1.80', '80.5', '080', '']],
  [DIASTOLIC, ['30', '200'], ['29', '201', '80.', '1,80']],
])('a pressure of %j takes %j and not %j', (range, taken, refused) => {
  expect([...taken, ...refused].filter((typed) => readPressure(typed, range))).toEqual(taken);
});
