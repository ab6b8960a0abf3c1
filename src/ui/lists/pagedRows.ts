import type { ApiResponse } from '#/core/service/serviceClient';
import { tinyStore } from '#/ui/hooks/tinyStore';

export type PageSource<Row, Reply = ApiResponse> = {
  /** Asks for the rows from `offset` on. `extra` is what `reloadData` was given, for its first page only. */
  fetchData?: (offset: number, extra?: unknown) => Promise<Reply | null | undefined>;
  /** Turns a successful reply into the page's rows. Without it they are the reply's `data`. No list is a failure. */
  fetchDataHandler?: (response: Reply, rows: Row[]) => readonly Row[] | null | undefined;
  /** The size of a page. A shorter one ends the list. */
  requestCapacity: number;
  /** The field that tells the rows apart. Without it, rows may show twice after one was added or removed. */
  idField?: keyof Row & string;
  /** The store server answers without a code. */
  server?: 'magento';
};

type PagedState<Row> = {
  /** Absent until the first rows arrive. */
  rows?: readonly Row[];
  loading: boolean;
  refreshing: boolean;
  hasMore: boolean;
  /** Present after a failed request, which it repeats. */
  retry?: () => Promise<void>;
  /** The path of the last page. */
  link: string;
};

type Page<Row> = {
  rows: readonly Row[];
  emptyRows?: number;
  link?: string;
  failed?: boolean;
  /** Where it is several in one. */
  hasMore?: boolean;
};

const MOST_PAGES_AT_ONCE = 3;

