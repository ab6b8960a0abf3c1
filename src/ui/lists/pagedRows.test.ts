import { type PageSource, pagedRows } from './pagedRows';

type Row = { id: number };
type Reply = Parameters<NonNullable<PageSource<Row>['fetchDataHandler']>>[0];

const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }));
const reply = (...ids: number[]): Reply => ({ code: 200, data: rows(...ids) });

/** A list of pages of three rows, whose server holds `ids` and pages by number. */
function open(ids: number[], source: Partial<PageSource<Row>> = {}) {
  const server = { ids };
  const fetchData = jest.fn(async (offset: number): Promise<Reply | undefined> => {
    const page = Math.floor(offset / 3);
    return reply(...server.ids.slice(page * 3, page * 3 + 3));
  });
  const pager = pagedRows<Row>({ loading: true });
  pager.follow({ fetchData, requestCapacity: 3, idField: 'id', ...source });
  const shown = () => pager.store.get().rows?.map((row) => row.id);
  return { pager, server, fetchData, shown, state: () => pager.store.get() };
}

test('a short page ends the list, an empty one too', async () => {
  const { pager, shown, state } = open([1, 2, 3, 4, 5, 6]);
  await pager.loadNext();
  await pager.loadNext();
  expect(state().hasMore).toBe(true);
  await pager.loadNext();
  expect(shown()).toEqual([1, 2, 3, 4, 5, 6]);
  expect(state()).toMatchObject({ hasMore: false, loading: false, retry: undefined });
});

test.each([
  { change: 'removed here and on the server', here: 2, server: [1, 3, 4, 5, 6, 7], all: [1, 3, 4, 5, 6, 7] },
  { change: 'removed here only', here: 2, server: [1, 2, 3, 4, 5, 6, 7], all: [1, 3, 4, 5, 6, 7] },
  { change: 'added', here: 9, server: [9, 1, 2, 3, 4, 5, 6, 7], all: [9, 1, 2, 3, 4, 5, 6, 7] },
])('shows every row once after one was $change', async ({ here, server: ids, all }) => {
  const { pager, server, shown, state } = open([1, 2, 3, 4, 5, 6, 7]);
  await pager.loadNext();
  if (here === 9) pager.addItem({ id: 9 });
  else pager.deleteItem(pager.positionOf(here));
  server.ids = ids;
  for (let page = 0; page < 6 && state().hasMore; page += 1) await pager.loadNext();
  expect(shown()).toEqual(all);
});

test('goes on past the pages that it knows after others have added whole pages', async () => {
  const { pager, server, shown, state } = open([1, 2, 3, 4, 5, 6, 7]);
  await pager.loadNext();
  await pager.loadNext();
  server.ids = [11, 12, 13, 14, 15, 16, ...server.ids];
  await pager.loadNext();
  expect(shown()).toEqual([1, 2, 3, 4, 5, 6, 7]);
  expect(state().hasMore).toBe(false);
});

test('a server that always answers with its whole list ends it', async () => {
  const fetchData = jest.fn(async () => reply(1, 2, 3, 4));
  const { pager, shown, state } = open([], { fetchData });
  await pager.loadNext();
  await pager.loadNext();
  expect(shown()).toEqual([1, 2, 3, 4]);
  expect(state().hasMore).toBe(false);
  expect(fetchData).toHaveBeenCalledTimes(3);
});

test('a failed page keeps the rows and can be asked for again', async () => {
  const { pager, fetchData, shown, state } = open([1, 2, 3, 4]);
  await pager.loadNext();
  fetchData.mockResolvedValueOnce({ data: { code: 408 } });
  await pager.loadNext();
  expect(shown()).toEqual([1, 2, 3]);
  expect(state().loading).toBe(false);

  await state().retry?.();
  expect(shown()).toEqual([1, 2, 3, 4]);
  expect(state().retry).toBeUndefined();
});

test('a reload drops the page that is on its way, and a failed one repeats with what it was given', async () => {
  const { pager, fetchData, shown, state } = open([1, 2, 3]);
  let answerLate = (_: Reply) => {};
  fetchData.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  const stale = pager.loadNext();
  fetchData.mockRejectedValueOnce(new Error('offline'));
  await pager.reload({ q: 'sugar' });
  answerLate(reply(7, 8, 9));
  await stale;
  expect(shown()).toEqual([]);

  await state().retry?.();
  expect(shown()).toEqual([1, 2, 3]);
  await pager.loadNext();
  expect(fetchData.mock.calls).toEqual([
    [0, undefined],
    [0, { q: 'sugar' }],
    [0, { q: 'sugar' }],
    [3, undefined],
  ]);
});

test('a refresh replaces the rows, but for those added meanwhile; a failed one leaves them', async () => {
  const { pager, server, fetchData, shown, state } = open([1, 2, 3, 4]);
  await pager.loadNext();
  server.ids = [5, 1, 3];
  const refresh = pager.refresh();
  pager.addItem({ id: 6 });
  await refresh;
  expect(shown()).toEqual([6, 5, 1, 3]);

  fetchData.mockResolvedValueOnce({ code: 500 });
  await pager.refresh();
  expect(shown()).toEqual([6, 5, 1, 3]);
  expect(state()).toMatchObject({ refreshing: false, retry: undefined });
});

test.each([
  { answer: 'a bare list of the store', reply: rows(1, 2), shown: [1, 2], failed: false },
  { answer: 'an empty shelf of the store', reply: { items: [] }, shown: undefined, failed: false },
  { answer: 'an error of the store', reply: { message: 'No such category' }, shown: undefined, failed: true },
  { answer: 'a lack of a sign-in', reply: { code: 704 }, shown: undefined, failed: false },
  { answer: 'something else than a list', reply: { code: 200, data: {} }, shown: undefined, failed: true },
  { answer: 'nothing', reply: undefined, shown: undefined, failed: true },
])('takes $answer for what it is', async ({ reply: answer, shown: expected, failed }) => {
  const { pager, shown, state } = open([], {
    server: 'magento',
    fetchData: async () => answer as Reply,
    fetchDataHandler: (response) => (Array.isArray(response) ? response : (response.data as Row[])),
  });
  await pager.loadNext();
  expect(shown()).toEqual(expected);
  expect(state().retry !== undefined).toBe(failed);
});

test('a full page whose empty rows were dropped does not end the list', async () => {
  const { pager, fetchData, state } = open([]);
  fetchData.mockResolvedValue({ ...reply(1, 2), emptyRows: 1 });
  await pager.loadNext();
  expect(state().hasMore).toBe(true);
});
