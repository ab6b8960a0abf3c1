import '#/testing/app';
import { network, status } from '#/testing/network';
import { relatedRows } from './relatedRows';

const [TERMS, DRUGS] = ['GET terms/search', 'GET drug-commercials/search'];
const WEEK = 7 * 24 * 60 * 60 * 1000;

test.each([
  [1, 16, 'الشهر الاول الاسبوع 1', [1, 2, 3, 4]],
  [7, 16, 'الشهر الاول الاسبوع 7', [9, 10, 11, 12]],
  [8, 16, 'الشهر الثاني الاسبوع 8', [13, 14, 15, 16]],
  [40, 14, 'الشهر العاشر الاسبوع 40', [13, 14, 1, 2]],
  [9, 3, 'الشهر الثاني الاسبوع 9', [1, 2, 3, 1]],
  [9, 0, 'الشهر الثاني الاسبوع 9', []],
])('week %i, with %i drugs that have a name', async (week, count, q, ids) => {
  const brands = Array.from({ length: count }, (_, place) => ({
    id: 900,
    name_ar: 'دواء',
    drug: { id: place + 1 },
  }));
  network.answer(DRUGS, [{ name_ar: '', drug: { id: 99 } }, ...brands]);
  expect((await relatedRows('drug', week))?.map(({ id }) => id)).toEqual(ids);
  expect(network.sent(DRUGS)).toMatchObject([{ q }]);
});

test('the last week that was found is kept for seven days, and a failure is not kept', async () => {
  network.answer(TERMS, status(500), [{ id: 3, name_ar: 'غثيان' }]);
  const requestsAfter = async (week: number) => {
    expect(await relatedRows('term', week)).toEqual([{ id: 3, title: 'غثيان' }]);
    return network.sent(TERMS).length;
  };
  expect(await relatedRows('term', 8)).toBeUndefined();
  expect([
    await requestsAfter(8),
    await requestsAfter(8),
    await requestsAfter(9),
    await requestsAfter(8),
  ]).toEqual([2, 2, 3, 4]);
  jest.advanceTimersByTime(WEEK - 1);
  expect(await requestsAfter(8)).toBe(4);
  jest.advanceTimersByTime(1);
  expect(await requestsAfter(8)).toBe(5);
});