/** The rows of a list that a server hands out in pages, and the requests for them. */
export function pagedRows<Row, Reply = ApiResponse>(initial: Pick<PagedState<Row>, 'rows' | 'loading'>) {
  const store = tinyStore<PagedState<Row>>({ ...initial, refreshing: false, hasMore: true, link: '' });
  const update = (change: Partial<PagedState<Row>>) => store.set({ ...store.get(), ...change });
  const held = () => store.get().rows ?? [];

  let source: PageSource<Row, Reply> = { requestCapacity: 0 };
  let started = false;
  /** Counts what replaces the rows as a whole. A page that was asked for before is dropped. */
  let round = 0;
  // What the screen has done to the rows, of which a reply may not know yet.
  let added: Row[] = [];
  let removed = new Set<unknown>();

  const idOf = (row: Row): unknown => (source.idField === undefined ? undefined : row[source.idField]);
  const isFull = (page: Page<Row>) => page.rows.length + (page.emptyRows ?? 0) >= source.requestCapacity;

  function unseen(rows: readonly Row[], known: readonly Row[]): Row[] {
    const ids = new Set([...known.map(idOf), ...removed]);
    return rows.filter((row) => {
      if (row === null || row === undefined) return false;
      const id = idOf(row);
      if (id === undefined || id === null) return true;
      const isNew = !ids.has(id);
      ids.add(id);
      return isNew;
    });
  }

  async function loadNext(): Promise<void> {
    if (store.get().loading && started) return;
    started = true;
    const ownRound = round;
    update({ loading: true, retry: undefined });

    let offset = held().length;
    let page: Page<Row>;
    let fresh: Row[];
    // Rows that were removed here or added by others shift the pages, so a whole one may be known already.
    const passed: Row[] = [];
    let hasMoved: boolean;
    do {
      page = await askPage(source, offset, held());
      if (ownRound !== round) return;
      fresh = unseen(page.rows, held());
      // A server that only repeats itself has no more.
      hasMoved = page.rows.some((row) => row && !passed.some((other) => idOf(other) === idOf(row)));
      passed.push(...page.rows.filter(Boolean));
      offset += page.rows.length;
    } while (isFull(page) && fresh.length === 0 && hasMoved);

    update({
      loading: false,
      ...(fresh.length > 0 && { rows: [...held(), ...fresh] }),
      ...(page.failed ? { retry: loadNext } : { hasMore: isFull(page) && fresh.length > 0 }),
      link: page.link ?? store.get().link,
    });
  }

  /** Takes the place of whatever is being loaded. */
  async function reload(extra?: unknown): Promise<void> {
    started = true;
    round += 1;
    update({ rows: [], loading: true, refreshing: false, retry: undefined });
    const page = await askFromStart(1, extra);
    if (!page) return;
    replaceRows(page);
    if (page.failed) update({ retry: () => reload(extra) });
    else update({ link: page.link ?? '' });
  }

  async function refresh(): Promise<void> {
    const { refreshing, loading } = store.get();
    if (refreshing || (loading && held().length === 0)) return;
    update({ refreshing: true });
    const page = await askFromStart(1);
    if (page?.failed) update({ refreshing: false });
    else if (page) replaceRows(page);
  }

  /** The same unseen, with as many pages as are there. Who has read far on keeps them as they are. */
  async function freshen(): Promise<void> {
    const { refreshing, loading, retry } = store.get();
    if (refreshing || loading) return;
    if (retry) return retry();
    const count = held().length;
    const pages = Math.max(1, Math.ceil(count / source.requestCapacity));
    const page = pages <= MOST_PAGES_AT_ONCE ? await askFromStart(pages) : undefined;
    if (page && !page.failed && held().length <= count + added.length) replaceRows(page);
  }

  /** The first pages in one. Nothing when other rows have taken over meanwhile. */
  async function askFromStart(pages: number, extra?: unknown): Promise<Page<Row> | undefined> {
    const ownRound = round;
    added = [];
    removed = new Set();
    let page = await askPage(source, 0, pages > 1 ? [] : held(), extra);
    for (let number = 1; number < pages && isFull(page) && ownRound === round; number++) {
      const next = await askPage(source, page.rows.length, page.rows);
      page = { ...next, rows: [...page.rows, ...next.rows], hasMore: isFull(next) };
    }
    return ownRound === round ? page : undefined;
  }

  function replaceRows(page: Page<Row>): void {
    round += 1;
    const rows = [...added, ...unseen(page.rows, added)];
    const { hasMore = isFull(page) } = page;
    update({ rows, hasMore, loading: false, refreshing: false, retry: undefined });
  }

  function updateItem(row: Row, index: number): void {
    if (index in held()) update({ rows: held().map((other, place) => (place === index ? row : other)) });
  }

  function deleteItem(index: number): void {
    const row = held()[index];
    if (row === undefined) return;
    removed.add(idOf(row));
    added = added.filter((other) => other !== row);
    update({ rows: held().filter((_, place) => place !== index) });
  }

  return {
    store,
    /** Takes over what the screen asks with now. */
    follow(next: PageSource<Row, Reply>): void {
      source = next;
    },
    setRows: (rows: readonly Row[]): void => update({ rows, loading: false }),
    loadNext,
    reload,
    refresh,
    freshen,

    addItem(row: Row): void {
      removed.delete(idOf(row));
      added = [row, ...added];
      update({ rows: [row, ...held()] });
    },
    updateItem,
    deleteItem,
    positionOf: (id: unknown): number => held().findIndex((row) => idOf(row) === id),
  };
}

async function askPage<Row, Reply>(
  source: PageSource<Row, Reply>,
  offset: number,
  held: readonly Row[],
  extra?: unknown,
): Promise<Page<Row>> {
  try {
    const reply = await source.fetchData?.(offset, extra);
    const { code, success, data, baseURL, emptyRows } = Object(reply) as ApiResponse & { success?: unknown };
    const storeRows = source.server ? rowsOfStore(reply) : undefined;
    if (code === 200 || success === true || storeRows?.length) {
      const rows = source.fetchDataHandler ? source.fetchDataHandler(reply as Reply, [...held]) : data;
      return Array.isArray(rows) ? { rows, emptyRows, link: baseURL } : { rows: [], failed: true };
    }
    // An empty shelf, or a guest who has nothing here: asking again would not help.
    return { rows: [], failed: !storeRows && code !== 704 };
  } catch {
    return { rows: [], failed: true };
  }
}

function rowsOfStore(reply: unknown): unknown[] | undefined {
  const { items, children_data } = Object(reply) as Record<string, unknown>;
  const lists = [items, reply, children_data].filter(Array.isArray);
  return lists.find((list) => list.length > 0) ?? lists[0];
}
